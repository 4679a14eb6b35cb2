/*
 * Serves the outline page at the empty child path of whichever route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ContentOutlinePage } from './content-outline.page';

@NgModule({ imports: [ContentOutlinePage, RouterModule.forChild([{ path: '', component: ContentOutlinePage }])] })
export class ContentOutlinePageModule {}
