import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { FileRecord } from '@/store/state/content/records';
import type { Reply } from '../../simulator/http/reply';
import type { InProcess } from '../../simulator/inProcess';
import { startScreens } from './testing/startScreens';

const LARGE = ['capacity', 'size', 'used'];

/** The same, as a box with other software may write it: large numbers as texts, and null for what a file does not have. */
const inOtherForm = (name: string, value: unknown) => {
  if (name === 'name' || name === 'extension') return null;
  return LARGE.includes(name) ? `${value}` : value;
};

function speakOtherwise({ faults }: InProcess) {
  const { around } = faults;
  faults.around = async (call, handler) => {
    const reply = (await around(call, handler)) as Reply;
    const isJson = /\/sdk\//.test(call.path) && /json/.test(`${reply.headers?.['content-type']}`);
    return isJson ? { ...reply, body: JSON.stringify(JSON.parse(`${reply.body}`), inOtherForm) } : reply;
  };
}

test('files without a name or an ending are listed and opened, and a storage told in texts is shown', async () => {
  const { app } = await startScreens({ before: ({ box }) => speakOtherwise(box) });
  const files = screen.getAllByRole('button', { name: /^Open/ });
  expect(files.length).toBeGreaterThan(3);
  const text = [...app.state.files.values()].find(({ mimeType }) => mimeType === 'text/plain');
  await app.dispatch(app.actions.detailView.onOpenDocumentView({ selectedFile: text as FileRecord }));
  await app.advance(1000);
  screen.getByTestId('open-in');
  await app.pressBack();
  for (const name of ['Menu', /^(App s|S)ettings$/, /^Open the settings for/]) await app.press(name);
  screen.getByText(/GB of 271 GB/);
});
