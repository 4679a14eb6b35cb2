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
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import type { ArticleNotes } from '../../library/books/annotations';
import { BookService } from '../../library/books/book.service';
import { readerMarkTexts } from '../../library/books/texts';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { notesTexts } from '../texts';
import type { ShownArticle } from '../shown-article';
import { bothNotes, UnsavedNotes } from './unsaved-notes';

/**
 * The reader's own notes for one article, in a modal. It saves under the article that it was opened with. Saving
 * waits until the stored notes were read: an empty field would replace them.
 */
@Component({
  selector: 'app-notes-dialog',
  imports: [FailureNoticeComponent, IonIcon, IonSpinner],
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
  /** What the reader should know of the text before they save it. */
  protected readonly notesHint = signal('');
  protected readonly isLoaded = signal(false);
  protected readonly notesInputDir = computed(() => resolveTextDirection(this.notesText(), this.direction()));
  /** Whoever is signed in when the dialog goes may be somebody else. */
  private readonly writer = this.auth.username;
  private readonly isSameUser = this.auth.whileSameUser();
  private unsaved?: UnsavedNotes;
  private stored = '';
  private isClosed = false;

  constructor() {
    addIcons({ closeOutline });
    inject(DestroyRef).onDestroy(() => {
      this.isClosed = true;
      this.keepTyped();
    });
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe(() => !this.isSameUser() && this.leaveToWriter());
  }

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.notesLoading.set(true);
    this.notesError.set('');
    const { notes, error } = await this.storedNotes();
    this.notesLoading.set(false);
    if (error !== undefined) {
      this.notesError.set(notesTexts.loadFailed);
      return;
    }
    if (this.isClosed || !this.isSameUser()) return;
    this.unsaved = new UnsavedNotes(this.writer, this.article());
    this.stored = notes;
    this.notesText.set(this.unsaved.goOnFrom(notes));
    if (this.isChanged()) this.notesHint.set(notesTexts.notSavedYet);
    this.isLoaded.set(true);
  }

  protected typed(text: string): void {
    this.notesText.set(text);
    this.keepTyped();
  }

  protected async saveNotes(): Promise<void> {
    if (!this.isLoaded() || this.notesSaving()) return;
    this.notesSaving.set(true);
    this.notesError.set('');
    this.notesHint.set('');
    const error = await this.store(this.notesText());
    this.notesSaving.set(false);
    if (!error) this.close();
    else if (this.isClosed) void this.dialogs.toast(notesTexts.saveFailed, { color: 'danger', duration: 4000 });
    else if (error === notesTexts.changedElsewhere) this.notesHint.set(error);
    else this.notesError.set(error === readerMarkTexts.highlightNotSaved ? notesTexts.saveFailed : error);
  }

  /** Ends with the reason why they are not stored. What another window or device stored meanwhile is never replaced. */
  private async store(notes: string): Promise<string | undefined> {
    const now = await this.storedNotes();
    if (now.error !== undefined) return now.error === readerMarkTexts.notesNotLoaded ? notesTexts.saveFailed : now.error;
    // Whoever signed out meanwhile has no notes to be read, and nobody else may get these.
    if (!this.isLoaded()) return notesTexts.saveFailed;
    const both = now.notes === this.stored ? notes : bothNotes(now.notes, notes);
    this.stored = now.notes;
    if (both !== notes) {
      this.typed(both);
      return notesTexts.changedElsewhere;
    }
    const { bookId, contentId, title: contentTitle } = this.article();
    const { error } = await firstValueFrom(this.books.saveArticleNotes({ bookId, contentId, contentTitle, notes }));
    if (error) return error;
    this.stored = notes.trim();
    this.keepTyped();
    return undefined;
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

  private storedNotes(): Promise<ArticleNotes> {
    const { bookId, contentId } = this.article();
    return firstValueFrom(this.books.loadArticleNotes(bookId, contentId));
  }

  private isChanged(): boolean {
    return this.notesText().trim() !== this.stored;
  }

  private keepTyped(): void {
    if (this.isChanged()) this.unsaved?.keep({ text: this.notesText(), over: this.stored });
    else this.unsaved?.drop();
  }
}
