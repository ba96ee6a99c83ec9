import { AccessibilityInfo, Appearance, NativeModules, Platform, TextInput, type View } from 'react-native';

export type ColorScheme = 'light' | 'dark';

/**
 * `Appearance` keeps its first answer until the phone tells of a change. Android tells it to a window alone, and a start
 * for the backup has none, so there the phone itself is asked each time.
 */
const getSource = (): Pick<typeof Appearance, 'getColorScheme'> =>
  (Platform.OS === 'android' && NativeModules.Appearance) || Appearance;

export const getColorScheme = (): ColorScheme => (getSource().getColorScheme() === 'dark' ? 'dark' : 'light');

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(() => listener(getColorScheme()));
  return () => subscription.remove();
}

/** The system answers only later, and screens must know while they draw: so the last answer is kept. */
function lastAnswer(first: Promise<boolean>, change: 'reduceMotionChanged' | 'screenReaderChanged') {
  let last = false;
  const note = (answer: boolean) => {
    last = answer;
  };
  first.then(note, () => undefined);
  AccessibilityInfo.addEventListener(change, note);
  return () => last;
}

/** The person has asked the system for less movement. */
export const reducesMotion = lastAnswer(AccessibilityInfo.isReduceMotionEnabled(), 'reduceMotionChanged');

const isReaderOn = lastAnswer(AccessibilityInfo.isScreenReaderEnabled(), 'screenReaderChanged');

/** The phone reads out what is on its screen. A browser would say so of every computer. */
export const isScreenRead = () => Platform.OS !== 'web' && isReaderOn();

/** For what comes up by itself. Elsewhere a live region is enough, which iOS does not know. */
export function readOut(text: string) {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** For what a press changes elsewhere, while the control under the finger stays as it was. */
export function readChange(text: string) {
  if (Platform.OS !== 'web') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

let lastNamed = { name: '', at: Number.NEGATIVE_INFINITY };

/**
 * In ms. An iPhone builds what a press has opened only after the press, and does not lead to what it has yet to build or to
 * fade in.
 */
const UNTIL_SEEN = 200;
let lastLead: ReturnType<typeof setTimeout> | undefined;

/**
 * For what opens over the page. An iPhone's screen reader is led to the first thing in it; Android's has lost its place by
 * then, so it says the name and goes on there. A browser's follows the keyboard. Returns how to leave it.
 */
export function leadReader(to: View | null, name?: string): (() => void) | undefined {
  if (Platform.OS === 'ios' && to) {
    // A page that comes up may hold a dialog, which leads there, too.
    clearTimeout(lastLead);
    const lead = setTimeout(() => {
      // Whoever is to type goes on in the field that has taken the keyboard, and not at the title or "Back".
      AccessibilityInfo.sendAccessibilityEvent(TextInput.State.currentlyFocusedInput() ?? to, 'focus');
    }, UNTIL_SEEN);
    lastLead = lead;
    return () => clearTimeout(lead);
  }
  if (Platform.OS !== 'android' || !name) return undefined;
  // A dialog may have a bar of its own, with the same name.
  const isRepeated = name === lastNamed.name && performance.now() - lastNamed.at < 1000;
  lastNamed = { name, at: performance.now() };
  if (!isRepeated) AccessibilityInfo.announceForAccessibility(name);
  return undefined;
}
