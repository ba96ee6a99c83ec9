// E-mail addresses, as they are picked from the phone's contacts.
import { call, take } from 'typed-redux-saga';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { t } from '@/i18n/t';
import { isLocked } from '@/navigation/nav';
import { ROUTER } from '@/navigation/router/actions';
import { getEmail } from '@/platform/contacts';
import { CANCELLED } from '@/platform/contacts/types';
import { permissions } from '@/platform/permissions';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { UI } from '@/store/types/app/ui';
import { latest, untilReset } from '@/store/workflows/watch';

async function mayReadContacts() {
  const status = await permissions.check('contacts');
  if (status === 'denied' || status === 'undetermined') return (await permissions.request('contacts')) === 'authorized';
  return status === 'authorized';
}

/** Whether the contacts may be read, after asking if need be. `whyAccess` is said when the phone does not allow it. */
export async function askForContacts(whyAccess: string): Promise<boolean> {
  if (await mayReadContacts().catch(() => false)) return true;
  const title = t('invite-contacts-not-granted');
  showAlert({ title, message: whyAccess, approveLabel: t('go-to-settings'), action: goToSettings, cancelable: true });
  return false;
}

/** Lets the person pick an address from their contacts. */
export async function pickEmail(onPicked: (address: string) => void, whyAccess: string): Promise<void> {
  if (!(await askForContacts(whyAccess))) return;
  try {
    const addresses = (await getEmail()).split(' ').filter(Boolean);
    if (addresses.length > 1) store.dispatch(ui.onShowSelectEmailOverflowSheet(addresses, onPicked));
    else if (addresses[0]) onPicked(addresses[0]);
  } catch (failure) {
    if ((failure as Error | undefined)?.message === CANCELLED) return;
    showAlert({ title: t('missing-email-title'), message: t('missing-email-message'), noCancelButton: true });
  }
}

export const watchShowSelectEmailOverflowSheet = latest(
  UI.SHOW_SELECT_EMAIL_OVERFLOW_SHEET,
  untilReset(function* selectEmailOverflowSheet({ payload: { emails, callback } }) {
    // The app was left for the contacts, and may have come back locked, where no sheet opens.
    while (isLocked()) yield* take(ROUTER.FOCUS);
    const entries = emails.filter(Boolean).map((text) => ({ text, action: () => callback(text) }));
    yield* call(() => showOverflowSheet('selectEmailOverflowSheet', entries));
  }),
);
