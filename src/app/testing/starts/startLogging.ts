// For tests: a production build, and what the outside services have received from it.
import { createHash } from 'node:crypto';
import { SALT } from '@/config/constants';
import type { SumoMessage } from '@/net/logs/collector';
import { type Setting, startApp } from '../startApp';

export const digestOf = (text: unknown) => createHash('md5').update(`${text}${SALT}`).digest('hex');

/** The owner, who gave this answer, has signed in. The records of the start are over, and forgotten. */
export async function startLogging(accepted: boolean | undefined, { before, ...setting }: Setting = {}) {
  const app = await startApp({
    build: { PROJECT_ENV: 'prod' },
    ...setting,
    async before(world) {
      await world.box.controls.setConsent({ accepted });
      await before?.(world);
    },
  });
  await app.advance(20_000);
  const logs = {
    ...(await import('@/net/logs/records')),
    ...(await import('@/net/logs/queue')),
    ...(await import('@/net/logs/startSumo')),
  };
  logs.clearCurrentBatch();
  app.phone.storage.delete('logs');
  app.phone.storage.delete('emailLogs');
  await app.controls.clearReceived();

  const texts = async (receiver: 'logs' | 'analytics') =>
    (await app.controls.readReceived({ receiver })).map(({ text }) => text);
  const recordsOf = (text: string): SumoMessage[] => (text ? text.split('\n').map((line) => JSON.parse(line)) : []);
  let count = 0;

  return {
    app,
    logs,
    texts,
    /** The records of each POST to the collector. */
    posts: async () => (await texts('logs')).map(recordsOf),
    events: async () => (await texts('analytics')).map((text) => JSON.parse(text)),
    /** Queues so many records at once. They are numbered from 0, in `message`. */
    queue: (records: number) =>
      app.settle(() => {
        for (let i = 0; i < records; i++) logs.persistLogs({ message: count++ });
      }),
  };
}
