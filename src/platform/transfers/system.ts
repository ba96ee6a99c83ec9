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
  async notify(identifier, title, body, isSilent) {
    const { scheduleNotificationAsync } = await import('expo-notifications');
    // Unless it is forbidden, Android rings and lays the notice over the app in front.
    const content = { title, body, ...(isSilent && { sound: false }) };
    await scheduleNotificationAsync({ identifier, content, trigger: null });
  },
  withdrawNotice: async (identifier) => (await import('expo-notifications')).dismissNotificationAsync(identifier),
  diskSpace: async () => ({ total: Paths.totalDiskSpace, used: Paths.totalDiskSpace - Paths.availableDiskSpace }),
};
