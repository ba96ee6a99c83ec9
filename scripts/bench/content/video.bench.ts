/*
 * Times the way from pressing play to the first frame of a video, once for the stored file and
 * once for the transcoded one. Both go through measure, which plays the same item five times and
 * reports the middle. A play that isn't counted comes first.
 */
import { button, openPhotos } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';

const PLAYS = 5;
/** Two presses within this time would count as a double tap. */
const PAUSE = 400;

bench('video', async ({ page, controls, report }) => {
  const { id: item, name } = await controls.addItem({ kind: 'video' });
  await page.reload();
  await openPhotos(page);
  await button(page, name).click();
  await button(page, /^Later$/i).click();

  async function timeOfFirstFrame() {
    await page.waitForFunction((until) => Date.now() > until, Date.now() + PAUSE);
    const time = await button(page, 'Play video').evaluate(
      (play: HTMLElement) =>
        new Promise<number>((resolve) => {
          const pressedAt = performance.now();
          // The loadstart event doesn't bubble, so the document can hear it only while capturing.
          // Listening starts before the click, so the event can't slip by, whichever element it
          // comes from.
          const watch = ({ target }: Event) =>
            (target as HTMLVideoElement).requestVideoFrameCallback(() => resolve(performance.now() - pressedAt));
          document.addEventListener('loadstart', watch, { capture: true, once: true });
          play.click();
        }),
    );
    // Leaves the video, so that the next call finds the play button again.
    await page.keyboard.press('Escape');
    return time;
  }

  async function measure(kind: string) {
    const times: number[] = [];
    for (let i = 0; i < PLAYS; i++) times.push(await timeOfFirstFrame());
    report(`From the press to a video’s first frame, ${kind}`, middle(times), 'ms', under(1000));
  }

  // The simulator encodes a video when it is first asked for, which no box has to.
  await timeOfFirstFrame();
  await measure('stored');
  // Nothing here takes this back, so the stored video has to be measured before it.
  await controls.setProbe({ item, optimizedAvailable: true });
  await measure('transcoded');
});
