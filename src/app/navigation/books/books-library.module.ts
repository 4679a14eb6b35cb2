/*
 * Routes the empty child path to the library page, a standalone component.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BooksLibraryPage } from './books-library.page';

@NgModule({ imports: [BooksLibraryPage, RouterModule.forChild([{ path: '', component: BooksLibraryPage }])] })
export class BooksLibraryPageModule {}
