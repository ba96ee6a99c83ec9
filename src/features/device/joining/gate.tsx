// What somebody sees who has asked to join a box: the wait, and its two ends.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { useStepName } from '@/components/dialogs/layers';
import type { IllustrationName } from '@/components/list/Illustration';
import { useBackButton } from '@/components/page/backButton';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BELOW_BUTTONS, StepButton, StepDrawing, StepText } from '@/components/page/StepPage';
import { Scroller } from '@/components/rows/Scroller';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { IS_DEVICE_SWITCHING_ON } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { session } from '@/store/actions/app/session';
import { attachmentStatus } from '@/store/actions/box/devices';
import { onBoarding } from '@/store/actions/box/onboarding';
import { getAttachmentRefreshState, getIsOffline } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { attachmentBody, getDoesUserHasAtleastOneApprovedDevice, hasCurrentDeviceId } from './selectors';

interface StatusPageProps {
  readonly bar?: ReactNode;
  readonly heading?: string;
  readonly picture?: IllustrationName;
  readonly text?: string;
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
  /** The buttons. */
  readonly children?: ReactNode;
}

function StatusPage({ bar, heading, picture, text, refreshing, onRefresh, children }: StatusPageProps) {
  const { textClr } = useTheme();
  const isOffline = useSelector(getIsOffline);
  useStepName(heading);
  return (
    <Page>
      {bar}
      {isOffline && <ToastInternetConnection />}
      <Scroller refreshing={refreshing} onRefresh={onRefresh} contentContainerStyle={styles.column}>
        <View style={styles.middle}>
          {picture && <StepDrawing name={picture} />}
          {heading ? (
            <BaseText role="heading" text={heading} style={[textStyles.headerTitle, styles.centred, textClr.primary]} />
          ) : null}
          {text ? <StepText text={text} style={styles.centred} /> : null}
        </View>
        <View style={styles.buttons}>{children}</View>
      </Scroller>
    </Page>
  );
}

/** By way of the tabs, so that closing the settings leads into the app. */
function openSettings() {
  navToScene('activity');
  navToScene('settings');
}

function CloseButton({ onPress }: { readonly onPress: () => void }) {
  useBackButton(onPress);
  return <IconButton name="close" accessibilityLabel={t('settings')} onPress={onPress} />;
}

/** The gate. It never opens itself: each new list of boxes decides whether the wait is over. */
export function AttachmentStatus() {
  const { onRefreshStarted } = useActions(attachmentStatus);
  const { onClearOnboardingState } = useActions(onBoarding);
  const { onLogout } = useActions(session);
  const reason = useSelector(attachmentBody);
  const mayGoBack = useSelector(hasCurrentDeviceId) && IS_DEVICE_SWITCHING_ON;
  const isRefreshing = useSelector(getAttachmentRefreshState);

  const changeDevice = () => {
    onClearOnboardingState();
    openSettings();
  };
  return (
    <StatusPage
      bar={mayGoBack && <NavigationBar noBorder right={<CloseButton onPress={changeDevice} />} />}
      heading={reason && t(reason.header)}
      picture={reason?.pending ? 'awaitingApproval' : undefined}
      text={reason && t(reason.body)}
      refreshing={isRefreshing}
      onRefresh={() => onRefreshStarted()}
    >
      {mayGoBack && <StepButton text={t('approve-page-change-device')} testID="change-device" onPress={changeDevice} />}
      <StepButton primary={false} text={t('sign-out-no-dots')} testID="gate-sign-out" onPress={() => onLogout()} />
    </StatusPage>
  );
}

export function SecondaryUserDeniedComponent() {
  const { onLogout } = useActions(session);
  const hasOtherBox = useSelector(getDoesUserHasAtleastOneApprovedDevice);
  return (
    <StatusPage heading={t('approval-denied-heading')} picture="denied" text={t('approval-denied')}>
      <StepButton
        text={t(hasOtherBox ? 'approval-denied-connect-button' : 'approval-denied-connect-button-2')}
        testID="leave-denied"
        onPress={() => (hasOtherBox ? openSettings() : onLogout())}
      />
    </StatusPage>
  );
}

export const SecondaryUserApproved = () => (
  <StatusPage
    bar={<NavigationBar noBorder title={t('request-approved')} />}
    picture="approved"
    text={t('You are approved')}
  />
);

const styles = StyleSheet.create({
  column: {
    flexGrow: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: 520,
    padding: space[3],
    paddingBottom: BELOW_BUTTONS,
  },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space[2], paddingBottom: space[4] },
  centred: { textAlign: 'center' },
  buttons: { gap: space[2] },
});
