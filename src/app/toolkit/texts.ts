/** Screen texts of the toolkit. */
export const mediaTexts = {
  savedInGallery: 'عکس در گالری گوشی ذخیره شد',
  imageSaved: 'تصویر ذخیره شد',
  saveImage: 'ذخیره تصویر',
  saveAudio: 'ذخیره فایل صوتی',
  // A blank title ends the sentence with a full stop; " Fig 1 " gives "Could not load picture: Fig
  // 1".
  pictureMissing: (title: string) => `Could not load picture${title.trim() ? `: ${title.trim()}` : '.'}`,
} as const;

export const editionTexts = {
  noDifference: 'تفاوتی بین این دو نسخه یافت نشد.',
  unknownVersion: 'نامشخص',
} as const;
