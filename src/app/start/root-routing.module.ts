import { inject, NgModule } from '@angular/core';
import { RedirectCommand, Router, RouterModule, type NavigationError } from '@angular/router';
import { isDesktopShell } from '../core/platform/runtime';
import { PreloadWhenIdle } from './preload-when-idle';
import { appRoutes } from './routes';

const noSuchPage = 4002;

/** An address that no page answers, mistyped or from an older version, leads home instead of to an empty screen. */
function leadHome({ error }: NavigationError): RedirectCommand | void {
  if (error?.code === noSuchPage) return new RedirectCommand(inject(Router).parseUrl('/home'), { replaceUrl: true });
}

@NgModule({
  imports: [
    RouterModule.forRoot(appRoutes, {
      useHash: isDesktopShell(),
      preloadingStrategy: PreloadWhenIdle,
      errorHandler: leadHome,
    }),
  ],
  exports: [RouterModule],
})
export class RootRoutingModule {}
