/** Screen texts of the toolkit. */
export const mediaTexts = {
  savedInGallery: 'عکس در گالری گوشی ذخیره شد',
  imageSaved: 'تصویر ذخیره شد',
  saveImage: 'ذخیره تصویر',
  saveAudio: 'ذخیره فایل صوتی',
} as const;
