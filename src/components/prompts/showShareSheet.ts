import { t } from '@/i18n/t';
import { systemShareSheet } from '@/platform/share-sheet';
import { drawAlert } from './drawn';

/** Hands a link to the phone's share sheet, or shows it to be copied where there is none. It ends when either closes. */
export async function showShareSheet(link: string): Promise<void> {
  const shared = { title: t('share'), message: link };
  if (await systemShareSheet(shared)) return;
  await new Promise<void>((close) =>
    drawAlert({ ...shared, buttons: [{ text: t('ok'), onPress: close }], cancelable: true, onDismiss: close }),
  );
}
