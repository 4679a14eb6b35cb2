/** Catalogue id of the clinical-reference book. */
export const uptodateBookId = '5765743f034da2068428e380';
