import { screen } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import { action } from '@/store/actions/action';
import { appVersion } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { reduce } from '../testing/reduce';
import { startApp } from '../testing/startApp';
import { dueOverlays } from './due';

const { eol, remoteMessage, ui, whatsNew } = actions;
const say = ui.onUnsupportedVideoOrAudio;
const shown = (text: string) => screen.queryAllByText(text).length > 0;

describe('what is due', () => {
  const blank = reduce(undefined, action('NOTHING'));
  const state: RootState = {
    ...blank,
    whatsNew: { ...blank.whatsNew, showWhatsNewPopUp: true },
    autoBackupTips: { ...blank.autoBackupTips, autoBackupTipsVisibility: true },
    firmwareUpgrade: { ...blank.firmwareUpgrade, showFwUpdateHelper: true },
    dd: { ...blank.dd, pCard: true },
  };

  it.each([
    ['mediaView', ['autoBackupTips', 'whatsNew', 'firmwareUpdateHelper', 'duplicates']],
    ['fileSlider', ['whatsNew', 'firmwareUpdateHelper', 'duplicates']],
    ['ftue', ['autoBackupTips', 'firmwareUpdateHelper', 'duplicates']],
    ['passcodeVerify', []],
    ['dd', ['autoBackupTips', 'whatsNew', 'firmwareUpdateHelper']],
  ] as const)('over %s', (scene, due) => {
    expect(dueOverlays(state, scene)).toEqual(due);
  });
});

describe('the host', () => {
  it('gives the toast after a tapped one its full time, over whatever else it shows', async () => {
    const app = await startApp({ screens: true });
    await app.dispatch(eol.onSetEolConfig({ eolPopUp: { title: 'Retiring' } }));
    for (const told of [say('First'), say('Second'), eol.onShowEolPopUp()]) await app.dispatch(told);
    await app.advance(2500);
    await app.press(/^First/);
    await app.advance(2900);
    expect(['First', 'Second', 'Retiring'].filter(shown)).toEqual(['Second', 'Retiring']);
    await app.advance(300);
    expect(['Second', 'Retiring'].filter(shown)).toEqual(['Retiring']);
  });

  it('covers a switch of box on pvo', async () => {
    const app = await startApp({ screens: true, edition: 'pvo' });
    await app.dispatch(ui.onDeviceSwitched(1));
    expect(shown(t('connecting'))).toBe(true);
  });
});

describe("the maker's notices", () => {
  async function startAtPhotos() {
    const app = await startApp({ screens: true });
    await app.press('Photos', 'tab');
    return app;
  }

  it('the end of life opens from its card, and cannot be left once support has ended', async () => {
    const app = await startAtPhotos();
    const eolPopUp = { title: 'Goodbye', list: { listItems: [[{ text: 'Save' }], [{ text: 'Copy' }]] } };
    const config = { showEndOfLife: true, eolCard: { title: 'Retiring' }, eolPopUp };
    await app.dispatch(eol.onSetEolConfig(config));
    await app.press('Retiring');
    expect(screen.getByRole('dialog', { name: 'Goodbye' }).textContent).toContain('1.Save2.Copy');
    expect(screen.queryByTestId('button-close')).not.toBeNull();
    await app.dispatch(eol.onSetEolConfig({ ...config, isEndOfSupport: true }));
    expect(screen.queryByTestId('button-close')).toBeNull();
  });

  it('a message shows for its own version, until it is dismissed', async () => {
    const app = await startAtPhotos();
    const remoteMessageCard = { id: 7, title: 'News', dismissible: true };
    const config = { appVersion, showRemoteMessageCard: true, remoteMessageCard };
    await app.dispatch(remoteMessage.onSetRemoteMessageConfig({ ...config, appVersion: '0.0.1' }));
    expect(shown('News')).toBe(false);
    await app.dispatch(remoteMessage.onSetRemoteMessageConfig(config));
    expect([shown('News'), screen.queryByRole('button', { name: 'News' })]).toEqual([true, null]);
    await app.press(t('cancel'));
    expect(shown('News')).toBe(false);
  });

  it('release notes count as read by their cross, not by the back button', async () => {
    const app = await startApp({ screens: true });
    const features = [{ featureName: 'Albums', featureBody: [{ type: 0, text: 'Faster now' }] }] as const;
    await app.dispatch(whatsNew.onSetWhatsNewBody({ whatsNew: { features } }));
    await app.dispatch(whatsNew.onShowWhatsNew());
    expect(shown('Faster now')).toBe(true);
    await app.dispatch(ui.onBackButtonPressed());
    expect(shown('Faster now')).toBe(false);
    expect(app.state.forceUpdate.availableAppVersionWhatsNew).not.toBe(appVersion);

    await app.dispatch(whatsNew.onSetWhatsNewBody({ whatsNew: { features } }));
    await app.dispatch(whatsNew.onShowWhatsNew());
    await app.press(t('back'));
    expect(app.state.forceUpdate.availableAppVersionWhatsNew).toBe(appVersion);
  });
});
