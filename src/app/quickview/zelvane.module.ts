/*
 * Declares the child routes under the path that mounts this module: the empty path shows the
 * search page, `toc` redirects to it, and `topic` and `exam` open pages of their own.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ZelvaneExamPage } from './exam/zelvane-exam.page';
import { ZelvaneSearchPage } from './search/zelvane-search.page';
import { ZelvaneTopicPage } from './topic-page/zelvane-topic.page';

@NgModule({
  imports: [
    ZelvaneExamPage,
    ZelvaneSearchPage,
    ZelvaneTopicPage,
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: ZelvaneSearchPage },
      { path: 'toc', pathMatch: 'full', redirectTo: '' },
      { path: 'topic', component: ZelvaneTopicPage },
      { path: 'exam', component: ZelvaneExamPage },
    ]),
  ],
})
export class ZelvaneModule {}
