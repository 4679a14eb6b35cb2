interface BackRule {
  fallback: string;
  exactly?: string[];
  begins?: string[];
}

/** Where the hardware back button leads from a page that has nothing before it. The first match wins. */
const rules: BackRule[] = [
  { exactly: ['/login', '/complete-profile'], fallback: '/login' },
  { exactly: ['/books'], begins: ['/book-content', '/book-toc', '/bookhub', '/book-search'], fallback: '/books' },
  { begins: ['/pharmasuite'], fallback: '/pharmasuite' },
  { exactly: ['/whats-new', '/whats-new/'], fallback: '/home' },
  { begins: ['/whats-new'], fallback: '/whats-new' },
];

export function globalBackFallback(url: string): string {
  const path = url.split('?')[0];
  const rule = rules.find(
    ({ exactly, begins }) => exactly?.includes(path) || begins?.some((beginning) => path.startsWith(beginning)),
  );
  return rule?.fallback ?? '/home';
}
