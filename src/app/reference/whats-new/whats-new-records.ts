/** One clinical update as the lists show it. */
export interface WhatsNewUpdate {
  id: string;
  title: string;
  specialty: string;
  /** A month with its year, or a date; shown as it was sent. */
  date: string;
  primary_category: string;
  bottom_line: string;
  /** "High" and "Medium" are known; anything else counts as low. */
  impact_level: string;
  action_urgency: string;
  evidence_type: string;
  is_sponsored: boolean;
  sponsor_name?: string;
  ad_content_html?: string;
  what_changed: string;
  why_did_this_change: string;
  what_to_do_now: string;
  which_patients_does_this_apply_to: string;
  key_caveat: string;
  /** One source in each line. */
  source: string;
}

/** One update in full, with the entry from which it was written. */
export interface WhatsNewUpdateDetail extends WhatsNewUpdate {
  source_article_html?: string;
  source_article_text?: string;
  source_content_id?: string;
}

/** An update as the server sends it. */
export type ServerUpdate = Partial<Omit<WhatsNewUpdateDetail, 'id' | 'is_sponsored'>> & {
  id?: unknown;
  updateId?: unknown;
  is_sponsored?: unknown;
};

/** One page of updates, the newest month first. */
export interface WhatsNewFeedResult {
  items: WhatsNewUpdate[];
  total: number;
  hasMore: boolean;
  /** False when nobody could be asked: an empty list then says nothing. */
  ok: boolean;
  /** What to tell the reader when it is not. */
  error?: string;
}

export interface SpecialtyCountsResult {
  /** By specialty id; those without updates are left out. */
  counts: ReadonlyMap<string, number>;
  ok: boolean;
  error?: string;
}

export interface UpdateResult {
  /** None with `ok`: the server has no such update. */
  item: WhatsNewUpdateDetail | null;
  ok: boolean;
  error?: string;
}

export function resolveUpdateId({ id, updateId }: ServerUpdate): string {
  return String(id || updateId || '').trim();
}

export function toWhatsNewUpdate(item: ServerUpdate): WhatsNewUpdate {
  return {
    id: resolveUpdateId(item),
    title: item.title ?? '',
    specialty: item.specialty ?? '',
    date: item.date ?? '',
    primary_category: item.primary_category ?? '',
    bottom_line: item.bottom_line ?? '',
    impact_level: item.impact_level ?? '',
    action_urgency: item.action_urgency ?? '',
    evidence_type: item.evidence_type ?? '',
    is_sponsored: !!item.is_sponsored,
    sponsor_name: item.sponsor_name,
    ad_content_html: item.ad_content_html,
    what_changed: '',
    why_did_this_change: '',
    what_to_do_now: '',
    which_patients_does_this_apply_to: '',
    key_caveat: '',
    source: '',
  };
}

export function toWhatsNewUpdateDetail(item: ServerUpdate): WhatsNewUpdateDetail {
  return {
    ...toWhatsNewUpdate(item),
    what_changed: item.what_changed ?? '',
    why_did_this_change: item.why_did_this_change ?? '',
    what_to_do_now: item.what_to_do_now ?? '',
    which_patients_does_this_apply_to: item.which_patients_does_this_apply_to ?? '',
    key_caveat: item.key_caveat ?? '',
    source: item.source ?? '',
    source_article_html: item.source_article_html,
    source_article_text: item.source_article_text,
    source_content_id: item.source_content_id,
  };
}
