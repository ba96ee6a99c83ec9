import type { Page } from '@playwright/test';
import { bench } from '../support/bench';
import { under } from '../support/figures';

const EARLY = 1_000;
const LATE = 10_000;
/** By name or test id: what leads around in the app and changes nothing on the box. */
const WAYS =
  /^(Home|Photos|Albums|Menu|Settings|About|Help|Back|Close|Cancel|Later|Change the layout|Go to a date|link-to-open-.*|.*\.(jpe?g|heic|mp4|mov)|.* 20\d\d.*)$/i;

bench('random steps', async ({ page, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  bench.setTimeout(1_800_000);
  await page.addInitScript(forgetDoubleTaps);
  await page.reload();
  await page.getByRole('tab', { name: 'Photos' }).click();

  await page.evaluate(wander, { steps: EARLY, seed: 1, ways: WAYS.source });
  const early = await heapOf(page);
  await page.evaluate(wander, { steps: LATE - EARLY, seed: 2, ways: WAYS.source });
  const late = await heapOf(page);
  report(`Script memory after ${EARLY.toLocaleString('en')} random steps`, early, 'MB');
  // The caches of pictures are not yet full after the first steps, and another page is in front.
  report(`More after ${LATE.toLocaleString('en')}`, late - early, 'MB', under(5));
});

async function heapOf(page: Page) {
  await page.requestGC();
  const session = await page.context().newCDPSession(page);
  return (await session.send('Runtime.getHeapUsage')).usedSize / 1e6;
}

/** Runs in the page before the app does. By its clock, two seconds lie between two steps. */
function forgetDoubleTaps() {
  const now = performance.now.bind(performance);
  let steps = 0;
  performance.now = () => now() + 2000 * steps;
  addEventListener('pointerup', () => steps++, true);
}

/** Runs in the page: presses what comes to hand, scrolls, and goes back. */
async function wander({ steps, seed, ways }: { readonly steps: number; readonly seed: number; readonly ways: string }) {
  const isWay = new RegExp(ways, 'i');
  let drawn = seed;
  const oneOf = <Choice>(choices: readonly Choice[]) => {
    drawn = (drawn * 48_271) % 2_147_483_647;
    return choices[drawn % choices.length];
  };
  const isReached = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  const find = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].filter(isReached);
  const press = () => {
    const isOpen = ({ ariaLabel, dataset: { testid = '' } }: HTMLElement) => isWay.test(ariaLabel || testid);
    const way = oneOf(find('button, [role="tab"]').filter(isOpen));
    if (way) way.click();
    else history.back();
  };
  const scroll = () => {
    const list = oneOf(find('[tabindex="0"]').filter(({ scrollHeight, clientHeight }) => scrollHeight > clientHeight));
    if (list) list.scrollTop = Number(oneOf([0, 1000, 3000, 9000]));
  };

  for (let step = 0; step < steps; step++) {
    dispatchEvent(new Event('pointerup')); // at which the app fills up the page's history, so that going back never leaves it
    oneOf([press, press, scroll, () => history.back()])?.();
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  }
}
