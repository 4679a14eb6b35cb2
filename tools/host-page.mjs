/** Runs in the host page: asks for the scripts of the opened page while the app, which would name them, is on its way. */
function askForScripts(pages, names) {
  const address = (location.hash.slice(1) || location.pathname).split('?')[0].slice(1) || 'home';
  const page = Object.keys(pages).find((path) => `${address}/`.startsWith(`${path}/`));
  for (const place of pages[page] ?? []) {
    const link = document.createElement('link');
    link.rel = 'modulepreload';
    link.href = names[place];
    // The app itself comes before them, and is made ready while they arrive.
    link.fetchPriority = 'low';
    document.head.append(link);
  }
}

/** The compiler's host page, now starting the packed app. `pages`: the further scripts of each page, by its address. */
export function packHostPage(html, { first, pages }) {
  const names = [...new Set(Object.values(pages).flat())];
  const places = Object.fromEntries(
    Object.entries(pages).map(([address, scripts]) => [address, scripts.map((name) => names.indexOf(name))]),
  );
  const start =
    `<script src="${first}" type="module"></script>` +
    `<script>(${askForScripts})(${JSON.stringify(places)}, ${JSON.stringify(names)})</script>`;
  const packed = html
    .replace(/<link rel="modulepreload"[^>]*>/g, '')
    .replace(/<script src="main-[^"]*" type="module"><\/script>/, () => start);
  if (!packed.includes(start)) throw new Error('The host page starts no app');
  return packed;
}
