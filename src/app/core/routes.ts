import type { Routes } from '@angular/router';

export const appRoutes: Routes = [
  { path: 'home', loadChildren: () => import('./not-ready/not-ready.module').then((m) => m.NotReadyPageModule) },
  { path: '', redirectTo: 'home', pathMatch: 'full' },
];
