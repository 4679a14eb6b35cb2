/** First folders of the addresses that the API answers; all others are pages of the app. */
export const apiFolders = ['app', 'pwa', 'cursor', 'api', 'admin', 'files', 'local'];
