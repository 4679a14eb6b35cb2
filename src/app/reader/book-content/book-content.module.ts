import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { signInRequiredGuard } from '../../core/navigation/guards';
import { SharedModule } from '../../core/shared.module';
import { TopNavComponent } from '../../core/top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { UpToDateFaTranslateButtonComponent } from '../../content_ai/translate-button/fa-translate-button.component';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { QuenzariDrugSheetComponent } from '../drug-sheet/drug-sheet.component';
import { FindBarComponent } from '../tools/find/find-bar.component';
import { FloatingButtonDirective } from '../tools/floating-button.directive';
import { SelectionMenuComponent } from '../tools/selection/selection-menu.component';
import { BrandBannerComponent } from './brand-banner.component';
import { BookContentPage } from './book-content.page';

@NgModule({
  declarations: [BookContentPage],
  imports: [
    SharedModule,
    TopNavComponent,
    PageStateComponent,
    SafeHtmlDirective,
    BrandBannerComponent,
    FindBarComponent,
    FloatingButtonDirective,
    QuenzariDrugSheetComponent,
    SelectionMenuComponent,
    ToolButtonComponent,
    UpToDateFaTranslateButtonComponent,
    RouterModule.forChild([{ path: '', component: BookContentPage, canActivate: [signInRequiredGuard] }]),
  ],
})
export class BookContentPageModule {}
