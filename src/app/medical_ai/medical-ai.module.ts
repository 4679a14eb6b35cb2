/*
 * Routes the empty path to the page, which is standalone and therefore imported, not declared.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MedicalAiPage } from './medical-ai.page';

@NgModule({ imports: [MedicalAiPage, RouterModule.forChild([{ path: '', component: MedicalAiPage }])] })
export class MedicalAiPageModule {}
