/*
 * Serves the page at the empty path of the route that loads this module, once
 * completeProfilePageGuard has let the user in.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { completeProfilePageGuard } from '../../core/session/guards';
import { CompleteProfilePage } from './complete-profile.page';

@NgModule({
  imports: [
    CompleteProfilePage,
    RouterModule.forChild([{ path: '', component: CompleteProfilePage, canActivate: [completeProfilePageGuard] }]),
  ],
})
export class CompleteProfilePageModule {}
