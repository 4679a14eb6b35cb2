/** Who the signed-in user is to the support service. */
export interface SupportUser {
  id: string;
  name: string;
  role: number;
  /** Support staff. */
  isAdmin: boolean;
}

export interface SupportIdentity {
  ok: boolean;
  user: SupportUser | null;
  /** The server could not be asked, so the answer may differ in a moment. */
  failed?: boolean;
}

export interface SupportThreadStatus {
  ok: boolean;
  /** Missing until the user has written or was welcomed. */
  threadId?: string;
  userUnreadCount?: unknown;
  /** The unread message is the automatic welcome. */
  welcomeSent?: boolean;
}

export interface QuotedMessage {
  id: string | number;
  senderRole?: string;
  preview?: string;
  imageUrl?: string | null;
}

export interface SupportMessage {
  id: string | number;
  /** "admin" for support staff; anything else is the user. */
  senderRole: string;
  senderUserId?: string | number;
  text: string;
  imageUrl?: string | null;
  voiceUrl?: string | null;
  createdAt: string;
  replyTo?: QuotedMessage | null;
  /** Only on the caller's own messages. */
  status?: 'sent' | 'read';
  isDeleted?: boolean;
  editedAt?: string;
}

export interface SupportInboxThread {
  threadId: string;
  userId: string;
  userName: string;
  username: string;
  phone: string;
  countryCode?: string;
  lastMessageAt: string;
  lastPreview: string;
  adminUnreadCount: number;
  /** These three come with search results. */
  nameMatch?: boolean;
  matchCount?: number;
  messageSnippet?: string;
}

export interface SupportMessagesReply {
  ok: boolean;
  messages: SupportMessage[];
}

export interface SupportPostReply {
  ok: boolean;
  threadId?: string;
  /** Why the message was refused. */
  message?: string;
}

export interface SupportChangeReply {
  ok: boolean;
  message?: SupportMessage;
}

export interface SupportInboxReply {
  ok: boolean;
  threads: SupportInboxThread[];
  hasMore?: boolean;
}

export interface SupportUnreadReply {
  ok: boolean;
  count?: unknown;
}

/** A failed upload, edit or deletion, with the text that the chat shows. */
export interface SupportRequestError {
  /** As HTTP has it; 0 where no answer came. */
  status: number;
  error: { message: string };
}
