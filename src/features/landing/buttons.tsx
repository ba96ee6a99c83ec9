/*
 * The buttons of the landing page, each of which dispatches the sign-in action or opens a scene.
 * They take no props: edition, theme and connection are read here, so the page only has to place
 * them. While a sign-in is running all of them are disabled, so that it cannot be started twice or
 * left halfway.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { PRODUCT_FAMILY } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { session } from '@/store/actions/app/session';
import { getIsOffline, getIsSigningIn, getThemeColor } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** What leads to a web page needs a connection. */
const useIsBlocked = () => {
  // Both are read before they are combined. Calling the second hook behind `||` would skip it
  // while offline and break the order of hooks between renders.
  const isOffline = useSelector(getIsOffline);
  const isSigningIn = useSelector(getIsSigningIn);
  return isOffline || isSigningIn;
};

export function SignInButton() {
  const { onLoginPressed } = useActions(session);
  const { bgClr } = useTheme();
  return (
    <Button
      largeButton
      primary={false}
      text={upperCase(t(IS_PVO ? 'sign-in-pvo' : 'sign-in'))}
      accessibilityLabel={t('link-to-sign-in-a11y', { PRODUCT_FAMILY })}
      testID="link-to-sign-in-page"
      disabled={useIsBlocked()}
      onPress={onLoginPressed}
      style={IS_PVO ? bgClr.primary : bgClr.transparent}
    />
  );
}

export const GetStartedButton = () => (
  <Button
    largeButton
    text={upperCase(t('get-started'))}
    accessibilityLabel={t('link-to-get-started-a11y', { PRODUCT_FAMILY })}
    testID="link-to-setup-device"
    disabled={useIsBlocked()}
    onPress={() => navToScene('createAccountA0')}
  />
);

/**
 * Asks only whether a sign-in is running, not `useIsBlocked`, so it still works offline. The scene
 * gets the current theme colour as a parameter.
 */
export function NoAccountButton() {
  const themeColor = useSelector(getThemeColor);
  const { bgClr } = useTheme();
  return (
    <Button
      largeButton
      text={upperCase(t('dont-have-account-pvo'))}
      accessibilityLabel={t('dont-have-account-pvo')}
      testID="link-to-i-dont-have-an-account"
      disabled={useSelector(getIsSigningIn)}
      onPress={() => navToScene('cannotSignIn', { noAccount: true, themeColor })}
      style={[bgClr.transparent, styles.flat]}
    />
  );
}

/**
 * Without a fill, the button should not cast a shadow on the picture.
 */
const styles = StyleSheet.create({
  flat: { boxShadow: 'none' },
});
