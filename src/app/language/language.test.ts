/*
 * Follows the app's language from a code to what is shown, stored and put into the Redux state.
 * The mapping of codes is called directly, the saga runs in a small store built by openApp, and
 * the restoring at the start runs in freshly loaded modules. The tests share the stored choice and
 * the shown language, so both are reset before each one.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { getCurrentLanguage, showLanguage } from '@/i18n/currentLanguage';
import { startLocalisation } from '@/i18n/localisation';
import { device } from '@/platform/device';
import { clearLanguageState, getLanguageState, saveLanguageState } from '@/storage/appLanguage';
import { settingsActions } from '@/store/actions/app/settings';
import { createStore } from '@/store/createStore';
import { ERROR } from '@/store/types/app/diagnostics';
import { language, languageIso } from './state';
import { languageTag, licenceLanguage, watchSetAppLanguage } from './workflows';

beforeAll(startLocalisation);

beforeEach(async () => {
  await clearLanguageState();
  await showLanguage('en');
});

// "zh-CN" has five characters and goes to the cloud as it is, while "zh" is shorter and gets zh-TW
// instead of a doubled zh-ZH. "xx" has no legal texts, so these fall back to English though the
// tag stays xx-XX.
test.each([
  ['de', 'de', 'de-DE'],
  ['de-CH', 'de', 'de-CH'],
  ['zh', 'zh', 'zh-TW'],
  ['zh-CN', 'zh-CN', 'zh-CN'],
  ['xx', 'en', 'xx-XX'],
])('with the app in "%s" the legal texts are in "%s", and the cloud is told "%s"', (code, legal, tag) => {
  expect([licenceLanguage(code), languageTag(code)]).toEqual([legal, tag]);
});

function openApp() {
  const caught: unknown[] = [];
  // Sits in the popup slot just to see the actions go by: it keeps the payload of caught errors
  // and returns its state unchanged.
  const errors = (state = null, action: { type: string; payload?: unknown }) => {
    if (action.type === ERROR.CAUGHT) caught.push(action.payload);
    return state;
  };
  const store = createStore(
    { language, languageIso, popup: errors as never },
    { read: async () => ({}), write: async () => {} },
  );
  store.runSaga(watchSetAppLanguage);
  return { store, caught };
}

test('a chosen language is shown and kept, until the app follows the phone again', async () => {
  const { store } = openApp();
  store.dispatch(settingsActions.onSetAppLang('de'));
  await expect.poll(() => store.getState()).toMatchObject({ language: 'de', languageIso: 'de-DE' });
  expect(getCurrentLanguage()).toBe('de');
  expect(await getLanguageState()).toBe('de');

  vi.spyOn(device, 'locale', 'get').mockReturnValue('en_GB');
  await clearLanguageState();
  expect(getCurrentLanguage()).toBe('en');
  expect(await getLanguageState()).toBeNull();
});

test('a language that the app does not speak is reported, and changes nothing', async () => {
  const { store, caught } = openApp();
  store.dispatch(settingsActions.onSetAppLang('xx'));
  await expect.poll(() => caught).toEqual([new Error('Failed to change app language: xx')]);
  // The saga throws before onShown, so no onLanguageSet reaches the reducers.
  expect(store.getState().language).toBe('');
  expect(getCurrentLanguage()).toBe('en');
});

test.each([
  ['de', 'de'],
  ['xx', 'en-US'],
])('the app starts with "%s" stored in "%s"', async (stored, shown) => {
  await saveLanguageState(stored);
  // restoreLanguage keeps its promise in a module variable; without fresh modules the second row
  // would get the result of the first.
  vi.resetModules();
  const [anew, i18n, app] = await Promise.all([
    import('@/i18n/localisation'),
    import('@/i18n/currentLanguage'),
    import('./restoreLanguage'),
  ]);
  anew.startLocalisation();
  await app.restoreLanguage();
  expect(i18n.getCurrentLanguage()).toBe(shown);
});
