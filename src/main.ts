/*
 * Starts the app unless isOnlyToKeep answers true: it sets up the error listeners, asks for the
 * opened page and then lets Angular bootstrap the root module.
 */
import { platformBrowser } from '@angular/platform-browser';
import { loadOpenedPage } from './app/start/early-page';
import { isOnlyToKeep } from './app/start/keep-compiled';
import { RootModule } from './app/start/root.module';

function start(): void {
  window.addEventListener('error', (event) => {
    console.error('[Talvora] uncaught error', event.error ?? event.message);
  });
  window.addEventListener('unhandledrejection', (event) => {
    console.error('[Talvora] unhandled rejection', event.reason);
  });

  // Not awaited, so bootstrapping starts without waiting for it; a rejection lands in the listener
  // above.
  void loadOpenedPage(window.location.pathname);

  platformBrowser()
    .bootstrapModule(RootModule)
    .catch((error: unknown) => {
      console.error('[Talvora] bootstrap failed', error);
      // The host page then says so and offers another try.
      document.documentElement.dataset['boot'] = 'failed';
    });
}

if (!isOnlyToKeep()) start();
