import { call, put } from 'typed-redux-saga';
import { t } from '@/i18n/t';
import { systemShareSheet } from '@/platform/share-sheet';
import { ui } from '@/store/actions/app/ui';
import { queueAlert } from './alertQueue';

/** Hands a link to the phone's share sheet, or shows it to be copied where there is none. It ends when either closes. */
export async function showShareSheet(link: string): Promise<void> {
  const shared = { title: t('share'), message: link };
  if (await systemShareSheet(shared)) return;
  const text = { ...shared, buttons: [{ text: t('ok'), answer: 'action' }], cancelable: true } as const;
  await new Promise<void>((close) => queueAlert(text, { action: close, actionDismiss: close, actionDropped: close }));
}

/** Whether the person sends the link or dismisses the sheet, the app is told that it has closed. */
export function* shareFileDialog(link: string) {
  try {
    yield* call(showShareSheet, link);
  } finally {
    yield* put(ui.onGetLinkClosed());
  }
}
