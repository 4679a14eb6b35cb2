import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  calculatorOutline,
  chevronForwardOutline,
  flashOutline,
  headsetOutline,
  libraryOutline,
  medkitOutline,
  newspaperOutline,
  pulseOutline,
  sparklesOutline,
} from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { openWhatsNew } from '../../core/navigation/back-stack';
import { SupportNotifierService } from '../../core/support/support-notifier.service';
import { TopNavComponent } from '../../core/top-nav/top-nav.component';
import { homeTexts } from '../texts';

interface HomeTile {
  title: string;
  subtitle: string;
  icon: string;
  /** Names the tint of the tile's icon. */
  tint: string;
  path: string;
  enabled: boolean;
}

const tiles: HomeTile[] = [
  { title: 'Clinical Tools', subtitle: 'Drug Tools & Apps', icon: 'medkit-outline', tint: 'tools', path: '/pharmasuite', enabled: true },
  { title: 'Books', subtitle: 'Specialty Books', icon: 'library-outline', tint: 'books', path: '/books', enabled: true },
  { title: 'Journals', subtitle: 'Articles & Research', icon: 'newspaper-outline', tint: 'journals', path: '/journals', enabled: environment.enableHubJournals },
  { title: 'Calculators', subtitle: 'Clinical Formulas', icon: 'calculator-outline', tint: 'calculators', path: '/calculators', enabled: true },
  { title: 'AI', subtitle: 'Medical AI Assistant', icon: 'sparkles-outline', tint: 'ai', path: '/ai', enabled: environment.enableHubAi },
  { title: "What's New", subtitle: 'UpToDate Clinical Updates', icon: 'flash-outline', tint: 'news', path: '/whats-new', enabled: environment.enableHubWhatsNew },
];

/** The way from the first page to every part of the library. */
@Component({
  selector: 'app-home',
  imports: [IonContent, IonHeader, IonIcon, RouterLink, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './home.page.html',
  styleUrl: './home.page.css',
})
export class HomePage {
  private readonly router = inject(Router);
  protected readonly texts = homeTexts;
  protected readonly tiles = tiles;
  private readonly supportNotifier = inject(SupportNotifierService);
  protected readonly supportBadge = computed(() => this.supportNotifier.formatBadge(this.supportNotifier.userUnread()));

  constructor() {
    addIcons({
      calculatorOutline,
      chevronForwardOutline,
      flashOutline,
      headsetOutline,
      libraryOutline,
      medkitOutline,
      newspaperOutline,
      pulseOutline,
      sparklesOutline,
    });
  }

  protected open(tile: HomeTile): void {
    if (tile.path === '/whats-new') openWhatsNew(this.router);
    else void this.router.navigateByUrl(tile.path);
  }
}
