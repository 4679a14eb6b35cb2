/*
 * Routes the empty child path to the pathway viewer page, which opens only when the session guard
 * lets it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { PathwayViewerPage } from './pathway-viewer.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: PathwayViewerPage, canActivate: [signInRequiredGuard] }])],
})
export class PathwayViewerPageModule {}
