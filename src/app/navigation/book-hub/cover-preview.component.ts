/*
 * Shows one cover in a native modal dialog that fills the screen. The dialog is rendered first and
 * opened afterwards, so it gets the browser's own backdrop and focus handling. Nothing here closes
 * it: the Escape key, a click beside the picture and the close button all end in the same closed
 * event, and the dialog stays up until the host takes the component away.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, ElementRef, input, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { hubTexts } from '../texts';

/** A cover as large as the screen allows. */
@Component({
  selector: 'app-cover-preview',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <dialog #layer [attr.aria-label]="texts.cover(title() || 'Book')" (cancel)="$event.preventDefault(); closed.emit()">
      <button type="button" class="ground" tabindex="-1" aria-hidden="true" (click)="closed.emit()"></button>
      <figure>
        <img [src]="url()" [alt]="title() || texts.bookCover" />
        @if (title()) {
          <figcaption>{{ title() }}</figcaption>
        }
      </figure>
      <button type="button" class="t-tap close" [attr.aria-label]="texts.closeCover" (click)="closed.emit()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </dialog>
  `,
  styles: `
    dialog {
      position: fixed;
      inset: 0;
      display: grid;
      place-items: center;
      width: 100%;
      max-width: none;
      height: 100%;
      max-height: none;
      padding: 64px 24px;
      border: 0;
      background: none;
      animation: appear 0.18s;
    }
    dialog::backdrop {
      background: color-mix(in srgb, var(--ion-backdrop-color) 86%, transparent);
    }
    .ground {
      position: absolute;
      inset: 0;
      border: 0;
      background: none;
    }
    figure {
      position: relative;
      display: grid;
      gap: 14px;
      justify-items: center;
      min-height: 0;
      margin: 0;
    }
    img {
      max-width: min(100%, 480px);
      max-height: calc(100dvh - 190px);
      border-radius: 4px 10px 10px 4px;
      box-shadow: 0 20px 60px rgb(0 0 0 / 0.55);
    }
    figcaption {
      max-width: 30em;
      color: #fff;
      font-weight: 600;
      line-height: 1.5;
      text-align: center;
      text-wrap: balance;
    }
    .close {
      position: absolute;
      top: calc(10px + var(--ion-safe-area-top, 0px));
      right: 12px;
      background: rgb(255 255 255 / 0.14);
      color: #fff;
      font-size: var(--t-xxl);
    }
    @keyframes appear {
      from {
        opacity: 0;
      }
    }
  `,
})
export class CoverPreviewComponent {
  readonly url = input.required<string>();
  /**
   * May be empty: the caption is then left out, the dialog is labelled as "Book" and the picture
   * gets the general cover text.
   */
  readonly title = input('');
  /**
   * The host has to answer this by removing the component. The template also prevents the default
   * of the cancel event, so the browser does not close the dialog by itself while the component
   * still stands.
   */
  readonly closed = output();
  protected readonly texts = hubTexts;
  private readonly layer = viewChild.required<ElementRef<HTMLDialogElement>>('layer');

  constructor() {
    addIcons({ closeOutline });
    // showModal needs the rendered element, and the required query would throw if it were read in
    // the constructor itself. Opening by showModal rather than by an open attribute is what brings
    // the ::backdrop and the cancel event on Escape.
    afterNextRender(() => this.layer().nativeElement.showModal());
  }
}
