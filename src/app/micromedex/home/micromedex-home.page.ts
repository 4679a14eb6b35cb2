/*
 * Shows the tiles that lead into the Micromedex modules and explains why they cannot be used when
 * that is so. A changed address makes HomeBook settle the book; from its book, mode and lock state
 * a computed source is derived, and an effect loads the tiles whenever that source changes.
 * Loading takes two requests, first the tiles and then the state of the databases, guarded against
 * overlapping runs. A book failure and a tile failure are kept apart, since a retry has to repeat
 * a different step for each.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  bodyOutline,
  bookOutline,
  calculatorOutline,
  gitCompareOutline,
  heartOutline,
  lockClosedOutline,
  logInOutline,
  medkitOutline,
  waterOutline,
} from 'ionicons/icons';
import { PageHeadComponent } from '../../account/top-nav/page-head.component';
import { EditionNoteComponent } from '../../article/edition-note.component';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { isDesktopShell } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { recordsIn } from '../../core/transport/replies';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { ChoiceComponent, type Choice } from '../../core/ui/lists/choice.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { OfflineDownloadStripComponent } from '../../library/downloads/strip/offline-download-strip.component';
import { buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import { BookReading } from '../../library/reading-mode/book-reading';
import type { OfflineMode } from '../../library/records/reader-navigation';
import type { MicromedexTile } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { frameTexts, homeTexts as texts } from '../texts';
import { HomeBook } from './home-book';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: texts.online },
  { value: 'offline', label: texts.offline },
];

/** By the tile's key. */
const icons: Readonly<Record<string, string>> = {
  drugref: 'book-outline',
  ped: 'body-outline',
  neofax: 'heart-outline',
  interactions: 'git-compare-outline',
  iv: 'water-outline',
  calculators: 'calculator-outline',
};

