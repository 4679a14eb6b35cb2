import { keepNumberFromWheel } from '../scrolled-number';
import { typedNumbers } from '../typed-number';

/*
 * Scripts that run inside the frame of a calculator, as the frame gets them. Nothing of the app can be reached from
 * there: what they have to tell goes out as a message.
 */

/** What the frame tells the page. */
export type FrameMessage =
  { type: 'talvora-calculator-alert'; message: string } | { type: 'talvora-calculator-height'; height: number };

/**
 * First in the document. Alerts become the app's own dialog. Storage and cookies, which the browser refuses to a page of
 * no origin, are there as long as the calculator is: some keep the chosen units in them and would stop otherwise.
 * Numbers may be typed in Persian. Only links to other hosts open a window: all else would open the app in it.
 */
export const calcAlertPatchScript = `
(() => {
  if (window.__talvoraCalcAlertPatched) return;
  window.__talvoraCalcAlertPatched = true;
  window.alert = (message) => {
    if (window.parent === window) return;
    try {
      window.parent.postMessage({ type: 'talvora-calculator-alert', message: message === undefined ? '' : String(message) }, '*');
    } catch {}
  };
  const storage = () => {
    const items = new Map();
    return {
      get length() { return items.size; },
      key: (place) => [...items.keys()][place] ?? null,
      getItem: (key) => items.get(String(key)) ?? null,
      setItem: (key, value) => void items.set(String(key), String(value)),
      removeItem: (key) => void items.delete(String(key)),
      clear: () => items.clear(),
    };
  };
  for (const name of ['localStorage', 'sessionStorage']) {
    try { Object.defineProperty(window, name, { value: storage(), configurable: true }); } catch {}
  }
  const cookies = new Map();
  try {
    Object.defineProperty(document, 'cookie', {
      get: () => [...cookies].map((cookie) => cookie.join('=')).join('; '),
      set: (text) => {
        const [name, ...value] = String(text).split(';')[0].split('=');
        cookies.set(name.trim(), value.join('='));
      },
    });
  } catch {}
  window.addEventListener('message', ({ source, data }) => {
    if (source !== window.parent || data?.type !== 'talvora-font') return;
    document.fonts.add(new FontFace('Vazirmatn', 'url(' + data.font + ')', { weight: '100 900' }));
  });
  const { readNumber, takeTypedNumber } = (${typedNumbers.toString()})();
  document.addEventListener('beforeinput', takeTypedNumber);
  // 120/80 is a pressure and 1405/2 a date, but of 1/5 a calculator reads the 1 alone.
  document.addEventListener('change', ({ target: { type, value } }) => {
    const [written] = (type === 'text' || type === 'tel') && /^\\s*\\d+\\/\\d+(?![\\d/])/.exec(value) || [''];
    const number = readNumber(written);
    if (number) alert('If ' + value.trim() + ' is a decimal number, type it as ' + number);
  });
  // The calculator's own answer to a click or to Enter comes first.
  window.addEventListener('submit', (event) => event.preventDefault());
  HTMLFormElement.prototype.submit = () => {};
  window.addEventListener('click', (event) => {
    const link = event.target.closest?.('a[href], area[href]');
    if (!link || event.defaultPrevented) return;
    const href = link.getAttribute('href').trim();
    const decode = (text) => decodeURIComponent(text.replace(/%(?![\\da-f]{2})/gi, '%25'));
    const { protocol, origin } = URL.canParse(href, document.baseURI) ? new URL(href, document.baseURI) : {};
    const isCode = protocol === 'javascript:';
    if (!isCode && origin !== new URL(document.baseURI).origin) return void (link.target = '_blank');
    event.preventDefault();
    // Browsers run no such links in a page of no origin.
    if (isCode) return void (0, eval)(decode(href.slice(href.indexOf(':') + 1)));
    const place = href.startsWith('#') && decode(href.slice(1));
    if (place) (document.getElementById(place) ?? document.getElementsByName(place)[0])?.scrollIntoView();
  });
  document.addEventListener('wheel', ${keepNumberFromWheel.toString()}, { passive: true });
})();`;

/**
 * Last in the document. Gives the calculator's notices the look of a notice, and tells the frame's height whenever
 * something may have changed it.
 */
export const calcAlertBeautifierScript = `
(() => {
  const tellHeight = () => {
    const { scrollHeight, offsetHeight } = document.body;
    window.parent.postMessage({ type: 'talvora-calculator-height', height: Math.max(scrollHeight, offsetHeight) }, '*');
  };
  const withoutMarks = (holder) => {
    for (const name of [...holder.classList]) if (name.startsWith('calc-alert')) holder.classList.remove(name);
  };
  const fold = (text) => (text ?? '').replace(/\\s+/g, ' ').trim();
  const variantOf = (title, message) => {
    if (/error|invalid|cannot|can't|failed/.test((title + ' ' + message).toLowerCase())) return 'error';
    return /note|hint|info|tip/.test(title.toLowerCase()) ? 'info' : 'warning';
  };
  const part = (name, text) => {
    const element = document.createElement('span');
    element.className = 'calc-alert__' + name;
    element.textContent = text;
    return element;
  };
  const beautify = (holder) => {
    if (holder.dataset.calcAlert === '1' && holder.querySelector('.calc-alert__icon')) return;
    const text = fold(holder.textContent);
    if (!text) {
      withoutMarks(holder);
      holder.removeAttribute('data-calc-alert');
      holder.removeAttribute('role');
      return tellHeight();
    }
    const bold = fold(holder.querySelector('b, strong')?.textContent).replace(/\\s*:$/, '');
    const title = bold || 'Important';
    const startsWithTitle = text.toLowerCase().startsWith(title.toLowerCase());
    const message = startsWithTitle ? text.slice(title.length).replace(/^\\s*:?\\s*/, '') : text;
    if (!message && !bold) return;
    const variant = variantOf(title, message);
    withoutMarks(holder);
    holder.classList.add('calc-alert', 'calc-alert--' + variant);
    holder.dataset.calcAlert = '1';
    holder.setAttribute('role', 'alert');
    const icon = part('icon', { warning: '!', error: '\\u00d7', info: 'i' }[variant]);
    icon.setAttribute('aria-hidden', 'true');
    const content = part('content', '');
    content.append(part('title', title), part('message', message || text));
    holder.replaceChildren(icon, content);
    tellHeight();
  };
  const holders = () => ['inputchk', 'calc_hints'].map((id) => document.getElementById(id)).filter(Boolean);
  const start = () => {
    for (const holder of holders()) {
      new MutationObserver(() => beautify(holder)).observe(holder, { childList: true, subtree: true, characterData: true });
      beautify(holder);
    }
    for (const wait of [0, 120]) setTimeout(() => holders().forEach(beautify), wait);
    tellHeight();
    setTimeout(tellHeight, 180);
    // A result that comes with an answer makes the page longer.
    for (const event of ['input', 'change', 'click']) document.addEventListener(event, () => setTimeout(tellHeight));
    window.addEventListener('resize', tellHeight);
    document.fonts.addEventListener('loadingdone', tellHeight);
  };
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
  else start();
})();`;
