/**
 * Runs in the host page. The app's first scripts have a slow line to themselves. Once one is here the scripts of the
 * opened page are asked for, and each of them runs as soon as it comes.
 */
function askForScripts(first, pages, names) {
  const address = (location.hash.slice(1) || location.pathname).split('?')[0].slice(1) || 'home';
  const page = Object.keys(pages).find((path) => `${address}/`.startsWith(`${path}/`));
  // What does not arrive is asked for, and missed, when the page opens.
  const askForPage = () => (pages[page] ?? []).forEach((place) => import(`./${names[place]}`).catch(() => {}));
  for (const name of first) {
    const link = document.createElement('link');
    link.rel = 'modulepreload';
    link.href = name;
    link.onload = askForPage;
    document.head.append(link);
  }
}

/**
 * The compiler's host page, now starting the packed app. `pages`: the further scripts of each page, by its address.
 * `api`: the server's address, empty where it serves the app itself.
 */
export function packHostPage(html, { first, pages, api }) {
  const names = [...new Set(Object.values(pages).flat())];
  const places = Object.fromEntries(
    Object.entries(pages).map(([address, scripts]) => [address, scripts.map((name) => names.indexOf(name))]),
  );
  const preparation =
    // The first page waits for the server's settings.
    `<link rel="preload" as="fetch" href="${api}/pwa/app/config" crossorigin>` +
    `<script>(${askForScripts})(${[first, places, names].map((value) => JSON.stringify(value)).join()})</script>`;
  const start = `<script src="${first.at(-1)}" type="module"></script>`;
  const packed = html
    .replace(/<link rel="modulepreload"[^>]*>/g, '')
    // Scripts wait for the style sheets named before them.
    .replace(/<base [^>]*>/, (base) => base + preparation)
    .replace(/<script src="main-[^"]*" type="module"><\/script>/, () => start);
  if (!packed.includes(preparation) || !packed.includes(start)) throw new Error('The host page starts no app');
  return packed;
}
