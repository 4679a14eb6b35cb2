/*
 * Registers the contents page as the component of this module's empty child path.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TableOfContentPage } from './table-of-content.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TableOfContentPage }])] })
export class TableOfContentPageModule {}
