/*
 * Declares the guide's routes and, when the module is created, ties the section stack and the
 * frame bridge to the router. The home page comes with the module, while the browse and content
 * pages load on their first visit.
 */
import { inject, NgModule } from '@angular/core';
import { Router, RouterModule, type Routes } from '@angular/router';
import { installSanfordFrameBridge } from './frame-bridge';
import { SanfordHomePage } from './home/sanford-home.page';
import { installSanfordSectionStack } from './section-stack';

const routes: Routes = [
  { path: '', component: SanfordHomePage, pathMatch: 'full' },
  { path: 'browse', loadComponent: () => import('./browse/sanford-browse.page').then((m) => m.SanfordBrowsePage) },
  { path: 'content', loadComponent: () => import('./content/sanford-content.page').then((m) => m.SanfordContentPage) },
];

@NgModule({ imports: [SanfordHomePage, RouterModule.forChild(routes)] })
export class SanfordGuideModule {
  constructor() {
    const router = inject(Router);
    installSanfordSectionStack(router);
    installSanfordFrameBridge(router);
  }
}
