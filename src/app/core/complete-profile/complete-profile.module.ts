import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { completeProfilePageGuard } from '../navigation/guards';
import { notReadyRoutes } from '../not-ready/not-ready.page';

@NgModule({ imports: [RouterModule.forChild(notReadyRoutes('تکمیل پروفایل', [completeProfilePageGuard]))] })
export class CompleteProfilePageModule {}
