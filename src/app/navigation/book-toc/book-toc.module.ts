/*
 * Routes the empty path of this feature to the standalone contents page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BookTocPage } from './book-toc.page';

@NgModule({ imports: [BookTocPage, RouterModule.forChild([{ path: '', component: BookTocPage }])] })
export class BookTocPageModule {}
