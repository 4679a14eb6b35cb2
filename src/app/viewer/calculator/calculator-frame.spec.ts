/*
 * Runs built calculator pages in a real browser and checks what becomes of their scripts, fields,
 * notices and links. Cases about the page itself go through open(), whose frame has no sandbox and
 * shares the test's origin, so that the test can look inside and type there. Cases about the
 * component mount it with TestBed and know its frame from outside, by its messages, its size and
 * its presence. Frames load and observers answer later, which is why such checks wait and, for the
 * component, run change detection again while they wait.
 */
import { TestBed } from '@angular/core/testing';
import { readCalculatorAlert, type CalculatorAlert } from './calculator-alert';
import { buildCalculatorDocument } from './calculator-document';
import { CalculatorFrameComponent } from './calculator-frame.component';

/** A frame that the test may look into. */
async function open(html: string): Promise<Document> {
  const frame = document.createElement('iframe');
  frame.srcdoc = buildCalculatorDocument(html);
  // The listener is there before the frame enters the document, for loading starts only then.
  // Replacing the children also takes away the frame of the case before.
  const loaded = new Promise((done) => frame.addEventListener('load', done));
  document.body.replaceChildren(frame);
  await loaded;
  return frame.contentDocument!;
}

describe('a calculator', () => {
  it('computes also when it begins with its script, and keeps its own styles last', async () => {
    const page = await open(
      `<script>document.addEventListener('DOMContentLoaded', () => { localStorage.setItem('unit', 'kg');
       document.getElementById('r').textContent = 6 * 7 + localStorage.getItem('unit'); });</script>
       <div id="calc_main"><style>#r { color: red }</style><p id="r"></p></div>`,
    );
    await vi.waitFor(() => expect(page.getElementById('r')!.textContent).toBe('42kg'));
    expect(page.body.querySelector('style')).toBeNull();
    // The calculator's own rules come after the app's in the one style element, so that they win
    // where both are equally specific.
    expect(page.head.querySelector('style')!.textContent.trim().endsWith('#r { color: red }')).toBe(true);
    // This frame shares the test's storage. Had the page written to the real one, 'kg' would be
    // found here.
    expect(localStorage.getItem('unit')).toBeNull();
  });

  it.each([
    ['<b>Error:</b> Weight is missing', 'calc-alert--error', 'Error', 'Weight is missing'],
    ['<b>Note</b> For adults only', 'calc-alert--info', 'Note', 'For adults only'],
    ['Fill in <i>every</i> field &lt;5', 'calc-alert--warning', 'Important', 'Fill in every field <5'],
  ])('shows the notice %s as a card', async (notice, variant, title, message) => {
    // In the first row the bold "Error:" loses its colon and becomes the title, and the rest is
    // the message. The last row has no bold text, so its title is "Important" and the whole text
    // is the message.
    const page = await open(`<div id="inputchk">${notice}</div>`);
    const holder = page.getElementById('inputchk')!;
    await vi.waitFor(() => expect(holder.classList).toContain(variant));
    const text = (name: string) => holder.querySelector(`.calc-alert__${name}`)?.textContent;
    expect([text('title'), text('message')]).toEqual([title, message]);
    // Emptying the holder removes the icon too. The observer therefore does not take it for a
    // finished card, finds no text and removes the classes and the role.
    holder.replaceChildren();
    await vi.waitFor(() => expect([holder.className, holder.getAttribute('role')]).toEqual(['', null]));
  });

  it.each([
    ['number', ['1', '2', '/', '5'], '12.5'],
    ['number', ['1', ',', '1'], '1.1'],
    ['number', ['1', ',', '5', '0', '0'], '1500'],
    ['number', ['1', ',', '5', '0', '0', ',', '0', '0', '0'], '1500000'],
    ['number', ['1', '.', '1', '2', '5'], '1.125'],
    ['number', ['0', ',', '1', '2', '5'], '0.125'],
    ['number', ['0,125'], '0.125'],
    ['number', ['۱', '۲', '٫', '۵'], '12.5'],
    ['number', ['150,000'], '150000'],
    ['number', ['۱۲٬۵۰۰'], '12500'],
    ['number', ['12,5'], '12.5'],
    ['number', ['−', '5'], '-5'],
    ['number', [...'6.2 mEq/L'], '6.2'],
    ['number', ['7', '0', '70 kg (154 lb)'], '70'],
    ['number', [...'12٬5'], '12.5'],
    ['text', ['۱۴۰۵/۲/۱'], '1405/2/1'],
    ['text', ['۱', '۲', '۰', '/', '۸', '۰'], '120/80'],
    ['text', ['۱', '٫', '۵'], '1.5'],
    ['text', ['۱', '،', '۵'], '1.5'],
    ['text', ['۱', '۵', '۰', '،', '۰', '۰', '۰'], '150000'],
    ['text', ['۱۵۰،۰۰۰'], '150000'],
    ['text', ['1', ',', '2', ',', '3', ',', '4'], '1,2,3,4'],
    ['text', [...'71,194.128'], '71194.128'],
    ['number', [...'1500,125'], '1500.125'],
    ['text', [...'15, 20, 30'], '15, 20, 30'],
    ['text', [...'1,5 mg'], '1.5 mg'],
    ['text', ['1,200 mL'], '1200 mL'],
    ['text', ['۳۷٫۵ °C'], '37.5 °C'],
    ['text', ['37,5 °C'], '37.5 °C'],
    ['text', ['1,200 to 1,500 mL'], '1200 to 1500 mL'],
    ['text', ['15,20,30'], '15,20,30'],
    ['text', ['سرفه', '،', 'تب ۳۸'], 'سرفه،تب 38'],
  ])('takes into a field for a %s, from the keys %j, %s', async (type, keys, expected) => {
    // A key of several characters stands for text inserted at once, as by pasting. A comma is
    // judged again as digits follow: 1,5 is a decimal, 1,500 becomes 1500, yet 0,125 stays 0.125
    // because no group of thousands begins with a lone zero.
    const field = (await open(`<input type="${type}">`)).querySelector('input')!;
    field.focus();
    for (const data of keys) {
      // As the browser does with each key.
      const event = new InputEvent('beforeinput', { data, inputType: 'insertText', bubbles: true, cancelable: true });
      // An event made by a script inserts nothing by itself. If no listener cancelled it, the test
      // does the browser's part, and execCommand needs the focus in the field for that.
      if (field.dispatchEvent(event)) field.ownerDocument.execCommand('insertText', false, data);
    }
    expect(field.value).toBe(expected);
  });

  it('starts by its body, hides nothing for paper, and keeps the words of a label together', async () => {
    const page = await open(
      `<html><head><style media="print">input { display: none }</style></head>
       <body onload='document.querySelector("input").value = "6 &amp; 7"'>
       <form><label>(10<sup>9</sup>/L) <input></label></form></body></html>`,
    );
    const field = page.querySelector('input')!;
    await vi.waitFor(() => expect(field.value).toBe('6 & 7'));
    // The rule for paper must keep its media condition when the styles are gathered, or the field
    // would have no width on the screen.
    expect(field.offsetWidth).toBeGreaterThan(0);
    const label = page.querySelector('label')!;
    // innerText follows the layout: were the text and the raised 9 laid out as separate blocks,
    // line breaks would stand between them. textContent would not show that.
    expect(label.innerText.trim()).toBe('(109/L)');
  });

  it.each([
    ['<a href="#">', false],
    ['<a href="">', false],
    ['<a href="/content/7">', false],
    [`<a href="javascript:document.title = '100%'">`, false, '100%'],
    [`<a href="javascript:void%200" onclick="document.title = 'own'">`, false, 'own'],
    ['<a href="https://example.org/">', true],
    ['<form action="/x"><button>', false],
    [`<form onsubmit="document.title = 'computed'"><button>`, false, 'computed'],
  ])('opens a window from %s: %s', async (html, opens, title = '') => {
    const page = await open(html);
    const view = page.defaultView!;
    let hasOpened = false;
    for (const name of ['click', 'submit']) {
      // These listeners come after the page's own on the same window, so they see whether it has
      // cancelled the event.
      view.addEventListener(name, (event) => {
        const isForm = !!(event.target as Element).closest('form');
        // A click on a form's button is left alone, for cancelling it would keep the submit event
        // from coming. That event decides instead.
        if (isForm && name === 'click') return;
        hasOpened ||= !event.defaultPrevented;
        event.preventDefault();
      });
    }
    // Leaving the page within its own frame counts as a failure too, though no window opens.
    view.addEventListener('pagehide', () => (hasOpened = true));
    page.querySelector<HTMLElement>('a, button')!.click();
    expect([hasOpened, page.title]).toEqual([opens, title]);
  });

  it.each([
    ['1/5', 1],
    ['37/5', 1],
    ['37/5 °C', 1],
    ['120/80', 0],
    ['1405/2/1', 0],
    ['1.5', 0],
  ])('asks what %s means: %d', async (value, times) => {
    const field = (await open('<input>')).querySelector('input')!;
    const alert = vi.fn();
    // The page's script looks up alert when it calls it, so a replacement made after loading is
    // still the one it reaches.
    field.ownerDocument.defaultView!.alert = alert;
    field.value = value;
    // Setting the value from a script fires no change event, and the page listens on the document,
    // so the event must bubble.
    field.dispatchEvent(new Event('change', { bubbles: true }));
    expect(alert).toHaveBeenCalledTimes(times);
  });

  it('takes the first digit of a new number for nothing else', async () => {
    const field = (await open('<input type="number">')).querySelector('input')!;
    const type = (data: string) => {
      const event = new InputEvent('beforeinput', { data, inputType: 'insertText', bubbles: true, cancelable: true });
      if (field.dispatchEvent(event)) field.ownerDocument.execCommand('insertText', false, data);
    };
    field.focus();
    [...'1,25'].forEach(type);
    // The next key replaces all that is selected. A number field gives null for selectionStart, so
    // the page cannot learn the selection from there, and nothing of 1,25 may cling to the 7.
    field.select();
    type('7');
    expect(field.value).toBe('7');
    [...',500'].forEach(type);
    field.select();
    [...'1500,125'].forEach(type);
    expect(field.value).toBe('1500.125');
  });

  it('reaches the page by its alerts and its height alone, and nobody else speaks for it', async () => {
    const fixture = TestBed.createComponent(CalculatorFrameComponent);
    const alerts: CalculatorAlert[] = [];
    fixture.componentInstance.calculatorAlert.subscribe((alert) => alerts.push(alert));
    fixture.componentRef.setInput(
      'html',
      `<div style="height: 900px"></div><script>
       let seen; try { seen = parent.localStorage.length } catch (error) { seen = error.name }
       alert('Age must be greater than 18\\n\\n' + seen);</script>`,
    );
    document.body.replaceChildren(fixture.nativeElement);
    fixture.detectChanges();
    // This message has the right type but comes from the test's own window, not from the frame's,
    // so the component must drop it.
    window.postMessage({ type: 'talvora-calculator-alert', message: 'from elsewhere' }, '*');
    const frame = fixture.nativeElement.querySelector('iframe') as HTMLIFrameElement;
    await vi.waitFor(() => {
      fixture.detectChanges();
      expect(frame.offsetHeight).toBeGreaterThan(900);
    });
    // Reading the parent's storage throws in a page of no origin, and the error's name arrives as
    // the second line. The blank line between the two is dropped.
    expect(alerts).toEqual([{ title: 'Invalid value', lines: ['Age must be greater than 18', 'SecurityError'] }]);
  });

  it('that was out of the document shows no result until it is started again', async () => {
    const fixture = TestBed.createComponent(CalculatorFrameComponent);
    const page = fixture.nativeElement as HTMLElement;
    const loaded = async () => {
      const frame = await vi.waitUntil(() => page.querySelector('iframe'));
      await new Promise((done) => frame.addEventListener('load', done, { once: true }));
    };
    fixture.componentRef.setInput('html', '0 points');
    document.body.replaceChildren(page);
    fixture.detectChanges();
    await loaded();
    // The same iframe element gets a new window when it returns to the document. begin() compares
    // the two and puts the notice in place of the frame.
    page.remove();
    document.body.append(page);
    await vi.waitFor(() => {
      fixture.detectChanges();
      expect([page.querySelector('iframe'), page.textContent]).toEqual([null, expect.stringContaining('were cleared')]);
    });
    page.querySelector('button')!.click();
    fixture.detectChanges();
    // Starting again creates another iframe element, so begin() takes its first load for a new
    // start. The change detection after it would remove the frame if it did not.
    await loaded();
    fixture.detectChanges();
    expect(page.querySelector('iframe')).not.toBeNull();
  });

  it.each([
    ['Only input the digits', 'Invalid input'],
    ['This unit is not supported', 'Notice'],
    ['', 'Calculator notice'],
  ])('says "%s" under a title', (message, title) => {
    expect(readCalculatorAlert(message)).toEqual({ title, lines: message ? [message] : [] });
  });
});
