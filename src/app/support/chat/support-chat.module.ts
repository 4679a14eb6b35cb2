import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/navigation/guards';
import { notReadyRoutes } from '../../core/not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('پشتیبانی', [signInRequiredGuard]))] })
export class SupportChatPageModule {}
