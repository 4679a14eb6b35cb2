/*
 * Joins the parts of the chat screen: conversations, the running answer, the composer, the drawer
 * with the thread list and the way back. It holds little state of its own, mainly whether the
 * drawer is open and whether the page is shown; the rest lives in injected services. Session,
 * connectivity and conversation events arrive through subscriptions made in the constructor, while
 * the screen kit's enter and leave hooks start and stop what may run only on a visible page. The
 * order of calls matters wherever the open conversation changes, since the composer has to follow
 * it.
 */
import { Location } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowBackOutline, chatbubblesOutline, cloudOfflineOutline, createOutline, sparklesOutline } from 'ionicons/icons';
import { distinctUntilChanged, map, skip } from 'rxjs';
import { TopNavComponent } from '../account/top-nav/top-nav.component';
import { ImageViewer } from '../article/figures/image-viewer';
import { ReaderOverlays } from '../article/reader-overlays';
import { openPage, signInFirst } from '../article/ways/open-page';
import { PageMainDirective } from '../core/ui/page-main.directive';
import { AuthService } from '../core/session/auth.service';
import { medicalAiStorageOwner } from '../core/session/medical-ai-storage';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { KeyboardInsetDirective } from '../core/ui/keyboard-inset.directive';
import { loadReadingFonts } from '../core/ui/load-reading-fonts';
import { PageStateComponent } from '../core/ui/page-state.component';
import { FailureNoticeComponent } from '../core/ui/failure-notice.component';
import { goBackOrHome } from '../toolkit/back/reader-back-navigation';
import { Answering } from './answers/answering';
import { MessageListComponent } from './answers/message-list.component';
import { ChatLook } from './composer/chat-look';
import { ComposerComponent } from './composer/composer.component';
import { LookBarComponent } from './composer/look-bar.component';
import { WaitingFiles } from './composer/waiting-files';
import { AnswerExports } from './exports/answer-exports';
import { Lightbox } from './media/lightbox';
import { MediaDownloads } from './media/media-downloads';
import { chatTexts, composerTexts } from './texts';
import { Conversations } from './threads/conversations';
import { ThreadListComponent } from './threads/thread-list.component';

