/*
 * Ties the addresses of the updates pages to the components that show them, as child routes of
 * whatever route loads the module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { WhatsNewCategoryPage } from './whats-new-category.page';
import { WhatsNewDashboardPage } from './whats-new-dashboard.page';
import { WhatsNewDetailPage } from './whats-new-detail.page';
import { WhatsNewSpecialtyPage } from './whats-new-specialty.page';

/**
 * A single segment is read as an update id, so `specialty` with nothing after it opens the detail
 * page.
 */
const routes: Routes = [
  { path: '', component: WhatsNewDashboardPage },
  { path: 'specialty/:specialtyId', component: WhatsNewSpecialtyPage },
  { path: 'category/:categoryId', component: WhatsNewCategoryPage },
  { path: ':id', component: WhatsNewDetailPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class WhatsNewPageModule {}
