import { DESKTOP_WIDTH } from './desktop';
import type { Device } from './types';

const UNIQUE_ID = 'device-id';
const TABLET_WIDTH = 600;

const shorterSide = () => Math.min(window.innerWidth, window.innerHeight);

/** No secret, and needed before anything could be awaited: the one entry that rests in localStorage. */
function uniqueId() {
  const fresh = crypto.randomUUID();
  try {
    const id = localStorage.getItem(UNIQUE_ID) ?? fresh;
    localStorage.setItem(UNIQUE_ID, id);
    return id;
  } catch {
    // Where the browser denies its storage, the id lasts as long as the page.
    return fresh;
  }
}

export const device: Device = {
  os: 'web',
  systemVersion: '',
  apiLevel: 0,

  manufacturer: 'Web',
  model: 'Browser',
  modelId: 'Browser',
  name: 'Web Browser',
  uniqueId: uniqueId(),
  appVersion: null,
  buildNumber: null,

  // A flat window on a computer has the room of a tablet, and no phone is so wide.
  isTablet: shorterSide() >= TABLET_WIDTH || window.innerWidth >= DESKTOP_WIDTH,
  get window() {
    return { width: window.innerWidth, height: window.innerHeight };
  },
  get pixelRatio() {
    return window.devicePixelRatio;
  },
  get locale() {
    return navigator.language;
  },
};
