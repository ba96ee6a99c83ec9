import { decodeHTML } from 'entities/decode';
import { isAndroid } from '@/config/checks';
import { sceneKeys } from '@/config/sceneKeys';
import { upperCase } from '@/i18n/currentLanguage';
import type { TextKey } from '@/i18n/t';
import { t } from '@/i18n/t';
import { systemAlert } from '@/platform/prompts';
import type { AlertButton } from '@/platform/prompts/types';
import { store } from '@/store/access';
import { getCurrentScene } from '@/store/scenes';
import { getCirrovaExtensionWasOpen, getIsOnline } from '@/store/selectors';
import { drawAlert } from './drawn';

export interface AlertOptions {
  readonly title?: string;
  readonly message?: string;
  readonly action?: () => void;
  readonly cancelAction?: () => void;
  /** The alert was closed without a button, which only Android allows. */
  readonly actionDismiss?: () => void;
  /** A press was dropped because the app is locked. Whoever waits for an answer must stop waiting. */
  readonly actionDropped?: () => void;
  readonly approveLabel?: string;
  readonly cancelButtonLabel?: string;
  readonly cancelable?: boolean;
  readonly noCancelButton?: boolean;
  /** The alert is the lock screen's own, so its action runs although the app is locked. */
  readonly passcodeSignOutAction?: boolean;
}

/** An alert stays above the lock screen, where anybody could press its buttons. */
export const whenNotPasscodeVisible = (run?: () => void, otherwise?: () => void) => () =>
  getCurrentScene() === sceneKeys.passcodeVerify ? otherwise?.() : run?.();

function buttonsOf(options: AlertOptions): AlertButton[] {
  const { action, cancelAction, actionDropped } = options;
  const label = (text: string) => (isAndroid ? upperCase(text) : text);
  // The share extension asks for no passcode, although the app beneath it may be locked.
  const isInExtension = getCirrovaExtensionWasOpen(store.getState());
  const guarded = (run?: () => void) => (isInExtension ? run : whenNotPasscodeVisible(run, actionDropped));
  const cancel = { text: label(options.cancelButtonLabel ?? t('cancel')), style: 'cancel' } as const;
  const text = label(options.approveLabel ?? t('ok'));

  if (cancelAction) {
    return [
      { ...cancel, onPress: guarded(cancelAction) },
      { text, onPress: guarded(action) },
    ];
  }
  const approve = { text, onPress: options.passcodeSignOutAction ? action : guarded(action) };
  return options.noCancelButton && !options.passcodeSignOutAction ? [approve] : [cancel, approve];
}

/** The one way to raise an alert. Its texts are already in the person's language. */
export function showAlert(options?: AlertOptions): void {
  if (!options) return;
  (systemAlert ?? drawAlert)({
    title: decodeHTML(options.title ?? ''),
    message: decodeHTML(options.message ?? ''),
    buttons: buttonsOf(options),
    cancelable: !!options.cancelable,
    onDismiss: isAndroid ? options.actionDismiss : undefined,
  });
}

/** Runs something that needs the box, or says why it cannot. */
export function whenOnline(run: () => unknown, message: TextKey, title: TextKey = 'no-internet') {
  if (getIsOnline(store.getState())) run();
  else showAlert({ title: t(title), message: t(message), noCancelButton: true });
}
