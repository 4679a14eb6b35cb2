/** A book as the reader knows it when it looks for brands. */
export interface BrandBook {
  bookId: string;
  folderName: string;
  /** Titles of the book and the article. */
  titles: string;
}

interface Marks {
  isId(id: string): boolean;
  folder: string;
  titles: string[];
}

/** How the catalogue names the books whose drugs have Iranian brands. */
const brandBooks: Record<BrandSource, Marks> = {
  briggs: {
    isId: (id) => id === 'obgyn_lwwhealthlibrary_3077' || id.includes('briggs'),
    folder: 'briggs_drugs_in_pregnancy',
    titles: ['briggs drugs in pregnancy'],
  },
  hid: {
    isId: (id) => id.includes('b02249989'),
    folder: 'handbook_on_injectable_drugs',
    titles: ['handbook on injectable drugs'],
  },
  harrison: {
    isId: (id) => id.includes('access_medicine_3541'),
    folder: 'harrison_s_principles_of_internal_medicine',
    titles: ["harrison's principles of internal medicine", 'harrisons principles of internal medicine'],
  },
};

export type BrandSource = 'briggs' | 'hid' | 'harrison';

const fold = (text: string) => text.trim().toLowerCase();

export function isBrandBook(source: BrandSource, { bookId, folderName, titles }: BrandBook): boolean {
  const marks = brandBooks[source];
  return (
    marks.isId(fold(bookId)) ||
    fold(folderName).includes(marks.folder) ||
    marks.titles.some((title) => fold(titles).includes(title))
  );
}
