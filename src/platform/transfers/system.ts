import { BackgroundTaskResult, registerTaskAsync, unregisterTaskAsync } from 'expo-background-task';
import { Paths } from 'expo-file-system';
import { defineTask } from 'expo-task-manager';
import { isIOS } from '@/config/checks';
import { getAppState, onAppStateChange } from '../app-state';
import { whileAwake } from '../files/awake';
import type { TransferSystem } from './types';

const TASK = 'transfers';
/** In minutes. Neither system grants time more often. */
const INTERVAL = 15;

/** What is left registered is given back after the next run. */
const giveBack = () => unregisterTaskAsync(TASK).catch(() => {});

const SHOWN = { shouldShowBanner: true, shouldShowList: true, shouldPlaySound: true, shouldSetBadge: false };

let hasGrantedTime = false;

export const system: TransferSystem = {
  alone: (step) => step(),
  whileAwake,
  defineBackgroundWork(work) {
    onAppStateChange((state) => {
      if (state === 'active') hasGrantedTime = false;
    });
    defineTask(TASK, async () => {
      hasGrantedTime = getAppState() !== 'active';
      try {
        const isMoreWanted = await work();
        // An iPhone would never hear of the end of a task that is no longer registered, and so keep the app awake.
        // Android runs no timer beyond that end.
        if (!isMoreWanted) isIOS ? setTimeout(giveBack) : await giveBack();
        return BackgroundTaskResult.Success;
      } catch {
        return BackgroundTaskResult.Failed;
      } finally {
        hasGrantedTime = false;
      }
    });
  },
  hasGrantedTime: () => hasGrantedTime,
  noteMusic() {
    hasGrantedTime = true;
  },
  wantBackgroundTime: (isWanted) =>
    isWanted ? registerTaskAsync(TASK, { minimumInterval: INTERVAL }) : unregisterTaskAsync(TASK),
  async notify(identifier, title, body, isSilent) {
    const { scheduleNotificationAsync, setNotificationHandler } = await import('expo-notifications');
    // Android takes the app for open until 0.7 s after it has left the front, and drops what the app does not let through.
    if (!isIOS) setNotificationHandler({ handleNotification: async () => SHOWN });
    // Unless it is forbidden, Android rings and lays the notice over the app in front.
    const content = { title, body, ...(isSilent && { sound: false }) };
    await scheduleNotificationAsync({ identifier, content, trigger: null });
  },
  withdrawNotice: async (identifier) => (await import('expo-notifications')).dismissNotificationAsync(identifier),
  diskSpace: async () => ({ total: Paths.totalDiskSpace, used: Paths.totalDiskSpace - Paths.availableDiskSpace }),
};
