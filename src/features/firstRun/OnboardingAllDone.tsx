import { useEffect, useState } from 'react';
import { Animated, Image, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { spring } from '@/components/motion/fade';
import { StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import {
  CRH_DEVICE_ICONS_SOURCES,
  DEFAULT_DEVICE_ICON,
  DEVICE_TYPE,
  ONBOARDING_MSGIDS,
  ULO_DEVICE_ICONS_SOURCES,
} from '@/config/constants';
import { byEdition, IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToScene, reset } from '@/navigation/nav';
import { type ScreenProps, useIsFocused } from '@/navigation/screens';
import { navigationLogsUpload } from '@/net/logs/records';
import { reducesMotion } from '@/platform/appearance';
import { feelSuccess } from '@/platform/haptics';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { getCurrentDeviceObject } from '@/store/selectors';

const TIME_ON_SHOW = 3000;

const EDITION_PICTURE = byEdition({
  ulo: ULO_DEVICE_ICONS_SOURCES[DEVICE_TYPE.ZEPH],
  crh: CRH_DEVICE_ICONS_SOURCES[DEVICE_TYPE.ARVEN],
  pvo: DEFAULT_DEVICE_ICON,
});

/** Ends every set-up, and opens the tabs by itself. While the lock or a dialog covers it, it neither begins nor leaves. */
export function OnboardingAllDone({ params }: ScreenProps) {
  const { tintClr } = useTheme();
  const { type } = useSelector(getCurrentDeviceObject);
  const isFocused = useIsFocused();
  const [scale] = useState(() => new Animated.Value(reducesMotion() ? 1 : 0.3));
  const [hasBegun, setHasBegun] = useState(false);
  const [isOver, setIsOver] = useState(false);
  if (isFocused && !hasBegun) setHasBegun(true);

  useEffect(() => {
    if (!hasBegun) return;
    navigationLogsUpload(ONBOARDING_MSGIDS.ONBOARDING_FINISHED_PAGE_RENDERED);
    if (IS_ULO) store.dispatch(settingsActions.onAddDevicesToOtaBucket());
    spring(scale).start();
    feelSuccess();
    const timer = setTimeout(() => setIsOver(true), TIME_ON_SHOW);
    return () => clearTimeout(timer);
  }, [hasBegun, scale]);

  useEffect(() => {
    if (!isOver || !isFocused) return;
    reset('lightbox');
    navToScene(IS_PVO ? 'activity' : 'mediaView');
  }, [isOver, isFocused]);

  const picture = CRH_DEVICE_ICONS_SOURCES[`${type}`] ?? (params.pvoType ? undefined : EDITION_PICTURE);
  return (
    <StepPage worksOffline title={t('onboarding-setup-complete')}>
      {IS_PVO && <StepText text={t('onboarding-setup-complete-description')} />}
      <StepPicture>
        <Animated.View style={{ transform: [{ scale }] }}>
          <Icon name="done" size={56} style={tintClr.theme} />
        </Animated.View>
        {picture && <Image aria-hidden source={picture} resizeMode="contain" style={styles.box} />}
      </StepPicture>
    </StepPage>
  );
}

const styles = StyleSheet.create({
  box: { width: 150, height: 230, marginTop: space[3], marginBottom: 96 },
});
