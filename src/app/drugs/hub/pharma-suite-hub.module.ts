/*
 * Maps the empty child path to the hub page, below whatever route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PharmaSuiteHubPage } from './pharma-suite-hub.page';

@NgModule({ imports: [PharmaSuiteHubPage, RouterModule.forChild([{ path: '', component: PharmaSuiteHubPage }])] })
export class PharmaSuiteHubPageModule {}
