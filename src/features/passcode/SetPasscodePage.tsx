import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { NavigationBar } from '@/components/page/NavigationBar';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { feelSuccess } from '@/platform/haptics';
import { savePasscode } from '@/storage/passcode';
import { settingsActions } from '@/store/actions/app/settings';
import { getPassNeedConfirm } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { reportFailure, useEntry } from './entry';
import { PasscodeEntry } from './PasscodeEntry';

/** The fourth dot is seen for a moment before the page goes on. */
const BEFORE_CONFIRMING = 200;
const BEFORE_LEAVING = 100;

/** A passcode is chosen by typing it twice. */
export function SetPasscodePage() {
  const { onPassCodeNeedConfirm, onPassCodeSet } = useActions(settingsActions);
  const isConfirming = useSelector(getPassNeedConfirm);
  const [chosen, choose] = useState<string>();
  const [isSaved, setIsSaved] = useState(false);
  useLayoutEffect(() => void onPassCodeNeedConfirm(false), [onPassCodeNeedConfirm]);

  const entry = useEntry((digits) => {
    if (!isConfirming) return choose(digits);
    if (digits !== chosen) return entry.refuse();
    feelSuccess();
    savePasscode(digits).then(
      () => {
        onPassCodeSet();
        setIsSaved(true);
      },
      () => reportFailure(entry),
    );
  });

  function leave() {
    if (isConfirming) onPassCodeNeedConfirm(false);
    close('setPasscode');
  }

  useAfter(BEFORE_CONFIRMING, !!chosen, () => {
    entry.empty();
    onPassCodeNeedConfirm(true);
  });
  useAfter(BEFORE_LEAVING, isSaved, leave);

  return (
    <PasscodeEntry
      bar={<NavigationBar defaultLeft leftOnPress={leave} title={t('set-passcode')} />}
      entry={entry}
      prompt={t(isConfirming ? 'confirm-passcode' : 'please-enter-new-passcode')}
      note={isConfirming ? '' : t('please-enter-new-passcode-description', { productName: DEFAULT_DEVICE_NAME })}
      disabled={!!chosen && !isConfirming}
    />
  );
}

/** Runs a while after it has become due, unless the page has gone by then. */
function useAfter(ms: number, isDue: boolean, run: () => void) {
  const onTime = useEffectEvent(run);
  useEffect(() => {
    const timer = isDue ? setTimeout(onTime, ms) : undefined;
    return () => clearTimeout(timer);
  }, [ms, isDue]);
}
