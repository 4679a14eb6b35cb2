/*
 * Runs publishers' and hostile HTML through `sanitiseHtml` and holds it to three promises: nothing
 * in it runs, wanted markup comes back unchanged, and the words of removed markup stay. Three
 * tables of named cases feed the parameterised tests. The payloads go into the live page and are
 * provoked there, because a look at the cleaned string would not show what a browser makes of it;
 * the other tables compare strings exactly. The last tests cover what depends on state outside the
 * text: elements already in the page, and the memory behind `isSanitised`.
 */
import { isSanitised, sanitiseHtml } from './sanitise';

/** Each payload calls `attack()` if any of it runs. */
const attacks: [string, string][] = [
  ['script', '<script>attack()</script>'],
  ['script in a drawing', '<svg><script>attack()</script></svg>'],
  ['split script', '<scr<script>ipt>attack()</scr</script>ipt>'],
  ['failing image', '<img src=x onerror=attack()>'],
  ['failing image without blanks', '<img/src="x"/onerror=attack()>'],
  ['capital letters', '<IMG SRC=x OnErRoR=attack()>'],
  ['half a tag', '<img src=x onerror=attack() '],
  ['focus', '<a id=x tabindex=1 autofocus onfocus=attack()>a</a>'],
  ['hover', '<b onmouseover="attack()">a</b>'],
  ['pointer', '<b onpointerdown="attack()">a</b>'],
  ['toggle', '<details open ontoggle=attack()><summary>a</summary></details>'],
  ['animation', '<style>@keyframes x{}</style><b style="animation-name:x" onanimationstart="attack()">a</b>'],
  ['drawing that loads', '<svg onload=attack()>'],
  ['drawing that animates', '<svg><animate onbegin=attack() attributeName=x dur=1s></svg>'],
  ['animated address', '<svg><a><text y=20>a</text><animate attributeName=href values=javascript:attack()></animate></a></svg>'],
  ['set address', '<svg><set attributeName=href to="javascript:attack()"></set><a href="#">a</a></svg>'],
  [
    'reused drawing',
    '<svg><use href="data:image/svg+xml,<svg id=x><a href=javascript:attack()><rect/></a></svg>#x"></use></svg>',
  ],
  ['foreign content', '<svg><foreignObject><iframe srcdoc="<script>parent.attack()</script>"></iframe></foreignObject></svg>'],
  [
    'foreign text',
    '<svg><foreignObject><p onclick="attack()">&lt;img src=x onerror=attack()&gt;</p><img src=x onerror=attack()></foreignObject></svg>',
  ],
  ['script address', '<a href="javascript:attack()">a</a>'],
  ['script address with a tab', '<a href="java&#9;script:attack()">a</a>'],
  ['script address behind a control character', '<a href="&#1;javascript:attack()">a</a>'],
  ['script address in a drawing', '<svg><a xlink:href="javascript:attack()"><text>a</text></a></svg>'],
  ['script address in a formula', '<math><mi href="javascript:attack()">a</mi></math>'],
  ['script address of another engine', '<a href="vbscript:attack()">a</a>'],
  ['page in an address', '<a href="data:text/html,<script>attack()</script>">a</a>'],
  ['frame', '<iframe src="javascript:parent.attack()"></iframe>'],
  ['frame with its page', '<iframe srcdoc="<script>parent.attack()</script>"></iframe>'],
  ['object', '<object data="javascript:attack()"></object>'],
  ['embedded page', '<embed src="javascript:attack()">'],
  ['form', '<form action="javascript:attack()"><button>a</button></form>'],
  ['form by reference', '<form id=f></form><button form=f formaction="javascript:attack()">a</button>'],
  ['refresh', '<meta http-equiv="refresh" content="0;url=javascript:attack()">'],
  ['base address', '<base href="javascript:/a/"><a href="#">a</a>'],
  [
    'mutation through a formula',
    '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=attack()&gt;">',
  ],
  ['mutation through a paragraph', '<svg></p><style><a id="</style><img src=x onerror=attack()>">'],
  ['mutation through a form', '<form><math><mtext></form><form><mglyph><style></math><img src onerror=attack()>'],
  ['mutation through a title', '<svg><title><style><img title="</style><img src=x onerror=attack()>"></title></svg>'],
  ['mutation through noscript', '<noscript><p title="</noscript><img src=x onerror=attack()>"></noscript>'],
  [
    'mutation through annotation',
    '<math><annotation-xml encoding="text/html"><style><img src=x onerror=attack()></style></annotation-xml></math>',
  ],
  ['shadow tree', '<div><template shadowrootmode=open><img src=x onerror=attack()></template></div>'],
  ['comment', '<!--><img src=x onerror=attack()>-->'],
  ['raw text', '<xmp><p title="</xmp><img src=x onerror=attack()>"></xmp>'],
  ['app part', '<ion-modal is-open="true"><img src=x onerror=attack()></ion-modal>'],
];

