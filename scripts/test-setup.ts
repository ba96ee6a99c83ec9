import 'fake-indexeddb/auto';
import { cleanup } from '@testing-library/react';
import dayjs from 'dayjs';
import { IDBFactory } from 'fake-indexeddb';
import { afterAll, afterEach, vi } from 'vitest';
import { buildRecord } from './shared/buildRecord.mjs';

globalThis.__BUILD__ = buildRecord('crh');

// Node.js 25 and later have a `localStorage` of their own, which keeps nothing and would stay in place of the browser's.
declare const jsdom: { readonly window: Window };
Object.defineProperty(globalThis, 'localStorage', { value: jsdom.window.localStorage, configurable: true });

afterEach(cleanup);

// jsdom loads no pictures: every picture counts as loaded.
Object.defineProperty(HTMLImageElement.prototype, 'src', {
  set(this: HTMLImageElement) {
    setTimeout(() => this.onload?.(new Event('load')), 0);
  },
});

// jsdom takes a tenth of all tests to work out the border that each view is reset to, and no test asks for it.
const { insertRule } = CSSStyleSheet.prototype;
CSSStyleSheet.prototype.insertRule = function (rule, at) {
  return insertRule.call(this, rule.replace('border:0 solid black;', ''), at);
};

// The next file of tests goes on in this process, and finds all as new.
afterAll(() => {
  CSSStyleSheet.prototype.insertRule = insertRule;
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.resetModules();
  dayjs.locale('en'); // a package is not loaded anew, and would go on in the language of the last test
  // What is loaded anew listens to fingers and the mouse only without this mark.
  Reflect.deleteProperty(window, '__reactResponderSystemActive');
  localStorage.clear();
  sessionStorage.clear();
  globalThis.indexedDB = new IDBFactory();
  document.head.replaceChildren();
  document.body.replaceChildren();
  history.replaceState(null, '', '/');
});
