import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MicromedexHomePage } from './home/micromedex-home.page';

const routes: Routes = [
  { path: '', component: MicromedexHomePage, pathMatch: 'full' },
  { path: 'browse', loadComponent: () => import('./browse/micromedex-browse.page').then((m) => m.MicromedexBrowsePage) },
  { path: 'content', loadComponent: () => import('./article/micromedex-content.page').then((m) => m.MicromedexContentPage) },
  {
    path: 'interactions',
    loadComponent: () => import('./warnings/micromedex-interactions.page').then((m) => m.MicromedexInteractionsPage),
  },
  {
    path: 'interactions/detail',
    loadComponent: () => import('./warnings/micromedex-interaction-detail.page').then((m) => m.MicromedexInteractionDetailPage),
  },
  {
    path: 'calculators',
    loadComponent: () => import('./calculators/micromedex-calculators.page').then((m) => m.MicromedexCalculatorsPage),
  },
];

@NgModule({ imports: [MicromedexHomePage, RouterModule.forChild(routes)] })
export class MicromedexModule {}
