import { useEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import { isAndroid } from '@/config/checks';
import { sendBackupProgressLogs } from '@/net/logs/records';
import { transfers } from '@/platform/transfers';
import type { BackupProgress } from '@/platform/transfers/types';
import { store } from '@/store/access';
import {
  getAutoBackupSettings,
  getCurrentAppState,
  getIsBackupAccessDeniedError,
  getIsPipEnabled,
  getIsStarted,
} from '@/store/selectors';
import { getIsDrawerOpenedFromRouter } from '../../nav';
import { subscribe } from '../../router/router';
import { isMiscounted, takeRecord } from './backupRules';

const NO_PROGRESS: BackupProgress = {};
/** On iOS the first record waits until the start of the app is over. */
const FIRST_RECORD_AFTER = 5000;

/** How the camera backup stands, and a way to forget it. */
export function useBackupProgress() {
  const { subscribe: onStoreChange } = useStore();
  const [backup] = useState(() => followBackup(onStoreChange));
  useEffect(backup.start, []);
  return { progress: useSyncExternalStore(backup.onChange, backup.getProgress), forget: backup.forget };
}

/** It listens outside React, so that neither a dropped record nor the opening of the menu draws the card again. */
function followBackup(onStoreChange: (listener: () => void) => () => void) {
  let progress = NO_PROGRESS;
  let isRunning = false;
  let stopListening: (() => void) | undefined;
  let redraw: (() => void) | undefined;

  const look = () => ({
    isOn: getAutoBackupSettings(store.getState()),
    appState: getCurrentAppState(store.getState()),
    isOpen: getIsDrawerOpenedFromRouter(),
  });
  let seen = look();

  function show(next: BackupProgress) {
    progress = next;
    redraw?.();
  }

  function handleAutoBackupProgress(record: BackupProgress, isAnswer = false) {
    if (!isRunning) return;
    const state = store.getState();
    const taken = takeRecord(progress, record, {
      isAnswer,
      isQuiet: !seen.isOpen || seen.appState === 'background',
      isStarted: getIsStarted(state),
      isAccessDeniedError: !!getIsBackupAccessDeniedError(state),
    });
    if (!taken) return;
    if (getIsPipEnabled(state) && isMiscounted(record)) sendBackupProgressLogs(record);
    show(taken.progress);
    for (const action of taken.actions) store.dispatch(action);
  }

  async function getBackupProgress() {
    const record = await transfers.getBackupProgress().catch(() => undefined);
    if (record) handleAutoBackupProgress(record, true);
  }

  function listen() {
    stopListening ??= transfers.on('BackupProgress', (record) => handleAutoBackupProgress(record));
    if (isAndroid) transfers.enableAutoBackupProgress(true);
  }

  function wake() {
    listen();
    getBackupProgress();
  }

  function stop() {
    stopListening?.();
    stopListening = undefined;
  }

  function followSurroundings() {
    const before = seen;
    seen = look();
    if (seen.isOn !== before.isOn) {
      show(NO_PROGRESS);
      // The card may be asleep, or the backup already done when its switch is read at the start: then no record follows.
      if (seen.isOn) wake();
      return;
    }
    // An answer may tell of the end after the card has gone to sleep. Left asleep, it would say "backed up" for ever.
    if (!seen.isOn || (progress.isCompleted && stopListening)) return;
    const returns = (before.appState === 'background' && seen.appState === 'active') || (seen.isOpen && !before.isOpen);
    const leaves = (before.appState === 'active' && seen.appState !== 'active') || (before.isOpen && !seen.isOpen);
    if (returns) wake();
    else if (leaves && isAndroid) {
      transfers.enableAutoBackupProgress(false);
      stop();
    }
  }

  return {
    getProgress: () => progress,
    forget: () => show(NO_PROGRESS),
    onChange(listener: () => void) {
      redraw = listener;
      return () => {
        redraw = undefined;
      };
    },
    start() {
      isRunning = true;
      seen = look();
      const ends = [onStoreChange(followSurroundings), subscribe(followSurroundings), stop];
      listen();
      // It is asked for only then: an answer that had waited would overwrite newer records.
      const timer = isAndroid ? undefined : setTimeout(getBackupProgress, FIRST_RECORD_AFTER);
      return () => {
        isRunning = false;
        clearTimeout(timer);
        for (const end of ends) end();
      };
    },
  };
}
