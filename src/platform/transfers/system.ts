import { BackgroundTaskResult, registerTaskAsync, unregisterTaskAsync } from 'expo-background-task';
import { Paths } from 'expo-file-system';
import { defineTask } from 'expo-task-manager';
import type { TransferSystem } from './types';

const TASK = 'transfers';
/** In minutes. Neither system grants time more often. */
const INTERVAL = 15;

export const system: TransferSystem = {
  alone: (step) => step(),
  defineBackgroundWork: (work) =>
    defineTask(TASK, () =>
      work().then(
        () => BackgroundTaskResult.Success,
        () => BackgroundTaskResult.Failed,
      ),
    ),
  wantBackgroundTime: (isWanted) =>
    isWanted ? registerTaskAsync(TASK, { minimumInterval: INTERVAL }) : unregisterTaskAsync(TASK),
  async notify(identifier, title, body) {
    const { scheduleNotificationAsync } = await import('expo-notifications');
    await scheduleNotificationAsync({ identifier, content: { title, body }, trigger: null });
  },
  withdrawNotice: async (identifier) => (await import('expo-notifications')).dismissNotificationAsync(identifier),
  diskSpace: async () => ({ total: Paths.totalDiskSpace, used: Paths.totalDiskSpace - Paths.availableDiskSpace }),
};
