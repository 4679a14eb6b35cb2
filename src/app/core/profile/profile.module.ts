/*
 * Lazy module that shows `ProfilePage` at its empty child path, below the address that `appRoutes`
 * gives it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../shared.module';
import { TopNavComponent } from '../top-nav/top-nav.component';
import { ProfilePage } from './profile.page';

@NgModule({
  declarations: [ProfilePage],
  imports: [SharedModule, TopNavComponent, RouterModule.forChild([{ path: '', component: ProfilePage }])],
})
export class ProfilePageModule {}
