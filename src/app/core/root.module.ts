/*
 * Puts the app together: the root component, the router, the HTTP client and the startup steps.
 * Core code asks for downloads, book storage and migration by classes of its own, and this module
 * binds those to implementations from the library folder. Core services therefore need not import
 * the library themselves. The startup steps are handed to Angular as app initializers, which run
 * before the root component is created.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { inject, NgModule, provideAppInitializer, provideZonelessChangeDetection } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { LazyPackageDownloads } from '../library/downloads/lazy-package-downloads';
import { LazyLegacyMigration, LazyMigrationAlerts } from '../library/legacy-import/lazy-legacy-migration';
import { DeviceBookStorage } from '../library/storage/device-book-storage';
import { BookStoragePathService } from './library-access/book-storage-path.service';
import { LegacyMigrationService } from './library-access/legacy-migration.service';
import { MigrationAlertsService } from './library-access/migration-alerts.service';
import { PackageDownloads } from './library-access/package-downloads';
import { LostPageComponent } from './navigation/lost-page.component';
import { RootRoutingModule } from './root-routing.module';
import { RootComponent } from './root.component';
import { SharedModule } from './shared.module';
import { RuntimeConfigService } from './startup/runtime-config.service';
import { SessionBootstrapService } from './startup/session-bootstrap.service';
import { startupStep } from './startup/startup-step';
import { bearerInterceptor } from './transport/bearer.interceptor';
import { connectivityInterceptor } from './transport/connectivity.interceptor';
import { provideScreenKit } from './ui/screen-kit';
import { VersionCheckService } from './update/version-check.service';

/** Started in this order, side by side. */
const startupSteps = [
  startupStep('runtimeConfig', () => inject(RuntimeConfigService).loadOnStartup()),
  startupStep('versionCheck', () => inject(VersionCheckService).checkOnStartup()),
  startupStep('sessionBootstrap', () => inject(SessionBootstrapService).bootstrapOnStartup()),
  startupStep('storageBooksBootstrap', () => inject(LegacyMigrationService).bootstrapStorageBooksOnStartup()),
];

/**
 * Without zones, a view is refreshed by signals, the async pipe or an explicit mark, not by a mere
 * timer or promise. Interceptors run in list order: `connectivityInterceptor` gets a request
 * before `bearerInterceptor` does, and sees its answer after it. `IonicRouteStrategy` lets the
 * Ionic outlet keep earlier pages alive for going back. Angular flattens nested provider lists, so
 * the mapped startup steps can stand here as one entry.
 */
@NgModule({
  declarations: [RootComponent],
  imports: [BrowserModule, SharedModule, IonApp, IonRouterOutlet, LostPageComponent, RootRoutingModule],
  providers: [
    provideZonelessChangeDetection(),
    provideHttpClient(withInterceptors([connectivityInterceptor, bearerInterceptor])),
    provideScreenKit({ mode: 'ios', animated: true, useSetInputAPI: true }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: PackageDownloads, useClass: LazyPackageDownloads },
    { provide: BookStoragePathService, useClass: DeviceBookStorage },
    { provide: LegacyMigrationService, useClass: LazyLegacyMigration },
    { provide: MigrationAlertsService, useClass: LazyMigrationAlerts },
    startupSteps.map(provideAppInitializer),
  ],
  bootstrap: [RootComponent],
})
export class RootModule {}
