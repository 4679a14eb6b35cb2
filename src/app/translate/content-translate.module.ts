/*
 * Shows the translation page at the empty child path of the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ContentTranslatePage } from './content-translate.page';

@NgModule({ imports: [ContentTranslatePage, RouterModule.forChild([{ path: '', component: ContentTranslatePage }])] })
export class ContentTranslatePageModule {}
