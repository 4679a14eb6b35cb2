import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../../core/shared.module';
import { TopNavComponent } from '../../core/top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { BookHubSearchPanelComponent } from '../book-search/search-card/book-hub-search-panel.component';
import { BookTocPage } from './book-toc.page';

@NgModule({
  declarations: [BookTocPage],
  imports: [
    SharedModule,
    TopNavComponent,
    PageStateComponent,
    BookHubSearchPanelComponent,
    RouterModule.forChild([{ path: '', component: BookTocPage }]),
  ],
})
export class BookTocPageModule {}
