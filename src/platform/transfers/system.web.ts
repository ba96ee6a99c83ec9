import type { TransferSystem } from './types';

const LOCK = 'sorelo-transfers';

const notices = new Map<string, Notification>();

/** A page goes on working in a hidden tab, and gets no time at all once it is closed. */
export const system: TransferSystem = {
  alone: async (step) => ('locks' in navigator ? navigator.locks.request(LOCK, step) : step()),
  whileAwake: (step) => step(),
  defineBackgroundWork: () => {},
  hasGrantedTime: () => false,
  noteMusic: () => {},
  wantBackgroundTime: async () => {},
  async notify(tag, title, body, silent) {
    if (globalThis.Notification?.permission !== 'granted') return;
    notices.set(tag, new Notification(title, { tag, body, silent }));
  },
  withdrawNotice: async (tag) => notices.get(tag)?.close(),
  async diskSpace() {
    const { quota = 0, usage = 0 } = await navigator.storage.estimate();
    return { total: quota, used: usage };
  },
};
