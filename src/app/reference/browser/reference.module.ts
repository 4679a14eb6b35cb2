/*
 * Ties the addresses below the reference to their pages, relative to wherever this module is
 * mounted.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { ReferenceArchiveBrowsePage } from '../archive/reference-archive-browse.page';
import { ReferenceArchivePage } from '../archive/reference-archive.page';
import { ReferenceListPage } from '../lists/reference-list.page';
import { ReferencePage } from './reference.page';

/**
 * The panel part carries a slug, as in list/most-views, which ReferencePage.openPanel puts into
 * the address.
 */
const routes: Routes = [
  { path: '', component: ReferencePage },
  { path: 'archive', component: ReferenceArchivePage },
  { path: 'archive/browse', component: ReferenceArchiveBrowsePage },
  { path: 'list/:panel', component: ReferenceListPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ReferencePageModule {}
