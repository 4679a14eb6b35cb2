/*
 * Routes the empty path of this feature to the standalone book search page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BookSearchPage } from './book-search.page';

@NgModule({ imports: [BookSearchPage, RouterModule.forChild([{ path: '', component: BookSearchPage }])] })
export class BookSearchPageModule {}
