import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { NgModule, provideZonelessChangeDetection } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { IonApp, IonicRouteStrategy, IonRouterOutlet, provideIonicAngular } from '@ionic/angular';
import { RootRoutingModule } from './root-routing.module';
import { RootComponent } from './root.component';
import { SharedModule } from './shared.module';
import { bearerInterceptor } from './transport/bearer.interceptor';
import { connectivityInterceptor } from './transport/connectivity.interceptor';

@NgModule({
  declarations: [RootComponent],
  imports: [BrowserModule, SharedModule, IonApp, IonRouterOutlet, RootRoutingModule],
  providers: [
    provideZonelessChangeDetection(),
    provideHttpClient(withInterceptors([connectivityInterceptor, bearerInterceptor])),
    provideIonicAngular({ mode: 'ios', animated: true }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
  bootstrap: [RootComponent],
})
export class RootModule {}
