import { createHash } from 'node:crypto';
import { button, openApp, reopenApp, skipUntil, skipWhile } from '../support/app';
import { leaveUploads } from '../support/leftUploads';
import { expect, test } from '../support/test';

test('two tabs take up the same uploads, and each file arrives once and whole', async ({ page, context, controls }) => {
  const uploads = Array.from({ length: 12 }, (_, at) => ({ name: `Scan ${at}.pdf`, size: 300_000 + at }));
  const hashOf = (name: string, size: number) =>
    createHash('sha256')
      .update(Buffer.concat([Buffer.from(name)], size))
      .digest('hex');
  const onBox = async () => (await controls.readFolder()).filter(({ name }) => name.startsWith('Scan'));
  const bar = button(page, /^Importing/);

  await openApp(page);
  await leaveUploads(page, uploads);
  await controls.spoilUploads({ how: 'stall' });
  await reopenApp(page, bar);
  await expect.poll(onBox).toHaveLength(1);

  // The first tab holds the lock until its send has stood still for a minute.
  const other = await context.newPage();
  await other.goto('/');
  await skipUntil(button(other, /^Importing 12/));
  expect(await onBox()).toHaveLength(1);
  await controls.spoilUploads({ how: 'corrupt' });
  // In small steps: one long jump would pass for a sleep of the phone, during which a send goes on.
  const isUnderWay = async () => (await bar.isVisible()) || button(other, /^Importing/).isVisible();
  await skipWhile(page, isUnderWay, 75_000);

  expect(await onBox()).toMatchObject(uploads.map(({ name, size }) => ({ name, size, hash: hashOf(name, size) })));
});
