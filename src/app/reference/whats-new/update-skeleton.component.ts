import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Cards as large as those of the updates. */
@Component({
  selector: 'app-update-skeleton',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'updates', 'aria-hidden': 'true', dir: 'ltr' },
  template: `
    @for (card of [92, 78, 86, 70, 95, 82]; track card) {
      <div class="t-panel">
        <i class="t-skeleton" [style.width.%]="card"></i>
        <i class="t-skeleton thin"></i>
        <i class="t-skeleton tags"></i>
        <i class="t-skeleton"></i>
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    div {
      display: grid;
      gap: 14px;
      padding: 20px 16px;
    }
    i {
      height: 15px;
    }
    .thin {
      width: 46%;
      height: 12px;
    }
    .tags {
      width: 72%;
      height: 26px;
      border-radius: var(--t-pill);
    }
    @media (min-width: 900px) {
      :host {
        grid-template-columns: 1fr 1fr;
        gap: 16px;
      }
    }
  `,
})
export class UpdateSkeletonComponent {}
