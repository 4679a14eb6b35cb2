/** Every key that the app writes to local or session storage. */
export const sessionKey = 'talvora:session';
export const deviceIdKey = 'talvora:device-id';
export const cachePrefix = 'talvora:cache:';
export const themeKey = 'talvora-theme';
export const lastLaunchedVersionKey = 'talvora:last-launched-app-version';
export const dismissedSuggestUpdatePrefix = 'talvora:dismissed-suggest-update:';

export const medicalAiThreadsPrefix = 'talvora:medical-ai-threads';
export const medicalAiPendingDeletesPrefix = 'talvora:medical-ai-pending-deletes';

export const pendingHistoryPrefix = 'talvora:pending-history';
export const pinnedLibraryPrefix = 'talvora.pinnedLibrary.v1.';

export const bookOfflineModesKey = 'talvora:book-offline-modes';
export const referenceModeKey = 'talvora:reference:mode';
export const legacyReferenceModeKey = 'uptodate:mode';
export const uptodateServerVersionKey = 'talvora:uptodate-server-version';
/** The newest version of the clinical reference that the user was told about. */
export const dismissedUpdateVersionKey = 'talvora:uptodate-update-alert-dismissed-version-v5';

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
/** In which language the outline of an article opens, by article id; kept for one session only. */
export const outlineViewLanguageKey = 'talvora.outlineViewLang.v1';
/** Notes that could not be stored yet; kept for one session only. */
export const unsavedNotesKey = 'talvora.unsavedNotes.v1';
export const studyPackLanguageKey = 'talvora.studyPack.displayLang';

// Written by every version of the app so far, hence without the app's prefix.
export const spotlightTourDonePrefix = 'spotlight-tour-done:';
export const readingFontKey = 'reading-font-family';
export const persianReadingFontKey = 'reading-font-family-fa';
export const bookContentFontScaleKey = 'book-content-font-scale';
export const bookContentOutlineFabKey = 'book-content-outline-fab-pos';
export const contentViewerOutlineFabKey = 'content-viewer-outline-fab-pos';
