/*
 * Collects a first name and an optional last name and hands them on, trimmed, to be saved to the
 * account. The first name alone decides whether the form is complete, and the button and the
 * keyboard's submit key share one path. The page does not move on by itself after a save: it
 * follows the request state in the store, stays busy while the boxes are awaited, and can be used
 * again when a save has failed. The other way out is to sign out.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InputField } from '@/components/dialogs/InputField';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { StepButton, StepPage } from '@/components/page/StepPage';
import { SmallLabel } from '@/components/text/Label';
import { LiveRegion } from '@/components/text/LiveRegion';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { useTyped } from '@/components/useTyped';
import { isIOS } from '@/config/checks';
import { LASTNAME_FIRSTNAME_LENGTH } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { onCreateAccount, session } from '@/store/actions/app/session';
import { getIsListAwaited, getIsOffline, getIsSigningIn, getIsUpdatingUserRequest } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';

/**
 * Keeping the focus on submit lets the keyboard stay up while the person goes from the first field
 * to the second. In return the page has to put the keyboard away itself, on sending and on
 * leaving.
 */
const NAME_FIELD = {
  autoCapitalize: isIOS ? 'words' : 'sentences',
  blurOnSubmit: false,
  maxLength: LASTNAME_FIRSTNAME_LENGTH,
} as const;

/** The account has the name, and only the list of boxes leads on from here. */
const getIsNamed = (state: RootState) => getIsUpdatingUserRequest(state) === null && getIsListAwaited(state);

/** Asks for the name of an account that has none, which may be the wrong account. */
export function AddNameA0Page() {
  const { onClearPreSession, onUpdateUserAcc } = useActions(onCreateAccount);
  const { onLogout } = useActions(session);
  const { borderClr, textClr, tintClr } = useTheme();
  const isOffline = useSelector(getIsOffline);
  // Stays true once something has been sent, even if the save fails. It therefore counts only
  // together with `isNamed`.
  const [isSent, setIsSent] = useState(false);
  const isNamed = useSelector(getIsNamed);
  // The request flag may be null, false or true. Here null and false both mean that no save is
  // running, while `getIsNamed` tells them apart.
  const isSaving = useSelector((state: RootState) => !!getIsUpdatingUserRequest(state) || getIsSigningIn(state));
  // The second half bridges the time between the end of the save and the arrival of the boxes.
  // Without `isSent`, a page opened with a null flag and an awaited list would be busy from the
  // start, and no name could be sent.
  const isBusy = isSaving || (isSent && isNamed);
  const [firstName, setFirstName, getFirstName] = useTyped();
  const [lastName, setLastName, getLastName] = useTyped();
  // An empty first name is no mistake until the person has edited it or has moved past it.
  const [isJudged, setIsJudged] = useState(false);
  const lastNameField = useRef<TextInput>(null);
  useEffect(() => () => Keyboard.dismiss(), []);

  // Blanks do not make a name: '  ' trims to '' and keeps the button disabled.
  const isValid = firstName.trim() !== '';
  // Is false while there is nothing to tell, so the same value serves as the condition and as the
  // text of the live region.
  const problem = isJudged && !isValid && t('onboarding-first-name-error');
  const canSubmit = isValid && !isOffline && !isBusy;
  const submit = () => {
    // Read through the getters at the moment of sending, while `canSubmit` belongs to the last
    // render. That is why the first name is checked again below. ' Ann ' is sent as 'Ann'.
    const names = { firstName: getFirstName().trim(), lastName: getLastName().trim() };
    if (!canSubmit || !names.firstName) return;
    Keyboard.dismiss();
    setIsSent(true);
    onUpdateUserAcc(names);
  };

  // The pre-session goes first, so that the tokens of a half-finished sign-up do not outlast the
  // logout.
  const signOut = () => {
    onClearPreSession();
    onLogout();
  };

  return (
    <StepPage title={t('onboarding-create-account-name')}>
      <View style={styles.form}>
        <Icon name="person" size={28} style={[styles.icon, tintClr.primary]} />
        <View style={styles.fields}>
          <InputField
            {...NAME_FIELD}
            autoFocus={useIsFocused()}
            accessibilityLabel={t('first-name')}
            placeholder={t('first-name')}
            testID="input-first-name"
            returnKeyType={isValid ? 'go' : 'next'}
            inputUnderLineColor={borderClr.primary.borderColor}
            value={firstName}
            onChange={(text) => {
              setFirstName(text);
              // From the first edit on, a field that has been emptied again shows the error.
              // Moving to the last name has the same effect.
              setIsJudged(true);
            }}
            onSubmitEditing={isValid ? submit : () => lastNameField.current?.focus()}
            style={styles.field}
          />
          <SmallLabel text={t('required')} style={textClr.quaternary} />
          <InputField
            {...NAME_FIELD}
            ref={lastNameField}
            accessibilityLabel={t('Last-Name')}
            placeholder={t('Last-Name')}
            testID="input-last-name"
            returnKeyType="go"
            value={lastName}
            onChange={setLastName}
            onFocus={() => setIsJudged(true)}
            onSubmitEditing={submit}
            style={styles.field}
          />
          <LiveRegion role="alert" text={problem} style={styles.problem}>
            {problem && <SmallLabel text={problem} style={textClr.error} />}
          </LiveRegion>
        </View>
      </View>
      <StepButton text={t('sign-in-continue')} testID="link-to-sign-in-continue" disabled={!canSubmit} onPress={submit}>
        {isBusy && <Spinner size="small" color={IS_ULO ? textClr.primary.color : colors.white} />}
      </StepButton>
      <StepButton primary={false} text={t('sign-out-no-dots')} testID="sign-out" onPress={signOut} />
    </StepPage>
  );
}

const styles = StyleSheet.create({
  form: { flexDirection: 'row', alignItems: 'flex-start', gap: space[2], marginTop: space[1] },
  icon: { marginTop: 24 },
  fields: { flex: 1, gap: space[1] },
  field: { width: '100%' },
  // Its room is kept, so that the button does not move when the message comes.
  problem: { minHeight: 20 },
});
