import { inject, NgModule } from '@angular/core';
import { RouterModule, type CanActivateFn } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { SupportNotifierService } from '../client/support-notifier.service';
import { SupportChatPage } from './support-chat.page';

/** Whoever opens the app here is told of new messages on the other pages too. */
const startNotifier: CanActivateFn = () => !!inject(SupportNotifierService);

const routes = [{ path: '', component: SupportChatPage, canActivate: [signInRequiredGuard, startNotifier] }];

@NgModule({ imports: [SupportChatPage, RouterModule.forChild(routes)] })
export class SupportChatPageModule {}
