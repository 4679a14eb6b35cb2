/*
 * Ties the placeholder page to the empty path, so a route that loads this module shows it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../shared.module';
import { NotReadyPage } from './not-ready.page';

@NgModule({
  declarations: [NotReadyPage],
  imports: [SharedModule, RouterModule.forChild([{ path: '', component: NotReadyPage }])],
})
export class NotReadyPageModule {}
