import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../../core/shared.module';
import { TopNavComponent } from '../../core/top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SearchFieldComponent } from '../lists/search-field.component';
import { BookSearchPage } from './book-search.page';

@NgModule({
  declarations: [BookSearchPage],
  imports: [
    SharedModule,
    TopNavComponent,
    PageStateComponent,
    SearchFieldComponent,
    RouterModule.forChild([{ path: '', component: BookSearchPage }]),
  ],
})
export class BookSearchPageModule {}
