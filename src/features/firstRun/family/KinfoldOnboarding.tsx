// Tells somebody who has just set a ulo up about the family feed, and lets them invite the first people.
import { type ReactNode, useEffect, useState } from 'react';
import { Dimensions, ScrollView, StyleSheet, View } from 'react-native';
import clip1 from '@/assets/ulo/clips/clip-1.mp4';
import clip2 from '@/assets/ulo/clips/clip-2.mp4';
import clip3 from '@/assets/ulo/clips/clip-3.mp4';
import clip4 from '@/assets/ulo/clips/clip-4.mp4';
import clip5 from '@/assets/ulo/clips/clip-5.mp4';
import { Button } from '@/components/button/Button';
import { Touchable } from '@/components/button/Touchable';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { Pager } from '@/components/page/Pager';
import { StepButton, StepDrawing, StepPicture } from '@/components/page/StepPage';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { FamilyTabInviteMembers } from '@/features/family/members/FamilyTabInviteMembers';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { lockToLandscape, lockToPortrait, unlockAllOrientations } from '@/platform/orientation';
import { localytics } from '@/store/actions/app/diagnostics';
import { useActions } from '@/store/useActions';
import { markFinished, useOnce } from '../sharedSteps';
import { KinfoldVideo } from './KinfoldVideo';

const CLIPS = [
  ['onboarding-kinfold.title-1', clip1],
  ['onboarding-kinfold.title-2', clip2],
  ['onboarding-kinfold.title-3', clip3],
  ['onboarding-kinfold.title-4', clip4],
  ['onboarding-kinfold.title-5', clip5],
] as const;

function holdTablet() {
  if (!isTablet) return;
  const { width, height } = Dimensions.get('window');
  (width > height ? lockToLandscape : lockToPortrait)();
  return unlockAllOrientations;
}

export function KinfoldOnboarding() {
  const { bgClr } = useTheme();
  const { onKinfoldOnboardingSendInfo } = useActions(localytics);
  const [slide, setSlide] = useState(0);
  const [isInviting, setIsInviting] = useState(false);
  const once = useOnce();
  useEffect(holdTablet, []);

  function finish() {
    markFinished();
    navToScene('onboardingAllDone');
  }
  const putOff = () =>
    once(() => {
      onKinfoldOnboardingSendInfo(LOCALYTICS_EVENT_TYPE.notification_kinfold_later);
      finish();
    });

  if (isInviting) {
    return (
      <FamilyTabInviteMembers
        kinfoldOnboarding
        heading={<Title text={t('onboarding-kinfold.title-7')} style={styles.inviteTitle} />}
        goToAllDonePage={() => once(finish)}
        closeInviteScreen={() => setIsInviting(false)}
      />
    );
  }

  const isLast = slide === CLIPS.length;
  const next = !isLast && (
    <Button
      smallButton
      primary={false}
      text={upperCase(t('next'))}
      accessibilityLabel={t('next')}
      testID="next"
      onPress={() => setSlide(slide + 1)}
      style={[styles.next, bgClr.transparent]}
      btnCntStl={styles.bare}
      textStyles={styles.bare}
    />
  );
  // Out of sight, the last slide must not take the keyboard's focus.
  const whenLast = { disabled: !isLast, disabledStyles: styles.undimmed };
  const invite = { ...whenLast, onPress: () => setIsInviting(true) };
  return (
    <Page>
      <NavigationBar noBorder defaultLeft={slide > 0} leftOnPress={() => setSlide(Math.max(0, slide - 1))} />
      <Pager
        index={slide}
        says={t(CLIPS[slide]?.[0] ?? 'onboarding-kinfold.title-6')}
        onSwipe={isIOS ? setSlide : undefined}
        next={next}
        style={styles.pager}
      >
        {CLIPS.map(([title, clip], at) => (
          <KinfoldOnboardingItem key={title} title={t(title)}>
            <StepPicture>
              <View style={styles.clip}>
                {/* Android has few decoders, so only the clip on show gets one. */}
                {(isIOS || at === slide) && <KinfoldVideo clip={clip} paused={at !== slide} />}
              </View>
            </StepPicture>
          </KinfoldOnboardingItem>
        ))}
        <KinfoldOnboardingItem
          title={t('onboarding-kinfold.title-6')}
          foot={
            <>
              <StepButton {...invite} text={t('invite-someone')} testID="invite-someone" />
              <StepButton {...whenLast} primary={false} text={t('later')} testID="later" onPress={putOff} />
            </>
          }
        >
          <StepPicture>
            <Touchable disabled={!isLast} onPress={invite.onPress} accessibilityLabel={t('onboarding-kinfold.title-7')}>
              <StepDrawing name="invite" />
            </Touchable>
          </StepPicture>
        </KinfoldOnboardingItem>
      </Pager>
    </Page>
  );
}

function Title({ text, style }: { readonly text: string; readonly style: object }) {
  const { textClr } = useTheme();
  return <BaseText role="heading" text={text} style={[textStyles.headerTitle, styles.title, textClr.primary, style]} />;
}

interface ItemProps {
  readonly title: string;
  /** Stays in view below what scrolls. */
  readonly foot?: ReactNode;
  readonly children: ReactNode;
}

const KinfoldOnboardingItem = ({ title, foot, children }: ItemProps) => (
  <>
    <ScrollView contentContainerStyle={styles.slide}>
      <Title text={title} style={styles.slideTitle} />
      {children}
    </ScrollView>
    {foot && <View style={styles.foot}>{foot}</View>}
  </>
);

const styles = StyleSheet.create({
  pager: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: 520, paddingBottom: space[2] },
  slide: { flexGrow: 1, gap: space[2], paddingHorizontal: space[3], paddingTop: space[3] },
  foot: { gap: space[2], paddingHorizontal: space[3], paddingTop: space[2] },
  title: { textAlign: 'left' },
  // Room for the longest, so that the clips stand at the same height.
  slideTitle: { minHeight: 100 },
  inviteTitle: { paddingHorizontal: space[2], paddingTop: space[3] },
  clip: { width: '100%', aspectRatio: 1, borderRadius: 20, overflow: 'hidden', backgroundColor: '#f6ebdd' },
  next: {
    alignSelf: 'flex-end',
    marginRight: space[2],
    minWidth: MIN_TOUCH_SIZE,
    minHeight: MIN_TOUCH_SIZE,
    ...(isTablet && { width: 'auto' }),
  },
  // Beside the dots a phone has just room for the word, and would break “SIGUIENTE”.
  bare: { paddingHorizontal: 0 },
  undimmed: { opacity: 1 },
});
