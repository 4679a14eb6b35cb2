/** When a stored entry goes: as its person signs out, or as somebody else signs in. */
export type Clearing = 'sign-out' | 'another person';

const cleared: { name: string; on: readonly Clearing[] }[] = [];

/**
 * A key, or the beginning of several, of entries that belong to a person. Whoever defines one here has it cleared in
 * time, whether the page that writes it was opened since the start or not.
 */
function personal(name: string, ...on: Clearing[]): string {
  cleared.push({ name, on });
  return name;
}

export function isClearedOn(occasion: Clearing, key: string): boolean {
  return cleared.some(({ name, on }) => on.includes(occasion) && key.startsWith(name));
}

/*
 * Every key that the app writes to local or session storage. Those that are no one's, or that carry their person's name
 * and may wait for them, are never cleared.
 */
export const sessionKey = personal('talvora:session', 'sign-out');
/** Stands from the tap that signs out until everything is cleared. */
export const signingOutKey = personal('talvora:signing-out', 'sign-out');
/** How an article is asked for, without the token: the host page does so before the app is there. */
export const articleCallKey = personal('talvora:article-call', 'sign-out', 'another person');
export const deviceIdKey = 'talvora:device-id';
/** Of server replies that are kept for a day; followed by a name from `cacheNames`, or one that the reply's owner makes. */
export const cachePrefix = 'talvora:cache:';
const personalReply = (name: string) => personal(cachePrefix + name, 'sign-out', 'another person').slice(cachePrefix.length);

/** Replies that belong to one person and carry no name in their key. */
export const cacheNames = {
  history: personalReply('dashboard:history'),
  bookmarks: personalReply('dashboard:bookmarks'),
  graphicBookmarks: personalReply('dashboard:graphic-bookmarks'),
  snapshot: personalReply('dashboard:snapshot'),
} as const;
const personalReplies = Object.values(cacheNames).map((name) => cachePrefix + name);

/** Whether a kept reply holds a person's own lists, which stay until they leave, however long they are offline. */
export const isPersonalReply = (key: string) => personalReplies.includes(key);
export const themeKey = 'talvora-theme';
export const lastLaunchedVersionKey = 'talvora:last-launched-app-version';
export const dismissedSuggestUpdatePrefix = 'talvora:dismissed-suggest-update:';

export const medicalAiThreadsPrefix = personal('talvora:medical-ai-threads', 'sign-out');
export const medicalAiPendingDeletesPrefix = personal('talvora:medical-ai-pending-deletes', 'sign-out');
/** A question that was typed and not asked yet; followed by whose it is. */
export const medicalAiDraftPrefix = personal('talvora:medical-ai-draft:', 'sign-out');
/** Tells the windows of one browser apart; kept for one session only. */
export const windowNameKey = 'talvora:window';
/** The same of messages to support; followed by whose it is and by the conversation, which only staff name. */
export const supportDraftPrefix = personal('talvora:support-draft:', 'sign-out');

export const pendingHistoryPrefix = 'talvora:pending-history';
export const pinnedLibraryPrefix = 'talvora.pinnedLibrary.v1.';

export const bookOfflineModesKey = 'talvora:book-offline-modes';
export const referenceModeKey = 'talvora:reference:mode';
export const legacyReferenceModeKey = 'uptodate:mode';
export const uptodateServerVersionKey = 'talvora:uptodate-server-version';
/** The newest version of the clinical reference that the user was told about. */
export const dismissedUpdateVersionKey = 'talvora:uptodate-update-alert-dismissed-version-v5';
/** The same for the reference of Iranian brands. */
export const quenzariDismissedUpdateVersionKey = 'talvora:quenzari-update-alert-dismissed-version';

/** The app's version that last took over the books of earlier versions on Android, and its older form. */
export const legacyImportVersionKey = 'android_legacy_migration_app_version';
export const legacyImportDoneKey = 'android_legacy_migration_done';

export const offlinePackagesKey = 'talvora:offline-packages';
export const activeDownloadsKey = 'talvora:active-downloads';
export const knownZipBytesKey = 'talvora:known-zip-bytes';
/** The one package that early versions of the app knew. */
export const legacyOfflinePackageKey = 'uptodate:offline-package';
/** Kept for one session only. */
export const contentTranslateKey = 'talvora.contentTranslate.v1';
/** A database, by person: what the translator answered in the last days. */
export const translatorAnswersDatabase = 'talvora-translator-answers';
/** In which language the outline of an article opens, by article id; kept for one session only. */
export const outlineViewLanguageKey = 'talvora.outlineViewLang.v1';
/** The sections of the antimicrobial guide that Back leads through; kept for one session only. */
export const sanfordNavStackKey = 'talvora.sanfordNavStack.v1';
/** Notes that were typed but are not stored yet; followed by their writer, who finds them again. */
export const unsavedNotesPrefix = 'talvora:unsaved-notes:';
/** Changes of highlights that the server has not answered yet; followed by their person's name. */
export const unsentHighlightsPrefix = 'talvora:unsent-highlights:';
/** Which of several equal texts a person marked; followed by their name. Without it a mark may come back at another dose. */
export const markedPlacesPrefix = 'talvora:marked-places:';
export const studyPackLanguageKey = 'talvora.studyPack.displayLang';

// Written by every version of the app so far, hence without the app's prefix.
export const spotlightTourDonePrefix = 'spotlight-tour-done:';
export const readingFontKey = 'reading-font-family';
export const persianReadingFontKey = 'reading-font-family-fa';
export const bookContentFontScaleKey = 'book-content-font-scale';
export const bookContentOutlineFabKey = 'book-content-outline-fab-pos';
export const contentViewerFontScaleKey = 'content-viewer-font-scale';
/** Of articles that a Persian outline opens. */
export const contentOutlineFontScaleKey = 'content-outline-font-scale';
export const contentViewerOutlineFabKey = 'content-viewer-outline-fab-pos';
export const medicalAiModelKey = 'medical-ai-model-preference';
export const medicalAiFontKey = 'medical-ai-font-family';
export const medicalAiFontScaleKey = 'medical-ai-font-scale';
export const supportFrequentEmojisKey = 'talvora:support-frequent-emojis';
/** Whether topics that the reference's search finds open in the quick view. */
export const opensQuickViewKey = 'talvora:reference:opens-quick-view';
/** For whom the quick view cuts its topics. */
export const zelvanePreferredRoleKey = 'zelvane.preferredRole';
