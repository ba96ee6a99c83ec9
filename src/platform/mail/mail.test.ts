import { expect, test, vi } from 'vitest';
import { openMail } from '.';

vi.mock('../files', () => ({ files: { read: async (path: string) => `the text of ${path}` } }));

test('a browser downloads the file, and opens a mail to attach it to', async () => {
  const createObjectURL = vi.fn((_: Blob) => 'blob:logs');
  vi.stubGlobal('URL', Object.assign(class extends URL {}, { createObjectURL }));
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});
  const nobody = { recipients: [], ccRecipients: [''], bccRecipients: [''] };
  await openMail({ ...nobody, subject: 'Logs & more', body: 'Hello', attachment: '/documents/logs.txt' }, () => {});

  expect(await createObjectURL.mock.calls[0]?.[0].text()).toBe('the text of /documents/logs.txt');
  expect(click.mock.contexts).toMatchObject([
    { href: 'blob:logs', download: 'logs.txt' },
    { href: 'mailto:?subject=Logs%20%26%20more&body=Hello' },
  ]);
});
