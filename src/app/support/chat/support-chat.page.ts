/*
 * Sets the support chat widget into an Ionic page. On entering, the page gives the overlays a way
 * back to the home page and resumes the widget; on leaving, it pauses the widget and lets the
 * overlays go, so the two hooks work as a pair. The header's Back goes through the same overlays.
 * The title follows a flag for staff who have a thread open, and a granted notification permission
 * is confirmed with a toast.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowBackOutline, callOutline, notificationsOutline, personOutline } from 'ionicons/icons';
import { ImageViewer } from '../../article/figures/image-viewer';
import { ReaderOverlays } from '../../article/reader-overlays';
import { PageMainDirective } from '../../core/ui/page-main.directive';
import { navigateBack } from '../../core/back/back-stack';
import { DialogsService } from '../../core/ui/dialogs.service';
import { KeyboardInsetDirective } from '../../core/ui/keyboard-inset.directive';
import { SupportNotifierService } from '../client/support-notifier.service';
import { pageTexts } from '../texts';
import { SupportChatWidgetComponent } from './support-chat-widget.component';

/** The frame around the support chat: where Back leads, whose thread it is, and whether the device tells of messages. */
@Component({
  selector: 'app-support-chat',
  imports: [PageMainDirective, IonContent, IonHeader, IonIcon, KeyboardInsetDirective, SupportChatWidgetComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [ImageViewer, ReaderOverlays],
  templateUrl: './support-chat.page.html',
  styleUrl: './support-chat.page.css',
})
export class SupportChatPage {
  private readonly dialogs = inject(DialogsService);
  private readonly location = inject(Location);
  private readonly notifier = inject(SupportNotifierService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly router = inject(Router);

  protected readonly widget = viewChild.required(SupportChatWidgetComponent);
  protected readonly adminInThreadView = signal(false);
  /**
   * The flag is asked first and starts as false: a required view child throws when it is read
   * before the view exists. A name of nothing but spaces gives way to the general conversation
   * title.
   */
  protected readonly headerTitle = computed(() =>
    this.adminInThreadView() ? this.widget().adminSelectedUserName().trim() || pageTexts.conversation : pageTexts.title,
  );
  protected readonly texts = pageTexts;

  constructor() {
    addIcons({ arrowBackOutline, callOutline, notificationsOutline, personOutline });
  }

  /**
   * Ionic keeps a page alive beneath those opened over it, so what must happen on each return
   * belongs here and not in the constructor.
   */
  ionViewDidEnter(): void {
    this.overlays.enter(() => navigateBack(this.location, this.router, '/home'));
    this.widget().resume();
  }

  ionViewWillLeave(): void {
    this.widget().pause();
    this.overlays.leave();
  }

  /** Closes what lies over the chat, then a thread that staff opened, then leaves the page. */
  protected onHeaderBack(): void {
    this.overlays.back();
  }

  protected async requestNotifications(): Promise<void> {
    // A refusal ends here without a word; the toast confirms a yes.
    if (!(await this.notifier.requestNotifyPermission())) return;
    await this.dialogs.toast(pageTexts.noticesAllowed, { duration: 3000, position: 'top' });
  }
}
