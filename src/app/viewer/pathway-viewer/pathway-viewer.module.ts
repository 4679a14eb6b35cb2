import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/session/guards';
import { notReadyRoutes } from '../../account/not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('Pathway', [signInRequiredGuard]))] })
export class PathwayViewerPageModule {}
