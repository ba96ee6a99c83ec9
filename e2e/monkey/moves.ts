// All that the monkey can do: with its hands, and to the world around the app.
import type { Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { partner, stranger } from '../../simulator/family';
import { callStates } from '../../simulator/phones/record';
import { leaveAndReturn } from '../support/passcode';
import type { Option } from './choice';
import type { Sight, Target } from './probe';

export interface Hands {
  readonly page: Page;
  readonly controls: Controls;
  /** One of these, by the seed. */
  oneOf<Choice>(choices: readonly Choice[]): Choice;
  /** Moves the page's clock on, and lets all happen that is due. */
  pass(ms: number): Promise<void>;
}

export interface Move extends Option {
  make(hands: Hands): Promise<unknown>;
}

export const CODE = '0417';
const WRONG_CODE = '9352';
const LONG_PRESS = 700;

const WORDS = [
  'Summer',
  'a',
  'ada@example.com',
  '',
  '   ',
  '../x/%',
  '<b>&amp;"\'',
  '名前 🙂',
  '(.*[',
  'long '.repeat(60),
];
const KEYS = [
  'Escape',
  'Enter',
  'Space',
  'Tab',
  'Shift+Tab',
  'ArrowLeft',
  'ArrowRight',
  'ArrowDown',
  'End',
  'Backspace',
];
const LINKS = ['account', 'backup', 'about', 'device', 'users', 'pip', 'settings', 'activity', 'fileExplorer', 'apps'];

const RETREAT = /^(back|cancel|close|sign out)/i;

const move = (name: string, weight: number, make: Move['make']): Move => ({ name, weight, make });

/** A browser would leave the page if no tap had filled its history, where a phone has a button that always works. */
export const back = move('back', 9, ({ page }) =>
  page.evaluate(() => {
    dispatchEvent(new Event('keyup'));
    history.back();
    return new Promise((resolve) => addEventListener('popstate', () => resolve(0), { once: true }));
  }),
);

export const wait = move('wait', 2, async ({ pass }) => {
  for (let turn = 0; turn < 4; turn++) await pass(8000);
});

/** In short steps: a longer one passes for a sleep of the phone, which gives a silent upload another minute. */
export const linger = move('wait', 2, async ({ pass }) => {
  for (let turn = 0; turn < 32; turn++) await pass(1000);
});

/**
 * A browser has six connections to one host. Calls without an answer hold them until the page is gone, as the clock
 * stands still and no time limit ends them. So the page goes first, and only then is asked for anew.
 */
export const reload = move('reload', 1.5, async ({ page }) => {
  await page.goto('about:blank');
  await page.goBack();
});

const MINUTE = 60_000;
export const GRACE = 15 * MINUTE;

const leaveFor = (name: string, weight: number, ms: number) =>
  move(name, weight, ({ page }) => leaveAndReturn(page, ms));

export const leaveBriefly = leaveFor('leave and return', 1.5, MINUTE);
export const leaveForLong = leaveFor('leave for 20 minutes', 1, 20 * MINUTE);
export const leaveForHours = leaveFor('leave for 10 hours', 0.5, 600 * MINUTE);

export const mend = move('bring network and box back', 5, async ({ controls }) => {
  await controls.setNetwork({ type: 'wifi' });
  await controls.plug({});
  await controls.clearFaults({});
});

async function swipe({ page, oneOf }: Hands) {
  const [x, y, toX, toY] = oneOf([
    [330, 400, 40, 400],
    [10, 400, 330, 400],
    [200, 200, 200, 600],
  ] as const);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(toX, toY, { steps: 4 });
  await page.mouse.up();
}

/** The simulator refuses what no longer fits the world, such as the deletion of a folder that is gone. */
const attempt = (name: string, weight: number, make: Move['make']) =>
  move(name, weight, (hands) => make(hands).catch(() => {}));

/** What other people, the box and the cloud do meanwhile. */
const FROM_OUTSIDE: readonly Move[] = [
  move('plug a drive in or out', 0.5, ({ controls, oneOf }) => controls.setDrive({ isPlugged: oneOf([true, false]) })),
  move('let the tokens expire', 0.5, ({ controls }) => controls.expireTokens({})),
  move('revoke the tokens', 0.15, ({ controls }) => controls.revokeTokens({})),
  move('publish a firmware', 0.3, ({ controls }) => controls.offerFirmware({ version: '99.0.0-100' })),
  move('fill the box', 0.3, ({ controls }) => controls.setCapacity({ bytes: 0 })),
  move('weaken the signal', 0.3, ({ controls }) => controls.setHardware({ signal: 5 })),
  move('ring the phone', 0.3, ({ controls, oneOf }) => controls.setCall({ state: oneOf(callStates) })),
  attempt('somebody asks to join', 1, async ({ controls, oneOf }) => {
    await controls.askToJoin({ person: oneOf(['bo@example.com', 'cy@example.com', 'di@example.com']) });
    await controls.tapNotification({});
  }),
  attempt('somebody asks for an album', 0.7, async ({ controls, oneOf }) => {
    await controls.requestAccess({ person: stranger.email, item: oneOf(await controls.readAlbums({})).id });
    await controls.tapNotification({});
  }),
  attempt('somebody deletes an album', 0.4, async ({ controls, oneOf }) =>
    controls.deleteAlbum({ album: oneOf(await controls.readAlbums({})).id }),
  ),
  attempt('somebody deletes a folder', 0.4, ({ controls, oneOf }) =>
    controls.deleteItem({ item: oneOf(['Documents', 'Photos', 'Music', 'Samples']) }),
  ),
  attempt('the partner is removed', 0.15, ({ controls }) => controls.setMember({ person: partner.id, status: 'NONE' })),
];

/** A late answer comes when the monkey has gone on: it waits about two seconds for one. */
const FAULTS = [
  { status: 500 },
  { status: 403 },
  { status: 403, isPart: true },
  { isCut: true },
  { isSilent: true },
  { delayMs: 5000 },
];

const trouble = move('trouble the calls', 3, ({ controls, oneOf }) =>
  controls.addFault({
    match: oneOf(['/box/', '/box/', '/cloud/', '/oauth/token', '/userinfo']),
    times: oneOf([1, 3, 9]),
    ...oneOf(FAULTS),
  }),
);

/** What can happen on any scene. */
export const ANYWHERE: readonly Move[] = [
  back,
  wait,
  reload,
  mend,
  ...KEYS.map((key) => move(`key ${key}`, 1, ({ page }) => page.keyboard.press(key))),
  move('swipe', 3, swipe),
  move('lose the network', 1.5, ({ controls }) => controls.setNetwork({ type: 'none' })),
  move('go mobile', 0.7, ({ controls }) => controls.setNetwork({ type: 'cellular' })),
  move('unplug the box', 0.7, ({ controls }) => controls.unplug({})),
  leaveBriefly,
  leaveForLong,
  leaveForHours,
  ...LINKS.map((link) => move(`link ${link}`, 0.35, ({ controls }) => controls.openLink({ url: `sorelo://${link}` }))),
  ...FROM_OUTSIDE,
  ...(process.env.MONKEY_FAULTS ? [trouble] : []),
];

function movesOn({ name, isField, looks, alike, x, y }: Target): Move[] {
  const weight = (alike > 8 ? 4 / alike : 1) * (RETREAT.test(name) ? 0.15 : 1);
  if (isField) {
    const type: Move['make'] = async ({ page, oneOf }) => {
      await page.mouse.click(x, y, { clickCount: 3 });
      await page.keyboard.insertText(oneOf(WORDS));
      if (oneOf([true, false])) await page.keyboard.press('Enter');
    };
    return [move(`type into "${name}"`, 3, type)];
  }
  const hold: Move['make'] = async ({ page, pass }) => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await pass(LONG_PRESS);
    await pass(LONG_PRESS);
    await page.mouse.up();
  };
  return [
    move(`press "${name}"`, weight, ({ page }) => page.mouse.click(x, y)),
    move(`press "${name}" twice`, weight / 20, ({ page }) => page.mouse.dblclick(x, y)),
    move(`hold "${name}"`, weight / 15, hold),
  ].map((each) => ({ ...each, kind: looks }));
}