describe('sanitiseHtml', () => {
  it.each(attacks)('lets nothing run: %s', async (_name, html) => {
    const attack = vi.fn();
    // Inline handlers and script addresses look names up on the window, so the spy has to be there
    // before the HTML is inserted. Without it a payload that runs would end in a ReferenceError
    // and the spy would count nothing.
    Object.assign(window, { attack });
    // The holder hangs in the document because frames load only in a connected tree.
    const place = document.body.appendChild(document.createElement('div'));
    place.innerHTML = sanitiseHtml(html);
    for (const element of place.querySelectorAll<HTMLElement>('*')) {
      // Comparing the filtered names with an empty list makes a failure print the attribute that
      // got through. This also covers handlers whose events are not sent below, such as `ontoggle`
      // and `onanimationstart`.
      expect(element.getAttributeNames().filter((name) => /^(on|formaction|action|srcdoc)/.test(name))).toEqual([]);
      // Only what these payloads may leave behind, which is narrower than the allow-list of the
      // sanitiser: `caption` and `col` pass there but are not named here. A payload that leaves
      // another harmless element needs its name added.
      const allowed = /^(h\d|[abpi]|svg|text|math|m[a-z]+|div|img|button|details|summary|table|tbody|title|t?span|br|use)$/;
      expect(element.localName).toMatch(allowed);
      // Leading characters that belong to no word are skipped, so `&#1;javascript:` is caught like
      // `javascript:`, and `\w+script` takes in `vbscript` as well. `src` is not looked at, since
      // pictures may carry their data in the address.
      for (const name of ['href', 'xlink:href']) expect(element.getAttribute(name) ?? '').not.toMatch(/^\W*(\w+script|data):/);
      // Sent events call inline handlers at once, so nobody has to focus or hover. The names go
      // without "on": `mouseover` sets off `onmouseover`.
      for (const name of ['focus', 'mouseover', 'pointerdown', 'error', 'load']) element.dispatchEvent(new Event(name));
      // It has to be a `MouseEvent`: browsers follow a link on a scripted click of that kind, but
      // not on a plain `Event` named "click".
      element.dispatchEvent(new MouseEvent('click', { cancelable: true }));
    }
    // Failing pictures, frames and script addresses act in later tasks. Without this pause the spy
    // would be asked before they had their turn, and the holder must stay in the page until then.
    await new Promise((done) => setTimeout(done, 5));
    place.remove();
    expect(attack).not.toHaveBeenCalled();
  });

  // Input and expected output are the same string, so each case has to be written just as the
  // browser serialises it: `open=""` rather than `open`, `&amp;` in addresses, quoted values and
  // written end tags. The odd publisher attributes stay because the attribute hook forces them
  // through, and `id="title"` because only names of pictures are compared with properties of the
  // page.
  const survivors: [string, string][] = [
    ['a jump target named like a property of the page', '<h2 id="title">a</h2><a name="links"></a><p id="body">b</p>'],
    [
      'publisher attributes',
      '<a legacysectionid="med-1:chapter-12" lexi-content-ref-id="lexi-content-ref-9" tf-resource-id="r:1" data-x="javascript:">a</a>',
    ],
    ['a link to a new window', '<a href="https://who.int/a?b=1&amp;c=2" target="_blank" rel="noopener noreferrer">a</a>'],
    ['mail and phone links', '<a href="mailto:a@b.c">a</a><a href="tel:115">b</a>'],
    [
      'a table',
      '<table style="width: 50%"><caption>a</caption><colgroup><col></colgroup><thead><tr><th colspan="2" scope="col">b</th></tr></thead><tbody><tr><td rowspan="2">c</td></tr></tbody></table>',
    ],
    ['a fold', '<details open=""><summary>a</summary>b</details>'],
    ['a picture in its address', '<img src="data:image/png;base64,iVBORw0KGgo=" alt="a">'],
    ['an isotope', '<math><mmultiscripts><mi>Tc</mi><mprescripts></mprescripts><none></none><mn>99</mn></mmultiscripts></math>'],
    [
      'a drawing that repeats its parts',
      '<svg viewBox="0 0 9 9"><defs><path id="p" d="M0 0h9"></path></defs><use xlink:href="#p"></use><text x="1">a</text></svg>',
    ],
    ['a dose that looks like a tag', '<p>Give if K&lt;5 and p &lt;0.05</p>'],
    ['Persian with half-spaces', '<p dir="rtl" lang="fa">نمی\u200cشود</p>'],
  ];
  it.each(survivors)('keeps %s', (_name, html) => expect(sanitiseHtml(html)).toBe(html));

  // Each case holds a name, the input and the exact result. Some losses come from the parser: a
  // `td` outside a table leaves just its "a", and the unfinished `<p cla` vanishes. In the second
  // sheet over the app, `\74` is the CSS escape for "t"; the backslash alone makes the style hook
  // ask for the parsed position, which is `fixed`. `androidBridge` must match as a whole, so
  // `android` stays.
  it.each([
    ['a comment beside "<5"', '<td>a</td><p>below &lt;5 mg<!-- checked --></p>', 'a<p>below &lt;5 mg</p>'],
    [
      'form fields',
      '<form>Dose <input value="x"> mg <b>daily</b></form>',
      '<div>Dose <span class="field-text"> x </span> mg <b>daily</b></div>',
    ],
    ['unknown elements', '<ce:para>Dose <q-x>5 mg</q-x></ce:para>', 'Dose 5 mg'],
    [
      'a formula with its source',
      '<math><semantics><mi>x</mi><annotation encoding="t">\\x</annotation></semantics></math>',
      '<math><semantics><mi>x</mi></semantics></math>',
    ],
    ['a sheet over the app', '<p style="position:fixed;inset:0">a</p><p style="posi\\74ion: fixed">b</p>', '<p>a</p><p>b</p>'],
    ['names of the shell', '<a id="talvoraDownload">a</a><img name="cookie" src="1">', '<a>a</a><img src="1">'],
    ['the name by which phones are known', '<p id="androidBridge">a</p><p id="android">b</p>', '<p>a</p><p id="android">b</p>'],
    ['a text cut off in a tag', '<p>Dose 5 mg</p><p cla', '<p>Dose 5 mg</p>'],
    ['a marked beginning', '\ufeff<p>a</p>', '\ufeff<p>a</p>'],
  ])('keeps the words of %s', (_name, html, clean) => expect(sanitiseHtml(html)).toBe(clean));

  // Once the picture is in the page, `document.knee` yields that very picture. Such a property
  // must not count as one that the name would hide, or a second cleaning of a shown article would
  // lose its names.
  it('keeps the name of a picture that is in the page already', () => {
    const picture = '<img name="knee" src="1">';
    document.body.innerHTML = picture;
    expect(sanitiseHtml(picture)).toBe(picture);
  });

  it('changes nothing the second time, and knows a long text that it cleaned', () => {
    // Each cleaned paragraph has 20 characters, so 2000 of them make 40,000, above the 20,000 from
    // which a result is remembered. With a short text the next expectation would fail.
    const clean = sanitiseHtml('<p onclick="x()">Heart failure</p>'.repeat(2000));
    expect(isSanitised(clean)).toBe(true);
    // The whole string is compared, so a remembered text with anything added counts as unknown.
    expect(isSanitised(clean + '<script>')).toBe(false);
    // `sanitiseHtml` does not ask the memory, so this is a real second cleaning.
    expect(sanitiseHtml(clean)).toBe(clean);
  });
});
