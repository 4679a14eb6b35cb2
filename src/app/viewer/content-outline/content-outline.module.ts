import { inject, NgModule } from '@angular/core';
import { RedirectCommand, Router, RouterModule, type CanActivateFn } from '@angular/router';
import { notReadyRoutes } from '../../account/not-ready/not-ready.page';
import { uptodateBookId } from '../../core/settings/fixed-ids';

/** While outlines have no page of their own, the chapter of a book opens whole instead. */
const openWholeChapter: CanActivateFn = ({ queryParams }) => {
  if (!queryParams['contentId'] || queryParams['bookId'] === uptodateBookId) return true;
  const router = inject(Router);
  const chapter = router.createUrlTree(['/book-content'], { queryParams });
  return new RedirectCommand(chapter, { state: router.currentNavigation()?.extras.state });
};

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('Outline', [openWholeChapter]))] })
export class ContentOutlinePageModule {}
