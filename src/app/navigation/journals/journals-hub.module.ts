/*
 * Puts the journals page at the empty path of a lazily loadable route module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { JournalsHubPage } from './journals-hub.page';

@NgModule({ imports: [JournalsHubPage, RouterModule.forChild([{ path: '', component: JournalsHubPage }])] })
export class JournalsHubPageModule {}
