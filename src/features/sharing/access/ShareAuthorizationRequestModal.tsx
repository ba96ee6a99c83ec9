import { useSelector } from 'react-redux';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { useSceneClosed } from '@/navigation/screens';
import { store } from '@/store/access';
import type { ActionRecord } from '@/store/actions/action';
import { onesignal } from '@/store/actions/content/notifications';
import { getShareAuthorizationRequestData } from '@/store/selectors';

/** The text stays for as long as the prompt fades. */
const CLEAR_DELAY = 300;

const getRequest = () => getShareAuthorizationRequestData(store.getState());

/** A request that has arrived in the meantime belongs to the next prompt, and is kept. */
function clearSoon() {
  const closed = getRequest();
  setTimeout(
    () => getRequest() === closed && store.dispatch(onesignal.onShareAuthorizationRequestClear()),
    CLEAR_DELAY,
  );
}

const dismiss = () => close('shareAuthorizationRequestModal');

function answer(verdict: ActionRecord) {
  store.dispatch(verdict);
  dismiss();
}

/** Asks whether somebody who has requested access to a share is to have it. */
export function ShareAuthorizationRequestModal() {
  const { body } = useSelector(getShareAuthorizationRequestData);
  useSceneClosed(clearSoon);
  return (
    <ModalDialog
      promptModal
      warningModal={!IS_ULO}
      title={t('approve-request-question')}
      infoDescription={body}
      additionalDescription={t('approve-request-question-2')}
      confirmText={t('approve')}
      confirmAction={() => answer(onesignal.onShareAuthorizationRequestAccept())}
      cancelText={t('deny')}
      cancelAction={() => answer(onesignal.onShareAuthorizationRequestReject())}
      onClose={dismiss}
    />
  );
}
