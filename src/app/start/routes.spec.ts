import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { backRuleOf, globalBackFallback } from '../core/back/back-rules';
import { appRoutes } from './routes';

const router = () => {
  TestBed.configureTestingModule({ providers: [provideRouter(appRoutes)] });
  return TestBed.inject(Router);
};

it.each([
  ['/login?returnUrl=%2Fbooks', '/login'],
  ['/complete-profile', '/login'],
  ['/home', '/home'],
  ['/bookhub?bookId=b1', '/books'],
  ['/books', '/books'],
  ['/pharmasuite/sanford', '/pharmasuite'],
  ['/content-viewer?contentId=1', '/home'],
  ['/whats-new', '/home'],
  ['/whats-new/7', '/whats-new'],
  ['/support', '/home'],
])('has the hardware back button lead from a lone %s to %s', (url, target) => {
  expect(globalBackFallback(router(), url)).toBe(target);
});

it.each([
  ['/book-content?bookId=b1', 'reader'],
  ['/zelvane', 'list'],
  ['/zelvane/topic?contentId=1', 'reader'],
  ['/books', undefined],
])('takes %s for a %s', (url, kind) => {
  expect(backRuleOf(router(), url).kind).toBe(kind);
});