/** The chat with the medical AI: conversations on one side, the open one with its composer on the other. */
@Component({
  selector: 'app-medical-ai',
  imports: [
    FailureNoticeComponent,
    PageMainDirective,
    ComposerComponent,
    IonContent,
    IonHeader,
    IonIcon,
    KeyboardInsetDirective,
    LookBarComponent,
    MessageListComponent,
    PageStateComponent,
    ThreadListComponent,
    TopNavComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [Answering, AnswerExports, ChatLook, ImageViewer, Lightbox, MediaDownloads, ReaderOverlays, WaitingFiles],
  templateUrl: './medical-ai.page.html',
  styleUrl: './medical-ai.page.css',
})
export class MedicalAiPage {
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  /**
   * Not among the page's own providers, unlike Answering and the others listed there, so its life
   * is not tied to the page and it has to be released by hand on destruction.
   */
  private readonly conversations = inject(Conversations);
  private readonly answering = inject(Answering);
  private readonly overlays = inject(ReaderOverlays);
  /**
   * Undefined while the template does not render it, hence the optional calls below.
   */
  private readonly composer = viewChild(ComposerComponent);
  private readonly messages = viewChild(MessageListComponent);
  private readonly injector = inject(Injector);
  private readonly drawer = viewChild.required(ThreadListComponent, { read: ElementRef<HTMLElement> });
  private readonly drawerButton = viewChild.required<ElementRef<HTMLElement>>('drawerButton');
  /** Takes the drawer's step back out of the browser's history. */
  private drawerClosed = () => {};

  protected readonly texts = chatTexts;
  protected readonly hint = composerTexts.hint;
  protected readonly needsInternet = composerTexts.offline;
  protected readonly look = inject(ChatLook);
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  /**
   * Reading sessionSignal ties this value to session changes; without a session the second check
   * is not reached.
   */
  protected readonly isAuthenticated = computed(() => !!this.auth.sessionSignal() && this.auth.isAuthenticated);
  /**
   * The same writable signal that Answering holds: setting it here changes the message for both.
   */
  protected readonly errorMessage = this.answering.errorMessage;
  protected readonly sidebarOpen = signal(false);
  protected readonly isShown = signal(true);

  constructor() {
    addIcons({ arrowBackOutline, chatbubblesOutline, cloudOfflineOutline, createOutline, sparklesOutline });
    void loadReadingFonts();
    void this.conversations.open();
    // Compares owners, not sessions, so a renewed session of the same person changes nothing. The
    // first owner is skipped because open() above already serves it: owners A, A, B lead to one
    // startOver, at B.
    this.auth.session$
      .pipe(map(medicalAiStorageOwner), distinctUntilChanged(), skip(1), takeUntilDestroyed())
      .subscribe(() => this.startOver());
    // The first value is only the state at the start, and going offline needs no action; a return
    // of the connection lets the conversations catch up.
    this.connectivity.isOnline$
      .pipe(skip(1), takeUntilDestroyed())
      .subscribe((isOnline) => isOnline && this.conversations.catchUp());
    this.conversations.activeGone$.pipe(takeUntilDestroyed()).subscribe((why) => this.onActiveGone(why));
    // Destruction is Angular's event and leaving is the screen kit's, so the answer is stopped in
    // both places.
    inject(DestroyRef).onDestroy(() => {
      this.answering.stopGeneration('leaving');
      this.conversations.release();
    });
  }

  ionViewDidEnter(): void {
    this.isShown.set(true);
    // Hands over the step that leaves the page. The back button also goes through overlays, where
    // an open drawer is registered as well.
    this.overlays.enter(() => goBackOrHome(this.location, this.router));
    this.messages()?.scheduleScrollToEnd();
  }

  /** The screen kit may keep the page behind the next one: nothing goes on there. */
  ionViewWillLeave(): void {
    this.isShown.set(false);
    // Same reason as on destruction, so whoever handles the abort can tell leaving from a stop
    // that the reader asked for.
    this.answering.stopGeneration('leaving');
    this.composer()?.leave();
    this.overlays.leave();
  }

  protected onBack(): void {
    this.overlays.back();
  }

  protected toggleSidebar(): void {
    if (this.sidebarOpen()) return this.closeSidebar();
    this.sidebarOpen.set(true);
    // The callback only lowers the signal, for a close that comes from overlays. The returned
    // function is kept for the other direction, when the page closes the drawer itself.
    this.drawerClosed = this.overlays.opened(() => this.sidebarOpen.set(false));
    // Focus has to wait until the opened drawer is in the rendered page. The injector is passed
    // because this runs from an event, outside an injection context, where afterNextRender would
    // throw without it.
    afterNextRender(() => this.drawer().nativeElement.focus({ preventScroll: true }), { injector: this.injector });
  }

  protected closeSidebar(): void {
    // Makes closing harmless when nothing is open, so selectThread, startNewChat and startOver can
    // call it without asking. It also keeps drawerClosed from running after overlays has already
    // closed the drawer.
    if (!this.sidebarOpen()) return;
    // What is hidden cannot keep the focus.
    if (this.drawer().nativeElement.contains(document.activeElement)) this.drawerButton().nativeElement.focus();
    this.sidebarOpen.set(false);
    this.drawerClosed();
  }

  protected selectThread(threadId: string): void {
    this.errorMessage.set('');
    this.conversations.select(threadId);
    // Comes after select, so the composer acts with the chosen thread already open.
    this.composer()?.goAlong();
    this.closeSidebar();
  }

  protected startNewChat(): void {
    this.errorMessage.set('');
    // Here the composer goes first: it is emptied before the new conversation opens, so nothing
    // written for the old one is carried over.
    this.composer()?.clear();
    this.conversations.startNew();
    this.closeSidebar();
  }

  /**
   * The reader deleted the open conversation here, so what was being written for it goes too; a
   * deletion from elsewhere is handled by onActiveGone, which keeps the text.
   */
  protected onActiveDeleted(): void {
    this.composer()?.clear();
  }

  /** What is being written was meant for one patient: it never goes along to the next by itself. */
  private onActiveGone(why: 'deleted' | 'taken'): void {
    // Only unsent writing calls for a new conversation. It is started before goAlong, so the text
    // lands in an empty one and not in whichever thread is open next.
    if (this.composer()?.isWriting) {
      this.conversations.startNew();
      this.composer()?.goAlong();
    }
    // The other reason, "taken", passes without a message.
    if (why === 'deleted') this.errorMessage.set(chatTexts.deletedElsewhere);
  }

  protected signIn(): void {
    void openPage(this.router, signInFirst(this.router.url));
  }

  /** Another person: nothing of the one before stays, and their conversations come. */
  private startOver(): void {
    // The running answer is dropped before the next person's conversations are opened, so it
    // cannot go on into them. The composer starts over last, without waiting for open() to finish.
    this.answering.drop();
    this.closeSidebar();
    void this.conversations.open();
    this.composer()?.startOver();
  }
}
