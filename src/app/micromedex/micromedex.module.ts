/*
 * Maps the addresses below the Micromedex entry to their pages. The home page is bundled with this
 * module, while each other page is fetched when its address is first opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MicromedexHomePage } from './home/micromedex-home.page';

/**
 * An empty path is the beginning of every address, so "full" keeps the home page to the bare one.
 * "iv" has no children and so does not swallow "iv/results": the router goes on to the longer
 * paths.
 */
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
  { path: 'iv', loadComponent: () => import('./infusions/micromedex-iv.page').then((m) => m.MicromedexIvPage) },
  {
    path: 'iv/results/detail',
    loadComponent: () => import('./infusions/micromedex-iv-detail.page').then((m) => m.MicromedexIvDetailPage),
  },
  {
    path: 'iv/product',
    loadComponent: () => import('./infusions/micromedex-iv-product.page').then((m) => m.MicromedexIvProductPage),
  },
  {
    path: 'iv/results',
    loadComponent: () => import('./infusions/micromedex-iv-results.page').then((m) => m.MicromedexIvResultsPage),
  },
  {
    path: 'calculators',
    loadComponent: () => import('./calculators/micromedex-calculators.page').then((m) => m.MicromedexCalculatorsPage),
  },
];

/**
 * forChild adds these routes to the router that the app already has, without providing a second
 * one.
 */
@NgModule({ imports: [MicromedexHomePage, RouterModule.forChild(routes)] })
export class MicromedexModule {}
