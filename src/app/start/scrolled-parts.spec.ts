import { rememberScrolling } from './scrolled-parts';

it('scrolls a page back that left the document, in its components and its tables too', () => {
  const scroller = '<div style="width: 50px; height: 50px; overflow: auto"><p style="width: 500px; height: 500px"></p></div>';
  const page = document.createElement('section');
  const component = document.createElement('div');
  const inner = component.attachShadow({ mode: 'open' });
  inner.innerHTML = scroller;
  page.innerHTML = scroller;
  page.append(component);
  document.body.append(page);
  const [table, text] = [page.querySelector('div')!, inner.querySelector('div')!];
  table.scrollLeft = 70;
  text.scrollTop = 90;
  const scrollBack = rememberScrolling(page);
  page.remove();
  document.body.append(page);
  expect([table.scrollLeft, text.scrollTop]).toEqual([0, 0]);
  scrollBack();
  expect([table.scrollLeft, text.scrollTop]).toEqual([70, 90]);
  page.remove();
});