/** The ways into Micromedex. Where the book is read here, all its other pages read it too. */
@Component({
  selector: 'app-micromedex-home',
  imports: [
    ChoiceComponent,
    EditionNoteComponent,
    OfflineDownloadStripComponent,
    PageHeadComponent,
    PageStateComponent,
    SharedModule,
  ],
  providers: [BookReading, HomeBook, ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-home.page.html',
  styleUrl: './micromedex-home.page.css',
})
export class MicromedexHomePage {
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly micromedex = inject(MicromedexService);
  private readonly router = inject(Router);
  private readonly requests = latestRequest();
  protected readonly module = inject(ModuleBook);
  protected readonly home = inject(HomeBook);

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly modes = modes;
  protected readonly tiles = signal<readonly MicromedexTile[]>([]);
  protected readonly modulesLoading = signal(false);
  private readonly homeError = signal('');
  /**
   * The book's error goes first, because without a book the tiles cannot be loaded anyway. retry()
   * follows the same order.
   */
  protected readonly loadError = computed(() => this.home.error() || this.homeError());
  /** Why the databases cannot be asked. */
  protected readonly unavailableMessage = signal('');
  protected readonly isSignedIn = computed(() => !!this.auth.sessionSignal());
  protected readonly headerTitle = computed(() => this.module.fields().bookTitle || frameTexts.title);
  /**
   * All five conditions must hold: databases reachable, book settled, no error, a session and a
   * readable mode.
   */
  protected readonly canUseGuide = computed(
    () => !this.unavailableMessage() && !this.home.loading() && !this.loadError() && this.isSignedIn() && this.home.isUnlocked(),
  );
  /** What the modules are loaded from; null while they cannot be. */
  private readonly source = computed(
    () => {
      // Null makes loadModules() clear the tiles, so a locked or unsettled book shows none.
      if (this.home.loading() || !this.home.book() || !this.home.isUnlocked()) return null;
      const { bookId, folderName } = this.module.fields();
      // A new object is built on each run, so the signal compares by JSON text. Writing the same
      // id, folder and mode again therefore does not load the tiles again, while a change of any
      // of the three does.
      return { bookId, folderName, mode: this.home.mode() };
    },
    { equal: (one, other) => JSON.stringify(one) === JSON.stringify(other) },
  );

  constructor() {
    // iconOf() hands out icon names as text, so the drawing behind each name, the fallback
    // included, has to be registered before the template asks for it.
    addIcons({
      alertCircleOutline,
      bodyOutline,
      bookOutline,
      calculatorOutline,
      gitCompareOutline,
      heartOutline,
      lockClosedOutline,
      logInOutline,
      medkitOutline,
      waterOutline,
    });
    let shown = '';
    this.module.query.subscribe((query) => {
      // A query without keys becomes "-" and not an empty text. Since shown starts empty, even a
      // bare address differs from it and starts the first bootstrap; with one key it reads like
      // "bookId=5".
      const address = query.keys.map((key) => `${key}=${query.get(key)}`).join('&') || '-';
      // The same address emitted twice would otherwise settle the book again and restart its
      // loading.
      if (address === shown) return;
      shown = address;
      void this.home.bootstrap();
    });
    // takeUntilDestroyed() without an argument needs an injection context, so this subscription
    // belongs in the constructor.
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      if (!isOnline) this.home.onConnectionLost();
    });
    effect(() => {
      // Read for its dependency alone. loadModules() runs untracked, so other signals it reads
      // before its first await cannot start the effect again.
      this.source();
      untracked(() => void this.loadModules());
    });
  }

  /**
   * Ionic keeps pages alive in its stack, so the constructor does not run again on the way back;
   * this hook does.
   */
  ionViewWillEnter(): void {
    this.home.resume();
  }

  protected async loadModules(): Promise<void> {
    const source = this.source();
    // Begun even when there is no source, so that a request still under way for the former book or
    // mode cannot fill in its tiles later.
    const isCurrent = this.requests.begin();
    this.homeError.set('');
    this.unavailableMessage.set(this.micromedex.isAvailable() ? '' : texts.notHere);
    this.modulesLoading.set(!!source);
    // modulesLoading is already false at this point, because it was set from the same null source.
    if (!source) return this.tiles.set([]);
    // A package may lie in another folder than the catalogue says.
    const context = { ...this.module.context(), mode: source.mode };
    // Sent with the mode of the source read at the start, so both requests of one run use the same
    // mode even if the reader switches in between.
    const reply = await asReply(this.micromedex.getHomeScreen(context));
    if (!isCurrent()) return;
    this.modulesLoading.set(false);
    const result = reply.success ? reply.result : null;
    // Set before the status is asked, so the tiles are on screen while the second request is still
    // running.
    this.tiles.set(recordsIn(result?.tiles) as unknown as MicromedexTile[]);
    if (!result) return this.homeError.set(reply.error || texts.homeFailed);
    // A failure here does not become a load error: the tiles stay and the reason goes into
    // unavailableMessage.
    const status = await asReply(this.micromedex.getStatus(context));
    // If the service is not available, the message set at the start of the run stays and is not
    // replaced by one about databases.
    if (!isCurrent() || !this.micromedex.isAvailable()) return;
    // Compared strictly with true, so a failed reply or one without the field counts as
    // unavailable. The server's own reason goes before the general text.
    this.unavailableMessage.set(status.available === true ? '' : status.error || this.missingText(source.mode));
  }

  private missingText(mode: OfflineMode): string {
    if (mode === 'offline') return texts.noDatabasesOffline;
    return isDesktopShell() ? texts.noDatabases : texts.noDatabasesOnServer;
  }

  /**
   * Without a book, loading the tiles would end at the null source, so a book error starts from
   * the beginning.
   */
  protected retry(): void {
    if (this.home.error()) void this.home.bootstrap();
    else void this.loadModules();
  }

  protected iconOf({ key }: MicromedexTile): string {
    // A tile with an unlisted key still gets an icon.
    return icons[key] ?? 'medkit-outline';
  }

  protected openTile({ key, route }: MicromedexTile): void {
    if (!key) return;
    // The browse route serves several modules and needs the key to tell them apart; for other
    // routes the route itself is enough.
    this.module.open(route, route === 'browse' ? { module: key } : {});
  }

  protected signIn(): void {
    // The present fields go into the return address, so the reader comes back to the same book.
    void openPage(this.router, signInFirst(buildMicromedexRoute(this.module.fields())));
  }

  protected onBack(): void {
    this.module.back(() => '/pharmasuite');
  }
}
