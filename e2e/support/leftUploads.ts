import type { Page } from '@playwright/test';
import { owner } from '../../simulator/family';
import type { Job } from '../../src/platform/transfers/jobs';

interface LeftUpload {
  readonly name: string;
  /** The file begins with its name, and is filled up with zeros. */
  readonly size: number;
}

/** Leaves files and their jobs in a page's stores, as a run of the app does that ends before it has sent them. */
export async function leaveUploads(page: Page, uploads: readonly LeftUpload[], folderId = 'root') {
  const jobs = uploads.map(
    ({ name }, place): Job => ({
      file: { fileId: name, fileUri: `/${name}`, folderId },
      deviceId: 'crh-box-0001',
      state: 'open',
      order: [Date.now(), place],
    }),
  );
  const prefix = `transfers:${encodeURIComponent(owner.id)}:job:`;
  await page.evaluate(store, { uploads, jobs, prefix });
}

async function store({ uploads, jobs, prefix }: { uploads: readonly LeftUpload[]; jobs: Job[]; prefix: string }) {
  const directory = await navigator.storage.getDirectory();
  for (const { name, size } of uploads) {
    const stream = await (await directory.getFileHandle(name, { create: true })).createWritable();
    await stream.write(name);
    await stream.truncate(size);
    await stream.close();
  }
  const opening = indexedDB.open('sorelo-texts');
  await new Promise((resolve) => opening.addEventListener('success', resolve));
  const transaction = opening.result.transaction('entries', 'readwrite');
  for (const job of jobs) transaction.objectStore('entries').put(JSON.stringify(job), prefix + job.file.fileId);
  await new Promise((resolve) => transaction.addEventListener('complete', resolve));
}
