import { type GestureResponderEvent, Platform } from 'react-native';
import { getCurrentScene } from '@/store/scenes';
import { frontLayer } from '../dialogs/layers';

const DEFAULT_INTERVAL = 300;
/** Those who tap everything twice, as on a computer, may take so long for it. */
const SLOW_INTERVAL = 500;

/**
 * When `leading` let the last press through. The clock cannot be set back, or every button would stay dead until the old time
 * had come round again.
 */
let lastPress = Number.NEGATIVE_INFINITY;

/** A finger does not come down twice on the very same point. */
const SAME_PLACE = 40;
/** No finger taps twice in so short a time. A phone that was busy hands over the taps that it has missed, all at once. */
const AT_ONCE = 40;

interface Tap {
  readonly detail?: number;
  readonly pageX?: number;
  readonly pageY?: number;
  readonly timestamp?: number;
}

let lastTap = {
  at: Number.NEGATIVE_INFINITY,
  /** When the app was done with it, and had drawn what it has changed. */
  doneAt: Number.NEGATIVE_INFINITY,
  pageX: 0,
  pageY: 0,
  isOnGround: false,
  inFront: '',
  layer: 0,
  /** What was tapped. */
  view: undefined as { readonly isConnected?: boolean } | undefined,
};
let isOtherHalf = false;
let isUnread = false;
let isKey = false;

/** A phone that is busy hears of a tap late, but tells when it was. */
const timeOf = ({ timestamp }: Tap) => (Platform.OS !== 'web' && timestamp) || performance.now();

const idOfLayer = () => frontLayer()?.id ?? 0;

/** The page, dialog or menu that the finger meets. */
const inFront = () => `${getCurrentScene()} ${idOfLayer()}`;

/**
 * The other half of a double tap, or the next tap of somebody who could not see yet what their last has done. A browser counts
 * the taps. On a phone the place tells; the press of a screen reader has none.
 */
const followsLastTap = (tap: Tap, within = DEFAULT_INTERVAL): boolean => {
  const { detail, pageX = Number.NaN, pageY = Number.NaN } = tap;
  const isSoon = timeOf(tap) - lastTap.at <= within;
  if (detail !== undefined) return isSoon && detail > 1;
  const isSeen = performance.now() - lastTap.doneAt > AT_ONCE;
  return (isSoon || !isSeen) && Math.hypot(pageX - lastTap.pageX, pageY - lastTap.pageY) <= SAME_PLACE;
};

/** What was tapped last has gone since, or lies beneath something else. */
const hasMadeWay = () => lastTap.inFront !== inFront() || lastTap.view?.isConnected === false;

/** A menu, a question or the like has opened since. Nobody has read it yet, while "Back" may lead on to the next "Back". */
const hasOpenedLayer = () => idOfLayer() > lastTap.layer;

/** The next tap begins anew. */
function dropTap() {
  Object.assign(lastTap, { at: Number.NEGATIVE_INFINITY, doneAt: performance.now() });
}

function note(event: GestureResponderEvent | undefined, tap: Tap, isOnGround: boolean, endsDoubleTap = false) {
  const { pageX = Number.NaN, pageY = Number.NaN } = tap;
  // A third tap begins anew.
  const at = endsDoubleTap ? Number.NEGATIVE_INFINITY : timeOf(tap);
  const view = event?.currentTarget as typeof lastTap.view;
  lastTap = { at, doneAt: performance.now(), pageX, pageY, isOnGround, inFront: inFront(), layer: idOfLayer(), view };
}

/**
 * Every control hands its presses over here, so that `leading` and `ownTap` know the other half of a double tap. Where the
 * first half has opened or closed something, the other presses nothing that has come under the finger.
 */
export function passPress(event: GestureResponderEvent, onPress: (event: GestureResponderEvent) => void) {
  const tap: Tap = event?.nativeEvent ?? {};
  const endsDoubleTap = followsLastTap(tap);
  const meetsNews = hasMadeWay() && followsLastTap(tap, SLOW_INTERVAL);
  if (meetsNews && (endsDoubleTap || hasOpenedLayer())) {
    dropTap();
    return;
  }
  note(event, tap, false, endsDoubleTap);
  isOtherHalf = endsDoubleTap;
  isUnread = meetsNews;
  try {
    onPress(event);
  } finally {
    isOtherHalf = false;
    isUnread = false;
    // React draws what the press has changed right after it.
    queueMicrotask(() => Object.assign(lastTap, { doneAt: performance.now() }));
  }
}

/** For the phone's back button, which does what a control does. It is no tap, so no tap holds it back, nor it any tap. */
export function passKey(onPress: () => void) {
  isKey = true;
  try {
    onPress();
  } finally {
    isKey = false;
  }
}

/**
 * Drops a press that follows too soon on another, on the same control or on any other one, so that a double tap acts once:
 * `onPress={leading(openAlbum)}`. A phone that is busy may hear of several at once, and those come too soon as well: nobody has
 * seen yet what the first has done.
 */
export const leading =
  <Args extends unknown[], Result>(handler: (...args: Args) => Result, ms = DEFAULT_INTERVAL) =>
  (...args: Args): Result | undefined => {
    if (isKey) return handler(...args);
    const now = performance.now();
    if (isOtherHalf || now - lastPress <= ms) return undefined;
    lastPress = now;
    return handler(...args);
  };

/**
 * For a control that may come up under the finger, such as the next question or a row of the page that has just opened:
 * the other half of a double tap must choose nothing there. Who is quick, but has a tap for each, is not held back.
 */
export const ownTap =
  <Args extends unknown[]>(handler: (...args: Args) => void) =>
  (...args: Args): void => {
    if (!isOtherHalf) handler(...args);
  };

/** For a choice that takes effect at once, on a page that may have opened under the finger. Nobody has read that so soon. */
export const readTap =
  <Args extends unknown[]>(handler: (...args: Args) => void) =>
  (...args: Args): void => {
    if (!isUnread) handler(...args);
  };

/**
 * For what lies around the controls, such as the shade beside a menu or the photo in the viewer: the other half of the
 * double tap that has opened it must not close or change it. Its own taps may be as quick as they like.
 */
export const groundTap =
  (handler: () => void) =>
  (event?: GestureResponderEvent): void => {
    // The side menu's shade hands none on. A browser still knows it.
    const tap: Tap = event?.nativeEvent ?? (globalThis as { event?: Tap }).event ?? {};
    if (followsLastTap(tap, SLOW_INTERVAL) && (!lastTap.isOnGround || hasMadeWay())) {
      dropTap();
      return;
    }
    note(event, tap, true);
    handler();
  };
