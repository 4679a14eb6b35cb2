/*
 * Installs `appRoutes`, with addresses behind a hash in the desktop shell, and preloads the lazy
 * modules after start.
 */
import { NgModule } from '@angular/core';
import { PreloadAllModules, RouterModule } from '@angular/router';
import { isDesktopShell } from './platform/runtime';
import { appRoutes } from './routes';

@NgModule({
  imports: [RouterModule.forRoot(appRoutes, { useHash: isDesktopShell(), preloadingStrategy: PreloadAllModules })],
  exports: [RouterModule],
})
export class RootRoutingModule {}
