import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { inject, Injector, NgModule, provideAppInitializer, provideZonelessChangeDetection } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { indexStoredBooksOnStartup } from '../library/legacy-import/stored-books';
import { askForOpenedArticle } from './early-page';
import { LostPageComponent } from './lost-page.component';
import { RootRoutingModule } from './root-routing.module';
import { RootComponent } from './root.component';
import { SharedModule } from '../core/ui/shared.module';
import { RuntimeConfigService } from '../core/settings/runtime-config.service';
import { SessionBootstrapService } from './session-bootstrap.service';
import { startupStep } from './startup-step';
import { refusalInterceptor } from '../core/session/refusal.interceptor';
import { bearerInterceptor } from '../core/transport/bearer.interceptor';
import { connectivityInterceptor } from '../core/transport/connectivity.interceptor';
import { provideScreenKit } from '../core/ui/screen-kit';
import { VersionCheckService } from './update/version-check.service';

/** Started in this order, side by side. */
const startupSteps = [
  startupStep('runtimeConfig', () => inject(RuntimeConfigService).loadOnStartup()),
  startupStep('versionCheck', () => inject(VersionCheckService).checkOnStartup()),
  startupStep('sessionBootstrap', () => {
    const injector = inject(Injector);
    // Only for a session that stands.
    return inject(SessionBootstrapService)
      .bootstrapOnStartup()
      .then(() => askForOpenedArticle(injector));
  }),
  startupStep('storageBooksBootstrap', () => indexStoredBooksOnStartup(inject(Injector))),
];

/** The kit moves pages by itself, whatever the stylesheet says. */
const wantsStillness = matchMedia('(prefers-reduced-motion: reduce)').matches;

@NgModule({
  declarations: [RootComponent],
  imports: [BrowserModule, SharedModule, IonApp, IonRouterOutlet, LostPageComponent, RootRoutingModule],
  providers: [
    provideZonelessChangeDetection(),
    provideHttpClient(withInterceptors([connectivityInterceptor, bearerInterceptor, refusalInterceptor])),
    provideScreenKit({ mode: 'ios', animated: !wantsStillness, useSetInputAPI: true }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    startupSteps.map(provideAppInitializer),
  ],
  bootstrap: [RootComponent],
})
export class RootModule {}
