import { inject, NgModule } from '@angular/core';
import { RouterModule, type CanActivateFn } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { notReadyRoutes } from '../../account/not-ready/not-ready.page';
import { SupportNotifierService } from '../client/support-notifier.service';

/** Whoever opens the app here is told of new messages on the other pages too. */
const startNotifier: CanActivateFn = () => !!inject(SupportNotifierService);

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('پشتیبانی', [signInRequiredGuard, startNotifier]))] })
export class SupportChatPageModule {}
