/*
 * Routes the module's empty child path to CompleteProfilePage, so its address comes from the
 * parent route that loads the module, and completeProfilePageGuard has its say before the page is
 * activated.
 */
import { NgModule } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { RouterModule } from '@angular/router';
import { completeProfilePageGuard } from '../navigation/guards';
import { SharedModule } from '../shared.module';
import { CompleteProfilePage } from './complete-profile.page';

@NgModule({
  declarations: [CompleteProfilePage],
  imports: [
    SharedModule,
    ReactiveFormsModule,
    RouterModule.forChild([{ path: '', component: CompleteProfilePage, canActivate: [completeProfilePageGuard] }]),
  ],
})
export class CompleteProfilePageModule {}
