import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/**
 * The colours of the editions' palettes that fall short of the contrast asked for, as `text on ground`. They are the
 * editions' own and stay. Any other pair is a fault.
 */
const KNOWN_LOW_CONTRAST = [
  '#ffffff on #0087bd', // crh: a filled button
  '#00a0df on #ffffff', // crh: the accent as text
  '#886946 on #111111', // ulo: the accent as text in the dark
  '#009688 on #fafafa', // the button of the fingerprint's card
  '#ffffff on #e77600', // pvo: a filled button
  '#e77600 on #ffffff', // pvo: the accent as text
  '#ff5555 on #2d2d2d', // the entry of a menu that deletes, in the dark
];

/** Under an empty or unseen layer axe passes over the contrast of a text without a word. */
const NO_VEILS = 'div:not([role]):empty, [style*="opacity: 0;"] { display: none !important }';

const CONTRAST = 'color-contrast';

interface Ground {
  /** All text stands on a picture, where axe cannot tell its contrast. */
  readonly isOnPicture?: boolean;
}

/** What axe finds in the scene in front, one line for each fault. */
export async function accessibilityFaults(page: Page, { isOnPicture }: Ground = {}): Promise<string[]> {
  const style = await page.addStyleTag({ content: NO_VEILS });
  // An app has no landmarks. In any other mode axe opens a page of its own for each look, which takes seconds.
  const { violations, passes } = await new AxeBuilder({ page }).setLegacyMode().disableRules('region').analyze();
  await style.evaluate((element: HTMLElement) => element.remove());

  const isJudged = [...violations, ...passes].some(({ id }) => id === CONTRAST);
  if (!isJudged && !isOnPicture) return ['the contrast of no text could be judged'];
  return violations.flatMap(({ id, nodes }) =>
    nodes.flatMap(({ html, any: [check] }) => {
      if (id !== CONTRAST) return `${id}: ${html}`;
      const pair = `${check?.data.fgColor} on ${check?.data.bgColor}`;
      return KNOWN_LOW_CONTRAST.includes(pair) ? [] : `${id}, ${pair}: ${html}`;
    }),
  );
}

/** Looks again while there are faults, as a scene that is fading in has other colours than it comes to rest with. */
const expectAccessible = (page: Page, ground?: Ground) =>
  expect.poll(() => accessibilityFaults(page, ground)).toEqual([]);

const SMALL_PHONE = { width: 360, height: 740 };

/**
 * Has axe look at a scene that stands still. With `PICTURES=folder` it does so in light and in dark, on a small phone
 * or with `TABLET=1` on a tablet, and leaves a picture of each there.
 */
export async function expectPresentable(page: Page, scene: string, ground?: Ground) {
  const folder = process.env.PICTURES;
  if (!folder) return expectAccessible(page, ground);

  const device = process.env.TABLET ? 'tablet' : 'phone';
  const sizeBefore = page.viewportSize();
  const wasDark = await page.evaluate(() => matchMedia('(prefers-color-scheme: dark)').matches);
  if (device === 'phone') await page.setViewportSize(SMALL_PHONE);
  for (const colorScheme of ['light', 'dark'] as const) {
    await page.emulateMedia({ colorScheme });
    // No time limit may cut a look short: the picture would be taken while axe has layers hidden.
    let faults = await accessibilityFaults(page, ground);
    for (let again = 0; again < 2 && faults.length > 0; again++) faults = await accessibilityFaults(page, ground);
    expect.soft(faults, `${scene}, ${colorScheme}`).toEqual([]);
    await page.screenshot({ path: `${folder}/${scene}.${device}-${colorScheme}.png` });
  }
  if (sizeBefore) await page.setViewportSize(sizeBefore);
  await page.emulateMedia({ colorScheme: wasDark ? 'dark' : 'light' });
}
