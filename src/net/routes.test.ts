/*
 * Checks the route that addSelectedConnection finds for an operation, with and without asKind.
 */
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';

test('a request for the box goes by the address in use, unless its kind is asked for', async () => {
  const { app } = await startExplorer();
  const { addSelectedConnection } = await import('./routes');
  const inUse = app.state.network.urlType;
  const routes = ['getFiles', 'getServiceUrls', 'getPKCE', undefined].map((operation) => [
    addSelectedConnection(operation),
    addSelectedConnection(operation, true),
  ]);
  // Only the box's route differs within a pair; a name that OPERATIONS lacks, or none, gives
  // "unknown" both times.
  expect(routes).toEqual([
    [inUse, 'rest_sdk'],
    ['cloud', 'cloud'],
    ['unknown', 'unknown'],
    ['unknown', 'unknown'],
  ]);
});
