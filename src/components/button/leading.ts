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
  /** What was tapped, and what it is called. */
  view: undefined as { readonly isConnected?: boolean } | undefined,
  name: '',
};
/** How many taps there have been. A control keeps the count at which it came up. */
let taps = 0;
let isOtherHalf = false;
let isKey = false;

export const countTaps = () => taps;

/** A phone that is busy hears of a tap late, but tells when it was. */
const timeOf = ({ timestamp }: Tap) => (Platform.OS !== 'web' && timestamp) || performance.now();

const idOfLayer = () => frontLayer()?.id ?? 0;

/** The page, dialog or menu that the finger meets. */
const inFront = () => `${getCurrentScene()} ${idOfLayer()}`;

/** "Back" may lead on to the next "Back", but "Delete" to a question whose answer is called the same. */
const nameInLayer = (name?: string) => (name ? `${idOfLayer()} ${name}` : '');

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

/** The last tap has brought the control up, or has made another of it. */
function isUnread(control: unknown, name: string, cameAt?: number) {
  // One that stays may do something else now, as "Play" turns into "Pause".
  const isRenamed = control === lastTap.view && name !== lastTap.name;
  // What was tapped may also have stayed beneath, as a photo does under the toolbar of its selection.
  return hasMadeWay() || isRenamed || cameAt === taps;
}

/** The next tap begins anew. */
function dropTap() {
  Object.assign(lastTap, { at: Number.NEGATIVE_INFINITY, doneAt: performance.now() });
}

function note(event: GestureResponderEvent | undefined, tap: Tap, { name = '', isOnGround = false }) {
  const { pageX = Number.NaN, pageY = Number.NaN } = tap;
  const view = event?.currentTarget as typeof lastTap.view;
  taps++;
  lastTap = { at: timeOf(tap), doneAt: performance.now(), pageX, pageY, isOnGround, inFront: inFront(), view, name };
}

/**
 * Every control hands its presses over here. What the last tap has brought up under the finger takes no tap there for half a
 * second: nobody has read it yet, and many tap everything twice. The next "Back" or "Continue" counts as soon as any control.
 */
export function passPress(
  event: GestureResponderEvent,
  onPress: (event: GestureResponderEvent) => void,
  label?: string,
  cameAt?: number,
) {
  const tap: Tap = event?.nativeEvent ?? {};
  const name = nameInLayer(label);
  const patience = name && name === lastTap.name ? DEFAULT_INTERVAL : SLOW_INTERVAL;
  if (isUnread(event?.currentTarget, name, cameAt) && followsLastTap(tap, patience)) {
    dropTap();
    return;
  }
  const endsDoubleTap = followsLastTap(tap);
  note(event, tap, { name });
  // A third tap begins anew.
  if (endsDoubleTap) dropTap();
  isOtherHalf = endsDoubleTap;
  try {
    onPress(event);
  } finally {
    isOtherHalf = false;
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

/** For a control that stays, and must not act again on the other half of a double tap, such as "Send". */
export const ownTap =
  <Args extends unknown[]>(handler: (...args: Args) => void) =>
  (...args: Args): void => {
    if (!isOtherHalf) handler(...args);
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
    note(event, tap, { isOnGround: true });
    handler();
  };
