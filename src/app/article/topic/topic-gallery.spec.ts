/*
 * Opens the gallery with made-up panels and checks what appears and what a tap on a picture hands
 * to the viewer. The helper open replaces both services and waits until a panel or an alert is
 * there, so each test starts from a finished load. The language stays English, which is why an
 * empty object will do for the translating service.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { BookService } from '../../library/books/book.service';
import type { GraphicPanel } from '../../library/records/content-records';
import { TopicGalleryComponent } from './topic-gallery.component';

/**
 * Carries its data within itself, so it loads without a network.
 */
const pixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';
const table = '<table><tr><td>500 mg</td></tr></table>';

async function open(...panels: Partial<GraphicPanel>[]) {
  // Ids follow the order of the panels, "0", "1" and so on, unless a test sets its own.
  const books = { loadGraphicPanels: () => of(panels.map((panel, place) => ({ id: `${place}`, title: '', ...panel }))) };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookService, useValue: books },
      { provide: ContentAiService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(TopicGalleryComponent);
  const openImage = vi.fn();
  const inputs = { title: 'table 1', ids: ['1'], context: {}, openImage, openVideo: vi.fn() };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const gallery = fixture.nativeElement as HTMLElement;
  await vi.waitFor(() => expect(gallery.querySelector('section, [role="alert"]')).not.toBeNull());
  return { gallery, openImage };
}

describe('a gallery of graphics', () => {
  it('enlarges a picture that the publisher linked to a page of its own', async () => {
    const { gallery, openImage } = await open({ html: `<a href="https://example.org/lung"><img alt="Lung" src="${pixel}"></a>` });
    gallery.querySelector('img')!.click();
    // The address of this picture is no graphic number, so the expected id is empty.
    expect(openImage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ caption: 'Lung', src: pixel }), '');
  });

  it('shows a film by its still picture, and says which of several did not come', async () => {
    const { gallery } = await open({ html: table, isMovie: true, imageUrl: pixel }, { html: table }, { title: 'Lung' });
    const panels = [...gallery.querySelectorAll('section')];
    // The film shows its still and not its table: 1. The second has a table and its tools: 2. The
    // third has only a title: 0.
    expect(panels.map((panel) => panel.querySelectorAll('img, table, app-table-tools').length)).toEqual([1, 2, 0]);
    expect(panels[2].textContent.trim()).toMatch(/^Could not load graphic\.\s*Lung$/);
  });

  it('says so in words where a picture of a panel is broken, and asks for it again', async () => {
    const { gallery, openImage } = await open({ html: '<img src="5572" alt="Lung">' });
    // The load fails some time after the panel is drawn, so the words have to be waited for.
    await vi.waitFor(() => expect(gallery.querySelector('[data-words]')?.outerHTML).toContain('Lung'));
    gallery.querySelector('img')!.click();
    // The broken src is gone, yet its number still reaches the viewer as the graphic's id.
    expect(openImage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ caption: 'Lung', src: '' }), '5572');
  });

  it('says so when nothing came', async () => {
    // A title alone does not count as content.
    const { gallery } = await open({ title: 'Graphic 1' });
    expect(gallery.querySelector('[role="alert"]')?.textContent).toMatch(/^Could not load/);
  });
});
