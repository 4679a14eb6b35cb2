import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { notReadyRoutes } from '../../account/not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes("What's New"))] })
export class WhatsNewPageModule {}
