/*
 * Puts the hub page at the empty path of the route that loads it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BookHubPage } from './book-hub.page';

@NgModule({ imports: [BookHubPage, RouterModule.forChild([{ path: '', component: BookHubPage }])] })
export class BookHubPageModule {}
