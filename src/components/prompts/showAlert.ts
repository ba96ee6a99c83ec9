import { decodeHTML } from 'entities/decode';
import { isAndroid } from '@/config/checks';
import { upperCase } from '@/i18n/currentLanguage';
import type { TextKey } from '@/i18n/t';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { getIsOnline } from '@/store/selectors';
import { type AlertText, type Answers, queueAlert } from './alertQueue';

export interface AlertOptions extends Answers {
  readonly title?: string;
  readonly message?: string;
  readonly approveLabel?: string;
  readonly cancelButtonLabel?: string;
  readonly cancelable?: boolean;
  readonly noCancelButton?: boolean;
}

function buttonsOf(options: AlertOptions): AlertText['buttons'] {
  const label = (text: string) => (isAndroid ? upperCase(text) : text);
  const cancel = { text: label(options.cancelButtonLabel ?? t('cancel')), style: 'cancel' } as const;
  const approve = { text: label(options.approveLabel ?? t('ok')), answer: 'action' } as const;
  if (options.cancelAction) return [{ ...cancel, answer: 'cancelAction' }, approve];
  return options.noCancelButton && !options.passcodeSignOutAction ? [approve] : [cancel, approve];
}

/** The one way to raise an alert. Its texts are already in the person's language. */
export function showAlert(options?: AlertOptions): void {
  if (!options) return;
  const text = {
    title: decodeHTML(options.title ?? ''),
    message: decodeHTML(options.message ?? ''),
    buttons: buttonsOf(options),
    cancelable: !!options.cancelable,
  };
  queueAlert(text, options);
}

/** Runs something that needs the box, or says why it cannot. */
export function whenOnline(run: () => unknown, message: TextKey, title: TextKey = 'no-internet') {
  if (getIsOnline(store.getState())) run();
  else showAlert({ title: t(title), message: t(message), noCancelButton: true });
}
