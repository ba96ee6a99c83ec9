import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { NavigationBar } from '@/components/page/NavigationBar';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { clearPassCodeVerifyPageThrottle } from '@/navigation/passcodeLock';
import { removePasscode } from '@/storage/passcode';
import { settingsActions } from '@/store/actions/app/settings';
import { getCurrentAppState, getIsTouchIdEnabled, getIsTurnOffPasscode } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { reportFailure, useCheckedEntry } from './entry';
import { PasscodeEntry } from './PasscodeEntry';

/** The passcode is turned off by typing it once more. */
export function PasscodeDisablePage() {
  const { onPassCodeRemove, onTouchIdSwitch, onTurnOffPasscode } = useActions(settingsActions);
  const touchIdEnabled = useSelector(getIsTouchIdEnabled);
  const turnOffPasscode = useSelector(getIsTurnOffPasscode);
  const appState = useSelector(getCurrentAppState);

  function turnOff() {
    onTurnOffPasscode();
    if (touchIdEnabled) onTouchIdSwitch();
    clearPassCodeVerifyPageThrottle();
    onPassCodeRemove();
    close('passcodeDisable');
  }
  const remove = () => removePasscode().then(turnOff, () => reportFailure(entry));
  // A lock whose code has gone from the phone could not be turned off otherwise.
  const entry = useCheckedEntry(remove, remove);

  // What was typed is not kept for whoever picks the phone up next.
  useEffect(entry.empty, [appState, turnOffPasscode]);

  const goBack = () => {
    close('passcodeDisable');
    onTurnOffPasscode();
  };
  return (
    <PasscodeEntry
      bar={<NavigationBar defaultLeft leftOnPress={goBack} title={t('disable-passcode')} />}
      entry={entry}
      prompt={t('enter-passcode')}
    />
  );
}
