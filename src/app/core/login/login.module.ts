import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { notReadyRoutes } from '../not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('Talvora Medical'))] })
export class LoginPageModule {}
