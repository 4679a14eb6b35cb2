/** A large picture or a quick link on the guide's home screen. */
export interface SanfordTile {
  id: string;
  /** The section or page that it opens. */
  ploneId: string;
  title: string;
  openAs: string;
  /** A data URL, a bare base64 PNG or an address. */
  img?: string;
  bgColor?: string;
  textColor?: string;
}

export interface SanfordHomeScreen {
  primary?: SanfordTile[];
  secondary?: SanfordTile[];
  other?: SanfordTile[];
}

export interface SanfordAnnouncement {
  id: string;
  title: string;
  html: string;
}

export interface SanfordNavItem {
  uuid: string;
  title: string;
  contentId?: number;
  /** For people, such as "Table Tool". */
  sgContentType?: string;
  documentType?: string;
  hasChildren?: boolean;
}

export interface SanfordSearchHit {
  uuid?: string;
  contentId?: number;
  title: string;
  openAs?: string;
  sgContentType?: string;
  contentType?: string;
  documentType?: string;
}

/** One page of the guide. The frame addresses can be shown as they stand. */
export interface SanfordRenderedContent {
  title?: string;
  uuid?: string;
  contentId?: number;
  html?: string;
  /** Often an address inside the package. */
  toolUrl?: string;
  documentFrameUrl?: string;
  toolFrameUrl?: string;
}

/** By what a page of the guide is asked for. */
export interface SanfordContentRef {
  uuid?: string;
  contentId?: number;
  toolKey?: string;
  urlPath?: string;
}

export interface SanfordResponse<Result = unknown> {
  success?: boolean;
  result?: Result;
  error?: string;
  /** Of the status only. */
  available?: boolean;
}
