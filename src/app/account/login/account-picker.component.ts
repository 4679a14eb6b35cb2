import { ChangeDetectionStrategy, Component, input, linkedSignal, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircleOutline, chevronBackOutline, closeOutline } from 'ionicons/icons';
import type { SignInAccount } from '../../core/session/auth-api.service';
import { commonTexts } from '../../core/texts';
import { accountInitials } from './account-initials';

/** What the sheet holds in which the user says which of several accounts to open. */
@Component({
  selector: 'app-account-picker',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './account-picker.component.html',
  styleUrl: './account-picker.component.css',
})
export class AccountPickerComponent {
  readonly accounts = input.required<SignInAccount[]>();
  readonly busy = input(false);
  readonly choose = output<SignInAccount>();
  readonly dismiss = output();

  /** The list stays while the sheet slides away, though its accounts are already forgotten. */
  protected readonly shown = linkedSignal<SignInAccount[], SignInAccount[]>({
    source: this.accounts,
    computation: (accounts, before) => (accounts.length ? accounts : (before?.value ?? [])),
  });
  protected readonly initials = accountInitials;
  protected readonly texts = commonTexts;

  constructor() {
    addIcons({ checkmarkCircleOutline, chevronBackOutline, closeOutline });
  }
}
