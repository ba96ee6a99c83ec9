// The alerts that are open or still to come. They show one at a time, and wait while the app is locked: above the lock
// screen anybody could read them and press their buttons.
import { isAndroid } from '@/config/checks';
import { sceneKeys } from '@/config/sceneKeys';
import { getAppState } from '@/platform/app-state';
import { systemAlert } from '@/platform/prompts';
import type { AlertRequest } from '@/platform/prompts/types';
import { store } from '@/store/access';
import { getCurrentScene } from '@/store/scenes';
import { getCirrovaExtensionWasOpen, getPassCodeSet } from '@/store/selectors';
import { closeAlert, drawAlert } from './drawn';

export interface Answers {
  readonly action?: () => void;
  readonly cancelAction?: () => void;
  /** The alert was closed without a button, which only Android allows. */
  readonly actionDismiss?: () => void;
  /** No answer will come: the person has signed out or switched boxes, or an equal alert has come. Whoever waits must stop. */
  readonly actionDropped?: () => void;
  /** The alert is the lock screen's own, so it shows and its action runs although the app is locked. */
  readonly passcodeSignOutAction?: boolean;
  /** It belongs to the page of a share, which asks for no passcode although the app beneath it may be locked. */
  readonly isOfShare?: boolean;
  /** It asks about the current box. After a switch the answer would strike another. */
  readonly isOfBox?: boolean;
}

type Answer = 'action' | 'cancelAction' | 'actionDismiss';

export interface AlertText extends Pick<AlertRequest, 'title' | 'message' | 'cancelable'> {
  readonly buttons: readonly { readonly text: string; readonly style?: 'cancel'; readonly answer?: Answer }[];
}

interface QueuedAlert {
  readonly text: AlertText;
  answers: Answers;
  /**
   * Open, it is drawn by the app or shown by the system. It is in doubt once the app has been away since: Android may have
   * closed it without a word.
   */
  state: 'waiting' | 'drawn' | 'system' | 'inDoubt';
  showings: number;
}

let queue: readonly QueuedAlert[] = [];

const findOpen = () => queue.find(({ state }) => state !== 'waiting');

const mayShow = ({ answers }: QueuedAlert) =>
  getCurrentScene() !== sceneKeys.passcodeVerify ||
  !!answers.passcodeSignOutAction ||
  (!!answers.isOfShare && !!getCirrovaExtensionWasOpen(store.getState()));

/** What is pressed over the lock counts for nothing, and is asked again once the lock has gone. */
function close(alert: QueuedAlert, answer?: Answer) {
  if (!queue.includes(alert)) return;
  alert.state = 'waiting';
  const run = answer && alert.answers[answer];
  if (!run || mayShow(alert)) {
    queue = queue.filter((other) => other !== alert);
    run?.();
  }
  showNextAlert();
}

/** Nothing takes the system's alert away again, so the app draws its own where a passcode may lock it. */
function chooseAlert() {
  if (!systemAlert) return drawAlert;
  return getPassCodeSet(store.getState()) ? drawAlert : systemAlert;
}

function show(alert: QueuedAlert) {
  const { buttons, ...text } = alert.text;
  const showing = ++alert.showings;
  const open = chooseAlert();
  alert.state = open === drawAlert ? 'drawn' : 'system';
  open({
    ...text,
    cancelable: text.cancelable && isAndroid,
    buttons: buttons.map(({ answer, ...button }) => ({ ...button, onPress: () => close(alert, answer) })),
    onDismiss() {
      // Android dismisses the one on show when the next is shown, although that may be the same.
      if (showing === alert.showings) close(alert, isAndroid ? 'actionDismiss' : undefined);
    },
  });
}

/**
 * For when the lock or another reason to wait may have come or gone. What is shown while the app is in the background is lost:
 * Android drops it, and an iPhone lays it where nobody sees it, and waits for the answer.
 */
export function showNextAlert(): void {
  const open = findOpen();
  if (open?.state === 'drawn' && !mayShow(open)) {
    open.state = 'waiting';
    closeAlert();
  } else if (open) return;
  if (getAppState() === 'background') return;
  const next = queue.find(mayShow);
  if (next) show(next);
}

/** For whoever waits for an answer: Android may have closed the alert that is open. */
export function showOpenAlert(): void {
  const open = findOpen();
  if (open?.state === 'inDoubt') show(open);
  else showNextAlert();
}

/** The same alert never stands in the queue twice. The newest answers count. */
export function queueAlert(text: AlertText, answers: Answers): void {
  const key = JSON.stringify(text);
  const equal = queue.find((alert) => JSON.stringify(alert.text) === key);
  const { actionDropped } = equal?.answers ?? {};
  if (equal) equal.answers = answers;
  else queue = [...queue, { text, answers, state: 'waiting', showings: 0 }];
  actionDropped?.();
  showOpenAlert();
}

/** The app is in front again, in a window of its own or in a new one. */
export function onAppReturned(): void {
  const open = findOpen();
  if (!open) showNextAlert();
  else if (isAndroid && open.state === 'system') open.state = 'inDoubt';
}

function drop(dropped: readonly QueuedAlert[]) {
  queue = queue.filter((alert) => !dropped.includes(alert));
  if (dropped.some(({ state }) => state === 'drawn')) closeAlert();
  for (const { answers } of dropped) answers.actionDropped?.();
}

/** What the last person was asked is no business of the next. */
export const dropAlerts = () => drop(queue);
export const dropAlertsOfBox = () => drop(queue.filter(({ answers }) => answers.isOfBox));
