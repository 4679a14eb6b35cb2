/*
 * Pins down the small rules by which library records are compared, named, decoded and ranked. The
 * abstracts are packed within the test itself and read back, so both compression formats run
 * through the real decoder. The ranking test feeds hits in a mixed order and checks order and
 * places together.
 */
import { gzipSync, zlibSync } from 'fflate/browser';
import { getBookId, normalizeBookId } from './book-id';
import { categoryName, isPharmaSuiteType, isSanfordBook, isSanfordFolderName, parseQuenzariFolderVersion } from './book-kinds';
import { decodeContentAbstracts, findAbstractByCitation } from './content-abstracts';
import type { MedicalBook } from './medical-book';
import { rerankSearchResults, type SearchResult } from './search-results';

it('compares book ids as trimmed text', () => {
  // An absent id becomes empty text, not the word "null" or "undefined".
  expect([12, ' 12 ', null, undefined].map(normalizeBookId)).toEqual(['12', '12', '', '']);
  expect(getBookId({ bookId: ' 7 ' })).toBe('7');
  expect(getBookId(null)).toBe('');
});

it('names a category in words', () => {
  // Only the first letter is raised, so "reference" stays small; Persian script has no letter case
  // and comes back unchanged.
  expect(['drug_reference', 'Cardiology', 'قلب'].map(categoryName)).toEqual(['Drug reference', 'Cardiology', 'قلب']);
});

describe('drug-suite books', () => {
  // Any run of blanks, underscores and hyphens may part the two words, or none at all, but nothing
  // may follow them.
  it.each([
    ['pharmasuite', true],
    [' Pharma  Suite ', true],
    ['PHARMA-_suite', true],
    ['pharma suite plus', false],
    ['', false],
  ])('takes the type "%s" for one: %s', (type, expected) => {
    expect(isPharmaSuiteType(type)).toBe(expected);
  });

  // The type must be right first: the guide's own folder name does not help a springer book. Then
  // a listed folder or the category is enough; the folder ending in 202701 is not listed and that
  // book has no category.
  it.each<[Partial<MedicalBook>, boolean]>([
    [{ type: 'pharmasuite', folderName: 'SANFORD_GUIDE_ANTIMICROBIAL_202606' }, true],
    [{ type: 'pharmasuite', folderName: 'Other', categories: [' Antimicrobial_Guide '] }, true],
    [{ type: 'pharmasuite', folderName: 'Sanford_Guide_Antimicrobial_202701' }, false],
    [{ type: 'springer', folderName: 'Sanford_Guide_Antimicrobial' }, false],
  ])('knows the antimicrobial guide: %o', (book, expected) => {
    expect(isSanfordBook(book as MedicalBook)).toBe(expected);
  });

  it('knows the guide by its folder, whatever the letter case', () => {
    expect(isSanfordFolderName(' sanford_guide_ANTIMICROBIAL ')).toBe(true);
    expect(isSanfordFolderName(undefined)).toBe(false);
  });

  // Exactly eight digits count, closed by an underscore or the end of the name; seven are too few,
  // and with nine a digit follows the eighth.
  it.each([
    ['Quenzari_20260401', 20260401],
    ['Quenzari_full_20260401_b', 20260401],
    ['Quenzari_2026040', null],
    ['Quenzari_202604011', null],
    ['Quenzari', null],
  ])('reads the date of the folder %s', (folder, version) => {
    expect(parseQuenzariFolderVersion(folder)).toBe(version);
  });
});

describe('cited abstracts', () => {
  // Number 9 stands before 2 so that sorting shows. The entry numbered "x" and the null one must
  // vanish, as must the blank METHODS section and the ftp link.
  const raw = [
    {
      citationInfo: { citationNumber: '9', description: ' Nine ' },
      abstractInfo: { title: 'T', pmid: 123 },
      abstractTexts: [
        { name: 'BACKGROUND', text: ' خون ' },
        { name: 'METHODS', text: ' ' },
      ],
      links: [{ url: 'ftp://x.example' }, { rel: 'PubMed', url: 'HTTPS://x.example' }, { url: 'http://y.example' }],
    },
    { citationInfo: { citationNumber: 'x' } },
    null,
    { citationInfo: { citationNumber: 2 } },
  ];
  // The blanks between the bytes also check that spaced hexadecimal text is read.
  const hexOf = (bytes: Uint8Array) => [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join(' ');
  const packed = new TextEncoder().encode(JSON.stringify({ abstracts: raw }));

  it.each([
    ['gzip', hexOf(gzipSync(packed))],
    ['zlib', hexOf(zlibSync(packed))],
  ])('reads them from %s in the order of their numbers', (_name, hex) => {
    const abstracts = decodeContentAbstracts(hex);
    expect(abstracts.map(({ citationNumber }) => citationNumber)).toEqual([2, 9]);
    // Without a label a link takes its rel, then the word "Link"; the address keeps its capital
    // letters.
    expect(findAbstractByCitation(abstracts, '9')).toEqual({
      citationNumber: 9,
      citation: 'Nine',
      title: 'T',
      authors: '',
      source: '',
      affiliation: '',
      pmid: '123',
      sections: [{ name: 'BACKGROUND', text: 'خون' }],
      links: [
        { label: 'PubMed', url: 'HTTPS://x.example' },
        { label: 'Link', url: 'http://y.example' },
      ],
    });
    expect(findAbstractByCitation(abstracts, 'nine')).toBeNull();
  });

  it('has none for an empty text and fails on damaged data', () => {
    expect(decodeContentAbstracts(' ')).toEqual([]);
    // These three bytes start like gzip but break off within its header.
    expect(() => decodeContentAbstracts('1f8b00')).toThrow();
  });
});

it('orders hits by their titles first, then by the rank of the search engine', () => {
  const hit = (id: string, title: string, ftsRank?: number) => ({ id, title, ftsRank }) as SearchResult;
  // A key is the title's score times a million, less the engine's rank. "equal" scores 2000 + 2 ×
  // 120 = 2240, "better" and "contains" 1440 each, parted by ranks 2 and 5, "apart" 240 for its
  // two words, "other" 0. "unranked" also scores 2240, but a missing rank counts as the largest
  // safe integer, which outweighs any title here.
  const hits = [
    hit('unranked', 'heart failure'),
    hit('apart', 'Failure of the heart', -9),
    hit('other', 'Kidney', -30),
    hit('contains', 'Acute heart failure', 5),
    hit('better', 'Acute Heart Failure II', 2),
    hit('equal', ' Heart Failure', 8),
  ];
  const ranked = rerankSearchResults(hits, ' heart failure ');
  expect(ranked.map(({ id }) => id)).toEqual(['equal', 'better', 'contains', 'apart', 'other', 'unranked']);
  expect(ranked.map(({ relevanceRank }) => relevanceRank)).toEqual([1, 2, 3, 4, 5, 6]);
});
