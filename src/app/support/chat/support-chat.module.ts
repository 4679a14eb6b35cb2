import { inject, NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/navigation/guards';
import { notReadyRoutes } from '../../core/not-ready/not-ready.page';
import { SupportNotifierService } from '../../core/support/support-notifier.service';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('پشتیبانی', [signInRequiredGuard]))] })
export class SupportChatPageModule {
  constructor() {
    // Whoever opens the app here is told of new messages on the other pages too.
    inject(SupportNotifierService);
  }
}
