import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  signal,
  ViewEncapsulation,
  type OnInit,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { commonTexts } from '../../core/texts';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { readerMarkTexts } from '../../library/books/texts';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { notesTexts } from '../texts';
import type { ShownArticle } from '../shown-article';
import { UnsavedNotes } from './unsaved-notes';

/**
 * The reader's own notes for one article, in a modal. It saves under the article that it was opened with. Saving
 * waits until the stored notes were read: an empty field would replace them.
 */
@Component({
  selector: 'app-notes-dialog',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { dir: 'ltr' },
  templateUrl: './notes-dialog.component.html',
  styleUrl: './notes-dialog.component.css',
})
export class NotesDialogComponent implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly dialogs = inject(DialogsService);
  private readonly unsaved = inject(UnsavedNotes);
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly article = input.required<ShownArticle>();
  /** Of the article's language, until a typed letter tells. */
  readonly direction = input<'ltr' | 'rtl'>('ltr');

  protected readonly retry = commonTexts.retry;
  protected readonly notesText = signal('');
  protected readonly notesLoading = signal(true);
  protected readonly notesSaving = signal(false);
  protected readonly notesError = signal('');
  protected readonly isLoaded = signal(false);
  protected readonly notesInputDir = computed(() => resolveTextDirection(this.notesText(), this.direction()));
  /** Whoever is signed in when the dialog goes may be somebody else. */
  private readonly writer = this.auth.username;
  private stored = '';
  private isClosed = false;

  constructor() {
    addIcons({ closeOutline });
    inject(DestroyRef).onDestroy(() => {
      this.isClosed = true;
      this.keepTyped();
    });
    const isSameUser = this.auth.whileSameUser();
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe(() => !isSameUser() && this.leaveToWriter());
  }

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    const { bookId, contentId } = this.article();
    this.notesLoading.set(true);
    this.notesError.set('');
    const { notes, error } = await firstValueFrom(this.books.loadArticleNotes(bookId, contentId));
    this.notesLoading.set(false);
    if (error !== undefined) {
      this.notesError.set(notesTexts.loadFailed);
      return;
    }
    this.stored = notes;
    this.notesText.set(this.unsaved.goOnFrom(this.writer, this.article(), notes));
    this.isLoaded.set(true);
  }

  protected async saveNotes(): Promise<void> {
    if (!this.isLoaded() || this.notesSaving()) return;
    const { bookId, contentId, title: contentTitle } = this.article();
    const notes = this.notesText();
    this.notesSaving.set(true);
    this.notesError.set('');
    // Kept before it is sent, so that it is there again whatever happens on the way.
    this.unsaved.keep(this.writer, this.article(), { text: notes, over: this.stored });
    const { error } = await firstValueFrom(this.books.saveArticleNotes({ bookId, contentId, contentTitle, notes }));
    this.notesSaving.set(false);
    if (!error) {
      this.unsaved.drop(this.writer, this.article(), notes);
      this.stored = this.notesText();
      this.close();
    } else if (this.isClosed) {
      void this.dialogs.toast(notesTexts.saveFailed, { color: 'danger', duration: 4000 });
    } else {
      this.notesError.set(error === readerMarkTexts.highlightNotSaved ? notesTexts.saveFailed : error);
    }
  }

  protected close(): void {
    if (!this.isClosed) void this.modal?.dismiss();
  }

  /** The writer signed out, maybe in another window: nobody else may read or store these notes. */
  private leaveToWriter(): void {
    this.keepTyped();
    this.isLoaded.set(false);
    // For somebody else the app is loaded anew, and the browser's step back from a closed dialog could stop that.
    if (!this.auth.isAuthenticated) this.close();
  }

  private keepTyped(): void {
    if (!this.isLoaded()) return;
    if (this.notesText().trim() === this.stored.trim()) this.unsaved.drop(this.writer, this.article());
    else this.unsaved.keep(this.writer, this.article(), { text: this.notesText(), over: this.stored });
  }
}
