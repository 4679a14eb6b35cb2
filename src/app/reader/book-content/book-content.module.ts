/*
 * Puts the reader page on its module's empty child path, where the sign-in guard decides whether
 * it opens.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { BookContentPage } from './book-content.page';

@NgModule({
  imports: [
    BookContentPage,
    RouterModule.forChild([{ path: '', component: BookContentPage, canActivate: [signInRequiredGuard] }]),
  ],
})
export class BookContentPageModule {}
