/*
 * Puts the search at the root of the module and a drug below it at drug/:id, the path that openHit
 * builds.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { QuenzariDrugPage } from './quenzari-drug.page';
import { QuenzariSearchPage } from './quenzari-search.page';

const routes = [
  { path: '', component: QuenzariSearchPage },
  { path: 'drug/:id', component: QuenzariDrugPage },
];

@NgModule({ imports: [QuenzariDrugPage, QuenzariSearchPage, RouterModule.forChild(routes)] })
export class QuenzariModule {}
