import { afterEach, expect, test, vi } from 'vitest';
import { type ActionRecord, action } from '@/store/actions/action';
import { engagements as creators } from '@/store/actions/app/engagements';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { SETTINGS } from '@/store/types/app/settings';
import { engagements } from './state';

afterEach(() => vi.useRealTimers());

/** The first action comes at 1,000 ms, the second at 2,000, and so on. */
const after = (...actions: ActionRecord[]) =>
  actions.reduce(
    (state, each, at) => {
      vi.setSystemTime(1000 * (at + 1));
      return engagements(state, each);
    },
    engagements(undefined, { type: 'start' } as ActionRecord),
  );

const elsewhere = { msgid: ENGAGEMENTS.HOLIDAY_THEME };

test.each([
  [ENGAGEMENTS.INSTALL_SPROCKET_APP, false],
  [ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION, true],
] as const)('an answer to %s ends the tip about descriptions: %s', (msgid, addDescription) => {
  expect(after(creators.onEngagementClosed({ msgid })).siv.addDescription).toBe(addDescription);
});

test('any answer holds further tips back for five minutes', () => {
  const { triggerRules } = after(creators.onMountEngagement(elsewhere), action(ENGAGEMENTS.OPENED));
  expect(triggerRules).toMatchObject({ timeSpent: 1000, coolDownTime: 302_000 });
});

test.each([
  [
    [11, 22, 33],
    [11, 22],
  ],
  [
    [undefined, undefined, undefined],
    [1000, 2000],
  ],
])('of launches that are told with the times %j the first two are remembered as %j', (times, remembered) => {
  const launches = times.map((time) => action(SETTINGS.APP_LAUNCHED, time));
  const { appFirstLaunchTime, appSecondLaunchTime } = after(...launches).triggerRules;
  expect([appFirstLaunchTime, appSecondLaunchTime]).toEqual(remembered);
});

test('the store tells which prompt lies over the viewer, and whether one lies over the help page', () => {
  const guide = { msgid: ENGAGEMENTS.PRINT_WITH_SPROCKET_GUIDE };
  const shown = [creators.onMountEngagement(guide), creators.onMountEngagement(elsewhere)];
  expect(after(...shown).siv.dialogMounted).toBe(guide.msgid);
  expect(after(...shown, creators.onEngagementClosed(guide)).siv.dialogMounted).toBeNull();
  expect(after(creators.onHelpPageEngagementOpened(true)).help).toEqual({ status: true });
});
