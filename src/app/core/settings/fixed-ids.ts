/** Catalogue id of the clinical-reference book. */
export const uptodateBookId = '5765743f034da2068428e380';

/** Names the app on phones, and its files there. */
export const phoneAppId = 'com.talvora.medical';
