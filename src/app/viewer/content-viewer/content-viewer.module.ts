/*
 * Gives the standalone viewer page its route at the empty path, entered only when the sign-in
 * guard agrees.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { ContentViewerPage } from './content-viewer.page';

@NgModule({
  imports: [
    ContentViewerPage,
    RouterModule.forChild([{ path: '', component: ContentViewerPage, canActivate: [signInRequiredGuard] }]),
  ],
})
export class ContentViewerPageModule {}
