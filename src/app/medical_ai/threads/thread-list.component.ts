/*
 * Lists conversations, narrows them by what is typed and deletes them after a question. Data flows
 * through signals: the conversations and the query give the filtered list, and the drawn count
 * cuts from it the rows for the template. Starting and opening a conversation, and showing a
 * failure, are left to the parent through outputs. Deletion is done here, one at a time, with
 * `deletingThreadId` as the lock from its start until it succeeds or fails.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { closeCircle, createOutline, searchOutline, trashOutline } from 'ionicons/icons';
import { AuthService } from '../../core/session/auth.service';
import { medicalAiStorageOwner } from '../../core/session/medical-ai-storage';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { isFocusLost } from '../../core/ui/lost-focus';
import { DialogsService } from '../../core/ui/dialogs.service';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { chatTexts } from '../texts';
import { threadLastActivityLabel } from './activity-label';
import { Conversations } from './conversations';
import type { MedicalAiThread } from './thread-records';
import { filterThreads, threadMatchSnippet } from './thread-search';

/** Rows that are drawn at a time; more come as the list is scrolled. */
const drawnAtOnce = 40;
/**
 * How close to the bottom the list may be scrolled before more rows are added, so that they are
 * there before the reader arrives.
 */
const nearEndPx = 600;

/** The user's conversations: to find, open, begin and delete. */
@Component({
  selector: 'app-thread-list',
  imports: [IonIcon, IonSpinner, ListSkeletonComponent, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './thread-list.component.html',
  styleUrl: './thread-list.component.css',
})
export class ThreadListComponent {
  private readonly auth = inject(AuthService);
  private readonly conversations = inject(Conversations);
  private readonly dialogs = inject(DialogsService);
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  readonly startNew = output();
  readonly chosen = output<string>();
  /** The conversation in front is gone, and with it what was being written there. */
  readonly activeDeleted = output();
  readonly failed = output<string>();

  protected readonly texts = chatTexts;
  /** Whoever comes next finds no words of the last one. */
  protected readonly threadSearchQuery = linkedSignal({
    source: () => medicalAiStorageOwner(this.auth.sessionSignal()),
    computation: () => '',
  });
  protected readonly deletingThreadId = signal('');
  protected readonly activeThreadId = this.conversations.activeThreadId;
  protected readonly isLoading = this.conversations.isLoading;
  protected readonly hasThreads = computed(() => this.conversations.threads().length > 0);
  protected readonly filteredThreads = computed(() => filterThreads(this.conversations.threads(), this.threadSearchQuery()));
  /**
   * Starts again at 40 with each new query, so rows gained by scrolling do not carry over to the
   * next search.
   */
  private readonly drawn = linkedSignal({ source: this.threadSearchQuery, computation: () => drawnAtOnce });
  protected readonly rows = computed(() => {
    // Snippets are made for the drawn rows only, since each one searches the texts of its
    // conversation.
    const typed = this.threadSearchQuery();
    const shown = this.filteredThreads().slice(0, this.drawn());
    return shown.map((thread) => ({ thread, snippet: threadMatchSnippet(thread, typed) }));
  });
  protected readonly activityOf = threadLastActivityLabel;

  constructor() {
    addIcons({ closeCircle, createOutline, searchOutline, trashOutline });
  }

  protected onScroll({ target }: Event): void {
    const { scrollHeight, scrollTop, clientHeight } = target as HTMLElement;
    // With 3000 px of content, 1800 scrolled and 700 visible, 500 remain below, so 40 more rows
    // come. With 90 matches the count goes 40, 80, 120 and then stays.
    if (scrollHeight - scrollTop - clientHeight > nearEndPx || this.drawn() >= this.filteredThreads().length) return;
    this.drawn.update((count) => count + drawnAtOnce);
  }

  protected async confirmDeleteThread({ id, title }: MedicalAiThread): Promise<void> {
    if (this.deletingThreadId()) return;
    const message = chatTexts.deleteQuestion(title.trim() || chatTexts.thisThread);
    const question = { header: chatTexts.deleteThread, message, action: chatTexts.delete, danger: true };
    if (await this.dialogs.ask(question)) await this.deleteThread(id);
  }

  private async deleteThread(id: string): Promise<void> {
    // Asked again because the dialog was awaited: another deletion may have begun while it was
    // open.
    if (this.deletingThreadId()) return;
    // This and the place are read before the removal, while the row is still in the list.
    const wasActive = id === this.activeThreadId();
    const place = this.rows().findIndex(({ thread }) => thread.id === id);
    this.deletingThreadId.set(id);
    this.failed.emit('');
    try {
      await this.conversations.remove(id);
      // Reached only after a successful removal, so a failure does not make the parent drop the
      // conversation in front.
      if (wasActive) this.activeDeleted.emit();
    } catch {
      this.failed.emit(chatTexts.deleteFailed);
    } finally {
      this.deletingThreadId.set('');
      // Waits for the render after unlocking, so that the rows are queried as they then stand. The
      // injector is passed because no injection context is left after an `await`.
      afterNextRender(() => this.focusRow(place), { injector: this.injector });
    }
  }

  /** The row that was worked with is gone or was locked meanwhile: the next one goes on with the keyboard. */
  private focusRow(place: number): void {
    if (!isFocusLost()) return;
    const rows = this.element.querySelectorAll<HTMLElement>('.open');
    // After a deletion the same place holds the row that followed. For the last of 5 rows, place 4
    // comes down to 3. With no rows left, or -1 for a row that was not drawn, the index is -1 and
    // nothing is focused.
    rows[Math.min(place, rows.length - 1)]?.focus();
  }
}
