import { call, put } from 'typed-redux-saga';
import { t } from '@/i18n/t';
import { systemShareSheet } from '@/platform/share-sheet';
import { copyText } from '@/platform/share-sheet/copyText';
import type { Shared } from '@/platform/share-sheet/types';
import { ui } from '@/store/actions/app/ui';
import { queueAlert } from './alertQueue';

/** Ends when the person closes it. A link that could not be copied stays on show, to be copied by hand. */
const showLink = (shared: Shared, canCopy = !!copyText) =>
  new Promise<void>((close) => {
    const copyLink = async () => {
      if (!(await copyText?.(shared.message))) await showLink(shared, false);
      close();
    };
    const ok = { text: t('ok'), style: 'cancel', answer: 'cancelAction' } as const;
    const copy = { text: t('copy-link'), answer: 'action' } as const;
    queueAlert(
      { ...shared, buttons: canCopy ? [ok, copy] : [ok], cancelable: true },
      { action: () => void copyLink(), cancelAction: close, actionDismiss: close, actionDropped: close },
    );
  });

/** Hands a link to the phone's share sheet, or shows it to be copied where there is none. It ends when either closes. */
async function showShareSheet(link: string): Promise<void> {
  const shared = { title: t('share'), message: link };
  if (!(await systemShareSheet(shared))) await showLink(shared);
}

/** Whether the person sends the link or dismisses the sheet, the app is told that it has closed. */
export function* shareFileDialog(link: string) {
  try {
    yield* call(showShareSheet, link);
  } finally {
    yield* put(ui.onGetLinkClosed());
  }
}
