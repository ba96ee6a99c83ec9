/*
 * Lays out the landing page: a picture behind everything, the buttons in front, and a veil while a
 * sign-in is running. The edition decides between buttons straight on the picture and buttons on a
 * panel at the bottom. Being offline and signing in are read from the store, so the page keeps no
 * state of its own.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { Page } from '@/components/page/Page';
import { BusyVeil } from '@/components/page/Spinner';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsOffline, getIsSigningIn } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { GetStartedButton, NoAccountButton, SignInButton } from './buttons';
import { LandingPicture } from './LandingPicture';

/** The first page of somebody who is not signed in. */
export function LandingPage() {
  const isSigningIn = useSelector(getIsSigningIn);
  const { onCheckFingerPrint } = useActions(settingsActions);
  useEffect(() => {
    // Runs after the first render, and again only if `useActions` hands out another function.
    onCheckFingerPrint();
  }, [onCheckFingerPrint]);

  return (
    <Page>
      <LandingPicture />
      {IS_PVO ? <ButtonsOnPicture /> : <ButtonsOnPanel />}
      {isSigningIn && <BusyVeil />}
    </Page>
  );
}

const ButtonsOnPicture = () => (
  <>
    <View style={styles.underStatusBar}>
      <Notice />
    </View>
    <View style={styles.spacer} />
    <View style={styles.buttons}>
      <SignInButton />
      <NoAccountButton />
    </View>
  </>
);

function ButtonsOnPanel() {
  const { bgClr } = useTheme();
  return (
    <>
      <View style={styles.spacer} />
      <View style={[styles.buttons, styles.panel, bgClr.primary]}>
        <Notice />
        <GetStartedButton />
        <SignInButton />
      </View>
    </>
  );
}

/**
 * Without a notice no View is left either, as an empty one would still take a gap of 12 in the
 * panel.
 */
const Notice = () =>
  useSelector(getIsOffline) && (
    <View style={styles.notice}>
      <ToastInternetConnection />
    </View>
  );

/**
 * Both places of the notice have 24 of padding at the sides. A page 360 wide leaves it 312; one
 * 800 wide would leave 752, so it stops at 400 and is centred.
 */
const styles = StyleSheet.create({
  underStatusBar: { marginTop: 60, paddingHorizontal: 24 },
  spacer: { flex: 1 },
  buttons: { gap: 12, padding: 24 },
  panel: { borderTopLeftRadius: 28, borderTopRightRadius: 28 },
  notice: { alignSelf: 'center', width: '100%', maxWidth: 400, borderRadius: 12, overflow: 'hidden' },
});
