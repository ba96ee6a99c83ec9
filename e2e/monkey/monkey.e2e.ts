import { writeFileSync } from 'node:fs';
import { newcomer, owner, partner } from '../../simulator/family';
import { expect, test } from '../support/test';
import { CODE, RIGHT_CODE } from './moves';
import { Walker } from './walker';

const FIRST_SEED = Number(process.env.MONKEY_SEED ?? 1);
const WALKS = Number(process.env.MONKEY_WALKS ?? 1);
const STEPS = process.env.MONKEY_WALKS ? 250 : 60;
const LAST_STEPS = 25;

/** Who the monkey is at the start, by the seed. Every other one begins by setting a passcode. */
const PEOPLE = [partner, owner, newcomer, owner, null, owner, owner, partner];

test.use({ contextOptions: { reducedMotion: 'reduce' } });

for (const edition of ['ulo', 'crh', 'pvo'] as const) {
  const inEdition = test.extend({ edition: [edition, { scope: 'worker', option: true }] });

  for (let seed = FIRST_SEED; seed < FIRST_SEED + WALKS; seed++) {
    const asPerson = inEdition.extend({ person: PEOPLE[seed % PEOPLE.length], isFirstRun: true });

    asPerson(`a monkey breaks nothing in ${edition} with seed ${seed}`, async ({ page, controls, secrets }, info) => {
      info.setTimeout(STEPS * 5000);
      await controls.addNeighbours({ withShares: true });
      await controls.addSamples({});
      await controls.addBox({ name: 'Cabin', photos: 4 });
      await controls.fillPhoneLibrary({ photos: 6 });
      await (edition === 'ulo' ? controls.unpackBox({}) : controls.addNewBox({}));
      await controls.setDrive({ isPlugged: true });
      await controls.setConsent({ accepted: true });
      secrets.add('passcode', CODE);

      const walker = new Walker(page, controls, seed);
      try {
        await walker.start();
        if (seed % 2 === 1) {
          const settings = edition === 'pvo' ? 'App settings' : 'Settings';
          await walker.follow('press "Menu"', `press "${settings}"`, 'press "Set passcode"', RIGHT_CODE, RIGHT_CODE);
        }
        await walker.walk(STEPS);
        // The page of an app on the box opens in a tab of its own, and takes the token in its address only.
        const leaks = (await secrets.findLeaks(page)).filter((leak) => !leak.startsWith('token in history'));
        expect(leaks).toEqual([]);
      } catch (cause) {
        const last = walker.steps.slice(-LAST_STEPS).join('\n');
        throw new Error(`${cause}\n\nSeed ${seed} in ${edition}, step ${walker.steps.length}, after\n${last}`, {
          cause,
        });
      } finally {
        writeFileSync(info.outputPath('steps.txt'), walker.steps.join('\n'));
      }
      if (process.env.MONKEY_WALKS) console.log(`Seed ${seed} reached ${[...walker.scenes].sort().join(' ')}`);
    });
  }
}
