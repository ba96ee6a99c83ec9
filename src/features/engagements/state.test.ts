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

const printer = { msgid: ENGAGEMENTS.INSTALL_SPROCKET_APP };
const elsewhere = { msgid: ENGAGEMENTS.HOLIDAY_THEME };

test.each([
  [[creators.onMountEngagement(elsewhere)], null],
  [[creators.onMountEngagement(printer), creators.onEngagementClosed(elsewhere)], printer.msgid],
  [[creators.onMountEngagement(printer), creators.onEngagementOpened(printer)], null],
])('only a tip over the viewer is noted there, until its own answer comes (%#)', (actions, dialogMounted) => {
  expect(after(...actions).siv).toMatchObject({ dialogMounted, addDescription: false });
});

test('any answer holds further tips back for five minutes', () => {
  const { triggerRules } = after(creators.onMountEngagement(elsewhere), action(ENGAGEMENTS.OPENED));
  expect(triggerRules).toMatchObject({ timeSpent: 1000, coolDownTime: 302_000 });
});

test('the first two launches are remembered', () => {
  const launches = [11, 22, 33].map((time) => action(SETTINGS.APP_LAUNCHED, time));
  const { appFirstLaunchTime, appSecondLaunchTime } = after(...launches).triggerRules;
  expect([appFirstLaunchTime, appSecondLaunchTime]).toEqual([11, 22]);
});
