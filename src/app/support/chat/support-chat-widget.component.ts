/*
 * Finds out who is signed in and then opens either that user's own conversation or the staff
 * inbox. Each session event leads to loadMe(), which keeps everything for the same user and
 * otherwise clears the old state before it asks the server. For staff, adminSelectedThread
 * switches between inbox and thread, and the output reports that switch to the parent. The page
 * must call pause() and resume() as it leaves and returns, because identity loading waits for a
 * page in front. Inbox, conversation, menu, drafts and recorder hold their own state and are
 * opened and closed together from here.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  Injector,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { chatbubblesOutline, cloudOfflineOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { resolveSiteBaseUrl } from '../../account/top-nav/site-dashboard';
import { ReaderOverlays } from '../../article/reader-overlays';
import { openExternalUrl } from '../../core/links/open-external-url';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { VoiceRecorder } from '../../toolkit/voice/voice-recorder';
import { SupportChatService } from '../client/support-chat.service';
import type { SupportInboxThread } from '../client/support-records';
import { ComposerComponent } from '../composer/composer.component';
import { Drafts } from '../composer/drafts';
import { FrequentEmojis } from '../composer/frequent-emojis';
import { Outbox } from '../composer/outbox';
import { Inbox } from '../inbox/inbox';
import { InboxComponent } from '../inbox/inbox.component';
import { inboxTelHref } from '../inbox/inbox-rows';
import { MessageMenu } from '../menu/message-menu';
import { MessageMenuComponent } from '../menu/message-menu.component';
import { inboxTexts, pageTexts, supportTexts, threadTexts } from '../texts';
import { Conversation } from '../thread/conversation';
import { MessagesComponent } from '../thread/messages.component';
import { Attention } from './attention';
import { Notices } from './notices';
import { SupportIdentity } from './support-identity';

/** The chat itself: a user's own thread, or for support staff the inbox and the thread that they chose from it. */
@Component({
  selector: 'app-support-chat-widget',
  imports: [ComposerComponent, InboxComponent, MessageMenuComponent, MessagesComponent, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [Attention, Conversation, FrequentEmojis, Inbox, MessageMenu, Notices, Outbox, SupportIdentity, VoiceRecorder],
  templateUrl: './support-chat-widget.component.html',
  styleUrl: './support-chat-widget.component.css',
})
export class SupportChatWidgetComponent {
  private readonly auth = inject(AuthService);
  private readonly attention = inject(Attention);
  private readonly drafts = inject(Drafts);
  private readonly inbox = inject(Inbox);
  private readonly injector = inject(Injector);
  private readonly notices = inject(Notices);
  private readonly overlays = inject(ReaderOverlays);
  private readonly router = inject(Router);
  private readonly support = inject(SupportChatService);
  private readonly voice = inject(VoiceRecorder);
  private readonly identity = inject(SupportIdentity);
  /**
   * Lets the latest identity request win: an answer counts only while its own check still says
   * that it is current.
   */
  private readonly identityLoads = latestRequest();
  /**
   * Tells whether the session still belongs to the person it had when this function was made;
   * loadMe() replaces it for each new person.
   */
  private isSameUser = this.auth.whileSameUser();
  /** Takes the open thread out of what Back closes. */
  private threadClosed = () => {};

  protected readonly conversation = inject(Conversation);
  protected readonly menu = inject(MessageMenu);
  protected readonly composer = viewChild(ComposerComponent);
  /**
   * Undefined while the user is not known yet, and null when nobody is signed in or the server
   * names no user.
   */
  protected readonly me = this.identity.me;
  protected readonly isSignedIn = computed(() => !!this.auth.sessionSignal() && this.auth.isAuthenticated);
  protected readonly texts = pageTexts;
  protected readonly emptyText = threadTexts.empty;
  /**
   * Null means that no thread is chosen, which for staff shows the inbox.
   */
  private readonly adminSelectedThread = signal<SupportInboxThread | null>(null);
  protected readonly adminShowsInbox = computed(() => this.identity.isAdmin() && !this.adminSelectedThread());

  /** For staff: whether a thread is open in place of the inbox. */
  readonly adminThreadActiveChange = output<boolean>();
  /**
   * Uses ||, so an empty name is replaced as well as a missing one.
   */
  readonly adminSelectedUserName = computed(() => this.adminSelectedThread()?.userName || supportTexts.someUser);
  readonly adminSelectedPhone = computed(() => (this.adminSelectedThread()?.phone ?? '').trim());
  readonly adminCanCallUser = computed(() => !!this.selectedTelHref());
  readonly adminCanOpenUserProfile = computed(() => !!this.selectedUserId());
  private readonly selectedTelHref = computed(() => {
    const thread = this.adminSelectedThread();
    return thread ? inboxTelHref(thread) : undefined;
  });
  /**
   * Becomes text before the test for emptiness, so a numeric id of 0 counts as an id, '0', and not
   * as a missing one.
   */
  private readonly selectedUserId = computed(() => String(this.adminSelectedThread()?.userId ?? '').trim());

  constructor() {
    addIcons({ chatbubblesOutline, cloudOfflineOutline });
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe(() => void this.loadMe());
    // Reading happens in the conversation while unread marks belong to the inbox, so the thread id
    // is passed across here.
    this.conversation.seen$.pipe(takeUntilDestroyed()).subscribe((threadId) => this.inbox.markRead(threadId));
    // Cancelling keeps a late identity answer from opening a chat on a destroyed component. Drafts
    // is not among this component's own providers, so it has to be told that the chat was left.
    inject(DestroyRef).onDestroy(() => {
      this.identityLoads.cancel();
      this.drafts.leave();
    });
  }

  /** Who the user is; nothing of the one before stays when it is somebody else. */
  async loadMe(): Promise<void> {
    // A session event for the same person, such as a renewed token, stops here and leaves the open
    // thread and the text being written alone.
    if (this.me() && this.isSameUser() && this.auth.isAuthenticated) return;
    this.forgetUser();
    if (!this.auth.isAuthenticated) return this.me.set(null);
    // Nobody has opened the chat for this person yet: their messages are neither asked for nor counted as read.
    if (!this.attention.isPageInFront()) return;
    // Taken before the request. If the user changes during the wait, forgetUser() cancels it and
    // the old answer is dropped below.
    const isCurrent = this.identityLoads.begin();
    this.isSameUser = this.auth.whileSameUser();
    const { user } = await firstValueFrom(this.support.fetchMe());
    if (!isCurrent()) return;
    // Has to be set before onPanelOpened(), which chooses between inbox and own thread by the
    // identity.
    this.me.set(user);
    if (user) this.onPanelOpened();
  }

  /** The page is in front again. */
  resume(): void {
    // Read before the signal changes; afterwards the page would always seem to have been in front.
    const wasAway = !this.attention.isPageInFront();
    this.attention.isPageInFront.set(true);
    // Makes up for a loadMe() that stopped because the page was behind another one.
    if (wasAway && !this.me()) void this.loadMe();
    if (this.adminSelectedThread()) this.letBackCloseThread();
  }

  /** The screen kit may keep the page behind the next one: nothing goes on there. */
  pause(): void {
    // The chosen thread stays, so resume() can go on with it.
    this.attention.isPageInFront.set(false);
    this.stopRecording();
  }

  onAdminBackToInbox(): void {
    // Takes the thread away from Back first, or the next Back would still be spent on a thread
    // that is closed already. The registered callback acts on Back alone, so showInbox() is called
    // here directly.
    this.threadClosed();
    this.showInbox();
  }

  async callUser(thread: SupportInboxThread): Promise<void> {
    await this.call(inboxTelHref(thread));
  }

  async callSelectedUser(): Promise<void> {
    await this.call(this.selectedTelHref());
  }

  async openSelectedUserProfile(): Promise<void> {
    const id = this.selectedUserId();
    // Each of the three failures has its own message: no id, no site address, and an address that
    // could not be opened.
    if (!id) return this.notices.failed(inboxTexts.noUserId);
    const site = resolveSiteBaseUrl();
    if (!site) return this.notices.failed(inboxTexts.noSite);
    // Both values are encoded so that a slash stays inside its part: '/admin/users' becomes
    // '%2Fadmin%2Fusers' in the query.
    const address = `${site}/admin/users/${encodeURIComponent(id)}?return=${encodeURIComponent('/admin/users')}`;
    if (!(await openExternalUrl(address)).ok) this.notices.failed(inboxTexts.profileNotOpened);
  }

  scrollBottom(): void {
    this.conversation.scrollBottom();
  }

  protected onPickThread(threadId: string): void {
    const thread = this.inbox.find(threadId);
    // The list may no longer hold the thread; then the inbox stays as it is.
    if (!thread) return;
    this.inbox.hide();
    // Set before the conversation opens, so the view has already turned from the inbox to the
    // thread while messages load.
    this.adminSelectedThread.set(thread);
    this.drafts.open(threadId);
    this.letBackCloseThread();
    this.adminThreadActiveChange.emit(true);
    void this.conversation.open(threadId, true);
    // The composer may not exist until the new view is rendered, hence the wait and the optional
    // call. The injector is passed because this handler runs outside an injection context.
    afterNextRender(() => this.composer()?.takeFocusBack(), { injector: this.injector });
  }

  protected signIn(): void {
    void this.router.navigate(['/login'], { queryParams: { from: '/support' } });
  }

  /**
   * Staff start at the inbox, and no conversation opens until they pick one. Others open their own
   * thread, for which drafts and conversation take null in place of a thread id.
   */
  private onPanelOpened(): void {
    if (this.identity.isAdmin()) {
      this.adminThreadActiveChange.emit(false);
      void this.inbox.open();
    } else {
      this.drafts.open(null);
      void this.conversation.open(null, false);
    }
  }

  private letBackCloseThread(): void {
    // The callback is also told of closings that are not Back; those must not lead to the inbox
    // from here.
    this.threadClosed = this.overlays.opened((isBack) => isBack && this.showInbox());
  }

  /**
   * The shared way back to the inbox for Back and for onAdminBackToInbox(). Menu, recording and
   * draft belong to the open thread, so they are ended before the selection is cleared.
   */
  private showInbox(): void {
    this.menu.close();
    this.stopRecording();
    this.drafts.leave();
    this.conversation.close();
    this.adminSelectedThread.set(null);
    this.adminThreadActiveChange.emit(false);
    this.inbox.show();
  }

  /** A recording that was stopped is on its way to its thread already. */
  private stopRecording(): void {
    if (!this.voice.isFinishing()) this.voice.discard();
  }

  /**
   * Clears what belongs to the previous person before the next is loaded. Unlike stopRecording(),
   * it discards a recording even while it is finishing, so it cannot end up with somebody else.
   */
  private forgetUser(): void {
    this.identityLoads.cancel();
    this.me.set(undefined);
    this.overlays.restart();
    this.menu.close();
    this.voice.discard();
    this.conversation.close();
    this.inbox.forget();
    // Reads the selection before it is cleared below; in the other order the parent would not hear
    // that the thread closed.
    if (this.adminSelectedThread()) this.adminThreadActiveChange.emit(false);
    this.adminSelectedThread.set(null);
  }

  /**
   * A missing number and a call that could not be started give different notices. The href is
   * undefined when inboxTelHref() finds no number to call or no thread is chosen.
   */
  private async call(href: string | undefined): Promise<void> {
    if (!href) return this.notices.failed(inboxTexts.noPhone);
    if (!(await openExternalUrl(href)).ok) this.notices.failed(inboxTexts.notCalled);
  }
}
