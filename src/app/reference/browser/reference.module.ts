import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { notReadyRoutes } from '../../core/not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('UpToDate'))] })
export class ReferencePageModule {}
