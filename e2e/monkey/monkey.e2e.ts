// Random walks through each edition: a short one in every run, and long ones with MONKEY_WALKS.
import { writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { newcomer, owner, partner } from '../../simulator/family';
import type { Edition } from '../../src/config/build';
import { expect, test } from '../support/test';
import { CODE, RIGHT_CODE } from './moves';
import { Walker } from './walker';

const FIRST_SEED = Number(process.env.MONKEY_SEED ?? 1);
const WALKS = Number(process.env.MONKEY_WALKS ?? 1);
const STEPS = process.env.MONKEY_WALKS ? 250 : 60;
const LAST_STEPS = 25;

/** Who the monkey is at the start, by the seed. Every other one begins by setting a passcode. */
const PEOPLE = [partner, owner, newcomer, owner, null, owner, owner, partner];

async function furnish(controls: Controls, edition: Edition) {
  await controls.addNeighbours({ withShares: true });
  await controls.addSamples({});
  await controls.addBox({ name: 'Cabin', photos: 4 });
  await controls.fillPhoneLibrary({ photos: 6 });
  await (edition === 'ulo' ? controls.unpackBox({}) : controls.addNewBox({}));
  await controls.setDrive({ isPlugged: true });
  await controls.setConsent({ accepted: true });
}

/** The app takes a browser for an Android phone, which its code tells in this one place. */
const BROWSER = "os:'web',systemVersion:''";
const IPHONE = "os:'ios',systemVersion:'18.1'";

async function startAsIPhone(page: Page, start: () => Promise<void>) {
  let isIPhone = false;
  await page.route('**/static/js/web/index-*.js', async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    isIPhone ||= code.includes(BROWSER);
    await route.fulfill({ response, body: code.replace(BROWSER, IPHONE) });
  });
  await start();
  expect(isIPhone).toBe(true);
}

test.use({ env: 'prod', contextOptions: { reducedMotion: 'reduce' } });

for (const edition of ['ulo', 'crh', 'pvo'] as const) {
  const inEdition = test.extend({ edition: [edition, { scope: 'worker' }] });

  for (let seed = FIRST_SEED; seed < FIRST_SEED + WALKS; seed++) {
    const asPerson = inEdition.extend({ person: PEOPLE[seed % PEOPLE.length], isFirstRun: true });

    asPerson(`a monkey breaks nothing in ${edition} with seed ${seed}`, async ({ page, controls, secrets }, info) => {
      info.setTimeout(STEPS * 5000);
      await furnish(controls, edition);
      secrets.add('passcode', CODE);

      const walker = new Walker(page, controls, seed);
      try {
        if (process.env.MONKEY_OS === 'ios') await startAsIPhone(page, () => walker.start());
        else await walker.start();
        if (seed % 2 === 1) {
          const settings = edition === 'pvo' ? 'App settings' : 'Settings';
          await walker.follow('press "Menu"', `press "${settings}"`, 'press "Set passcode"', RIGHT_CODE, RIGHT_CODE);
        }
        await walker.walk(STEPS);
        expect(await secrets.findLeaks(page)).toEqual([]);
      } catch (cause) {
        const last = walker.steps.slice(-LAST_STEPS).join('\n');
        const where = `Seed ${seed} in ${edition}, step ${walker.steps.length}`;
        throw new Error(`${cause}\n\n${where}, after\n${last}`, { cause });
      } finally {
        writeFileSync(info.outputPath('steps.txt'), walker.steps.join('\n'));
      }
      if (process.env.MONKEY_WALKS) console.log(`Seed ${seed} reached ${[...walker.scenes].sort().join(' ')}`);
    });
  }
}
