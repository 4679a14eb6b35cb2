/*
 * Shows a modal dialog for walking through folders and gives back the path of the one chosen. The
 * shell does the reading and making: each press asks it for a FolderView, and show puts that view
 * into the same few elements. The last view that arrived stays in open, which new folders are made
 * in and the result is taken from. The dialog is filled before it appears, and its element leaves
 * the page once it closes.
 */
import type { FolderView } from '../folders.ts';

type Ask = <T>(name: string, ...values: unknown[]) => Promise<T>;

const texts = {
  title: 'انتخاب پوشه',
  up: 'پوشهٔ بالاتر',
  empty: 'پوشه‌ای در اینجا نیست.',
  newName: 'نام پوشهٔ جدید',
  make: 'ساختن',
  choose: 'انتخاب این پوشه',
  cancel: 'انصراف',
  readOnly: 'در این پوشه نمی‌توان نوشت.',
  failed: 'این پوشه باز نشد.',
} as const;

const style = `
  dialog { width: min(520px, 92vw); height: min(560px, 88vh); padding: 0; border: 0; border-radius: var(--t-round-big); overflow: hidden;
    background: var(--t-surface); color: var(--t-ink); box-shadow: var(--t-shadow-up); font: var(--t-m)/1.6 var(--t-ui); }
  dialog::backdrop { background: rgb(10 20 15 / .45); }
  form { display: flex; flex-direction: column; height: 100%; }
  header, footer { padding: var(--t-4) var(--t-5); }
  h2 { margin: 0 0 var(--t-2); font-size: var(--t-l); }
  .path { direction: ltr; text-align: left; font-size: var(--t-s); color: var(--t-ink-2); overflow-wrap: anywhere; }
  .places { display: flex; gap: var(--t-2); overflow-x: auto; margin-top: var(--t-2); }
  ul { flex: 1; margin: 0; padding: var(--t-2) var(--t-3); overflow-y: auto; list-style: none; border-block: 1px solid var(--t-line); }
  li button { width: 100%; text-align: start; background: none; }
  li button:hover { background: var(--t-brand-soft); }
  button, input { box-sizing: border-box; min-height: 44px; padding: 0 var(--t-4); border: 0; border-radius: var(--t-round); font: inherit; color: inherit; }
  button { cursor: pointer; background: var(--t-surface-2); }
  :focus-visible { outline: 2px solid var(--t-brand); outline-offset: -2px; }
  .row { display: flex; gap: var(--t-2); }
  .row + .row { margin-top: var(--t-3); }
  input { flex: 1; min-width: 0; background: var(--t-page); border: 1px solid var(--t-line); }
  .main { flex: 1; background: var(--t-brand); color: var(--t-on-brand); }
  .main:disabled { opacity: .5; }
  .note { color: var(--t-danger); font-size: var(--t-s); }
  .none { padding: var(--t-4); color: var(--t-ink-2); }
`;

/**
 * Fields are set as properties, not attributes, hence className and onclick. They come before the
 * children, since setting textContent afterwards would remove them.
 */
function make<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  fields: object,
  ...children: Node[]
): HTMLElementTagNameMap[Tag] {
  const element = document.createElement(tag);
  Object.assign(element, fields).append(...children);
  return element;
}

/** Lets the reader look through the folders of this machine; null when they think better of it. */
export async function pickFolder(from: string, ask: Ask): Promise<string | null> {
  // The direction is set on the outer element and inherited by everything in its shadow root.
  const host = document.body.appendChild(make('div', { dir: 'rtl' }));
  // Escape closes this dialog alone, not the one that asked for a folder.
  host.onkeydown = (event) => event.stopPropagation();
  // Without the type "button" a press would submit the form and so close the dialog.
  const button = (textContent: string, act: () => unknown, className = '') =>
    make('button', { type: 'button', textContent, className, onclick: () => void act() });

  let open: FolderView;
  const path = make('div', { className: 'path' });
  const note = make('div', { className: 'note' });
  note.setAttribute('role', 'alert');
  const list = make('ul', {});
  const newName = make('input', { placeholder: texts.newName, ariaLabel: texts.newName });
  // Has no type, so it submits the form, and its value becomes the dialog's returnValue. It stays
  // disabled until a folder that can be written to is shown.
  const choose = make('button', { textContent: texts.choose, value: 'chosen', className: 'main', disabled: true });

  // Deals with a failure itself, so callers need not catch one: the note changes, while the list
  // and the open folder stay as they were.
  const show = (opening: Promise<FolderView>) =>
    opening.then(
      (view) => {
        // Kept for makeFolder and for the result; the path on screen always belongs to the same
        // view.
        open = view;
        const { parent, folders, canWrite } = view;
        path.textContent = view.path;
        note.textContent = canWrite ? '' : texts.readOnly;
        choose.disabled = !canWrite;
        newName.value = '';
        list.replaceChildren(
          ...(parent
            ? [
                make(
                  'li',
                  {},
                  button(`↑ ${texts.up}`, () => show(ask('openFolder', parent))),
                ),
              ]
            : []),
          ...folders.map((name) =>
            make(
              'li',
              {},
              button(name, () => show(ask('openFolder', view.path, name))),
            ),
          ),
          ...(folders.length ? [] : [make('li', { className: 'none', textContent: texts.empty })]),
        );
      },
      () => void (note.textContent = texts.failed),
    );

  // A blank name does nothing. Otherwise the shell answers with the view of the new folder, so the
  // dialog moves into it, and one more press chooses it.
  const makeFolder = () => newName.value.trim() && show(ask('makeFolder', open.path, newName.value.trim()));
  newName.onkeydown = (event) => {
    if (event.key !== 'Enter') return;
    // Enter in a field submits the form through its first submit button, which here would choose
    // the open folder instead of making the new one.
    event.preventDefault();
    void makeFolder();
  };

  const places = await ask<{ path: string; name: string }[]>('listPlaces');
  const dialog = make(
    'dialog',
    { ariaLabel: texts.title },
    make(
      'form',
      { method: 'dialog' },
      make(
        'header',
        {},
        make('h2', { textContent: texts.title }),
        path,
        make(
          'div',
          { className: 'places' },
          ...places.map((place) => button(place.name, () => show(ask('openFolder', place.path)))),
        ),
        note,
      ),
      list,
      make(
        'footer',
        {},
        make('div', { className: 'row' }, newName, button(texts.make, makeFolder)),
        make('div', { className: 'row' }, choose, make('button', { textContent: texts.cancel })),
      ),
    ),
  );
  // The shadow root keeps these styles off the page and the page's rules off the dialog. Custom
  // properties such as --t-brand are inherited through it all the same.
  host.attachShadow({ mode: 'open' }).append(make('style', { textContent: style }), dialog);
  // Waits for the first answer, good or bad, so that the dialog does not appear empty.
  await show(ask('openFolder', from));
  dialog.showModal();
  // Choosing, cancelling and Escape all end in this event.
  await new Promise((resolve) => dialog.addEventListener('close', resolve));
  host.remove();
  // Cancel has no value and Escape submits nothing, so both leave returnValue empty and give null.
  // "chosen" needs the enabled button, and that needs a view, so open is set by then.
  return dialog.returnValue === 'chosen' ? open!.path : null;
}
