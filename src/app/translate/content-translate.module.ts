import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SharedModule } from '../core/shared.module';
import { ToolButtonComponent } from '../core/ui/tool-button.component';
import { TopNavComponent } from '../core/top-nav/top-nav.component';
import { UpToDateFaTranslateButtonComponent } from '../content_ai/translate-button/fa-translate-button.component';
import { QuenzariDrugSheetComponent } from '../reader/drug-sheet/drug-sheet.component';
import { FindBarComponent } from '../reader/tools/find/find-bar.component';
import { FloatingButtonDirective } from '../reader/tools/floating-button.directive';
import { SelectionMenuComponent } from '../reader/tools/selection/selection-menu.component';
import { SafeHtmlDirective } from '../toolkit/html/safe-html.directive';
import { ContentTranslatePage } from './content-translate.page';

@NgModule({
  declarations: [ContentTranslatePage],
  imports: [
    SharedModule,
    TopNavComponent,
    FindBarComponent,
    FloatingButtonDirective,
    QuenzariDrugSheetComponent,
    SafeHtmlDirective,
    SelectionMenuComponent,
    ToolButtonComponent,
    UpToDateFaTranslateButtonComponent,
    RouterModule.forChild([{ path: '', component: ContentTranslatePage }]),
  ],
})
export class ContentTranslatePageModule {}
