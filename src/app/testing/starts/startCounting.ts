// For tests: the app of somebody who has answered the question about product improvement, and what analytics learn.
import { type Setting, startApp } from '../startApp';

interface Counted {
  readonly name: string;
  readonly attributes: Readonly<Record<string, unknown>>;
  readonly customerId?: string;
  readonly dimensions: Readonly<Record<number, string>>;
}

/** Long enough for the last step of a launch, on iOS too. */
export const LAUNCH = 15_000;

/** These come with the app's own checks on the box, whatever the person does. */
const OF_CHECKS = ['Local Ping', 'Online State', 'Offline State'];

/** A production build, whose launch is over. */
export async function startCounting({ before, ...setting }: Setting = {}, accepted = true) {
  const app = await startApp({
    photos: 6,
    build: { PROJECT_ENV: 'prod' },
    ...setting,
    async before(world) {
      await world.box.controls.setConsent({ person: setting.person?.id, accepted });
      await before?.(world);
    },
  });
  await app.advance(LAUNCH);

  async function events(): Promise<Counted[]> {
    const received = await app.controls.readReceived({ receiver: 'analytics' });
    return received.map(({ text }) => JSON.parse(text));
  }

  /** The name and the attributes of every event that a step leads to within the given time. */
  async function countedBy(step: () => unknown, ms = 0) {
    const earlier = (await events()).length;
    await step();
    await app.advance(ms);
    const own = (await events()).slice(earlier).filter(({ name }) => !OF_CHECKS.includes(name));
    return own.map(({ name, attributes }) => [name, attributes] as const);
  }

  return { app, events, countedBy };
}
