/*
 * Shows the regimen builder at the empty path and loads the results page only once its route is
 * opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AiPage } from './regimen-builder.page';

const routes: Routes = [
  { path: '', component: AiPage, pathMatch: 'full' },
  { path: 'results', loadComponent: () => import('./interaction-results.page').then((m) => m.InteractionResultsPage) },
];

@NgModule({ imports: [AiPage, RouterModule.forChild(routes)] })
export class AiPageModule {}
