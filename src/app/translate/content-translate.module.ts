import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../core/shared.module';
import { TopNavComponent } from '../core/top-nav/top-nav.component';
import { UpToDateFaTranslateButtonComponent } from '../content_ai/translate-button/fa-translate-button.component';
import { SelectionMenuComponent } from '../reader/tools/selection/selection-menu.component';
import { SafeHtmlDirective } from '../toolkit/html/safe-html.directive';
import { ContentTranslatePage } from './content-translate.page';

@NgModule({
  declarations: [ContentTranslatePage],
  imports: [
    SharedModule,
    TopNavComponent,
    SafeHtmlDirective,
    SelectionMenuComponent,
    UpToDateFaTranslateButtonComponent,
    RouterModule.forChild([{ path: '', component: ContentTranslatePage }]),
  ],
})
export class ContentTranslatePageModule {}
