/** One update as `/api/whats-new/` sends it. */
export interface ClinicalUpdate {
  id: string;
  title: string;
  specialty: string;
  /** How many months ago it came. */
  monthsAgo: number;
  primary_category: string;
  impact_level: 'High' | 'Medium' | 'Low';
  action_urgency: string;
  evidence_type: string;
  what_changed: string;
  why_did_this_change: string;
  what_to_do_now: string;
  which_patients_does_this_apply_to: string;
  key_caveat: string;
  bottom_line: string;
  /** A source in each line, in whatever form editors wrote them. */
  source: string;
  source_article_html?: string;
  source_article_text?: string;
  is_sponsored?: boolean;
  sponsor_name?: string;
  ad_content_html?: string;
}
