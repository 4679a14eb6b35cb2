/*
 * Routes the module's empty child path to LoginPage without a guard; IonModal and
 * AccountPickerComponent are imported, not declared, which makes them usable in the page's
 * template.
 */
import { NgModule } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { RouterModule } from '@angular/router';
import { IonModal } from '@ionic/angular/ion-modal';
import { SharedModule } from '../shared.module';
import { AccountPickerComponent } from './account-picker.component';
import { LoginPage } from './login.page';

@NgModule({
  declarations: [LoginPage],
  imports: [
    SharedModule,
    ReactiveFormsModule,
    IonModal,
    AccountPickerComponent,
    RouterModule.forChild([{ path: '', component: LoginPage }]),
  ],
})
export class LoginPageModule {}