const isDigit = ({ name }: Target) => /^\d$/.test(name);

export const RIGHT_CODE = 'type the code';

/** A keypad is used for whole codes only, so that the monkey knows which one is set. */
function movesOnKeypad({ scene, targets }: Sight): Move[] {
  const type = (code: string) => async (hands: Hands) => {
    for (const digit of code) {
      const key = targets.find(({ name }) => name === digit);
      if (key) await hands.page.mouse.click(key.x, key.y);
    }
  };
  const right = move(RIGHT_CODE, 1, type(CODE));
  return scene === 'setPasscode' ? [right] : [right, move('type a wrong code', 1, type(WRONG_CODE))];
}

const scroll = (name: string, weight: number, by: number) =>
  move(name, weight, async ({ page }) => {
    await page.mouse.move(130, 422);
    await page.mouse.wheel(0, by);
  });

/** What the page on show offers. */
export function movesIn(sight: Sight): Move[] {
  const hasKeypad = sight.targets.filter(isDigit).length >= 10;
  return [
    ...sight.targets.filter((target) => !(hasKeypad && isDigit(target))).flatMap(movesOn),
    ...(hasKeypad ? movesOnKeypad(sight) : []),
    // Shared files are taken without the passcode, so their page lies above the lock on purpose.
    ...(sight.hasPasscode ? [] : [move('share a file', 0.03, ({ controls }) => controls.shareFiles({}))]),
    ...(sight.canScroll ? [scroll('scroll down', 2, 600), scroll('scroll up', 0.3, -900)] : []),
  ];
}
