import { type ReactNode, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import singleDrive from '@/assets/crh/devices/single-drive.png';
import { leading } from '@/components/button/leading';
import { StepButton, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { CRH_DEVICE_ICONS_SOURCES } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { multiDevice, onBoarding } from '@/store/actions/box/onboarding';
import { getDeviceIdViaLocalAttachment } from '@/store/selectors';
import type { FoundDeviceRecord } from '@/store/state/box/onboarding';
import { useActions } from '@/store/useActions';
import { onboardingSelector } from '../selectors';

const idOf = (box: FoundDeviceRecord) => box.deviceId ?? box.id ?? '';

/** The one box that a search has found, or a list of them to choose from. */
export function FoundBoxes({ onNotMine }: { readonly onNotMine: () => void }) {
  const { localDevicesFound: boxes, localAttachmentSpinner, hasCurrentDeviceId } = useSelector(onboardingSelector);
  const attachedId = useSelector(getDeviceIdViaLocalAttachment);
  const { onLocalCodeAttachment } = useActions(onBoarding);
  const { onMultiDeviceAttachToDeviceId } = useActions(multiDevice);
  const [chosenId, setChosenId] = useState<string>();
  // The page stays for a moment after the box is attached, and a second attach would be refused.
  const isBusy = localAttachmentSpinner || (!!chosenId && chosenId === attachedId);

  function choose(box: FoundDeviceRecord) {
    const deviceId = idOf(box);
    setChosenId(deviceId);
    if (hasCurrentDeviceId) onMultiDeviceAttachToDeviceId(deviceId);
    onLocalCodeAttachment({ localCode: box.localCode, deviceId });
  }

  const attaching = (box: FoundDeviceRecord) => ({
    text: t('sign-in-continue'),
    testID: `attach-${idOf(box)}`,
    disabled: isBusy,
    isBusy: isBusy && idOf(box) === chosenId,
    onPress: leading(() => choose(box)),
  });
  const notMine = (text: string) => (
    <StepButton primary={false} text={text} testID="not-my-device" disabled={isBusy} onPress={onNotMine} />
  );

  const [only, second] = boxes;
  if (only && !second) {
    return (
      <StepPage title={t(`device-found.${PROJECT_TYPE}`, { productName: DEFAULT_PHYSICAL_DEVICE_NAME })}>
        <StepPicture>
          <FoundBox box={only} />
        </StepPicture>
        <StepButton {...attaching(only)} />
        {notMine(t('not-my-device'))}
      </StepPage>
    );
  }
  return (
    <StepPage
      title={t('choose-your-device', { productName: DEFAULT_DEVICE_NAME })}
      foot={notMine(t('dont-see-my-device'))}
    >
      {boxes.map((box) => (
        <FoundBox key={idOf(box)} box={box}>
          <StepButton
            {...attaching(box)}
            accessibilityLabel={`${t('sign-in-continue')}: ${box.name ?? box.securityCode}`}
            largeButton={false}
            smallButton
            style={styles.rowButton}
            btnCntStl={styles.rowButtonContent}
          />
        </FoundBox>
      ))}
    </StepPage>
  );
}

/** A box with its name and the code on its label. With a button it is a row of the list. */
function FoundBox({ box, children }: { readonly box: FoundDeviceRecord; readonly children?: ReactNode }) {
  const { textClr, borderClr } = useTheme();
  const isRow = !!children;
  const source = CRH_DEVICE_ICONS_SOURCES[box.type ?? ''] ?? singleDrive;
  return (
    <View style={isRow ? [styles.row, borderClr.quaternary] : styles.alone}>
      <View style={!isRow && styles.glow}>
        <Image aria-hidden source={source} style={isRow ? styles.rowPicture : styles.picture} />
      </View>
      <View style={isRow ? styles.beside : styles.beneath}>
        {box.name ? <StepText text={box.name} style={[styles.name, textClr.primary]} /> : null}
        <StepText truncate text={box.securityCode} style={styles.code} />
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  alone: { alignItems: 'center', gap: space[3], maxWidth: '100%' },
  glow: { padding: 28, borderRadius: 118, backgroundColor: `${colors.default}1f` },
  picture: { width: 180, height: 180 },
  beneath: { alignItems: 'center', gap: 4, maxWidth: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', padding: space[1], borderWidth: 1, borderRadius: 20 },
  rowPicture: { width: 124, height: 124 },
  beside: { flex: 1, gap: 2, paddingVertical: space[1] },
  rowButton: { alignSelf: 'flex-start', width: 'auto', minHeight: 44, marginTop: space[1] },
  rowButtonContent: { paddingHorizontal: 4 },
  name: { fontSize: 17, fontWeight: '700' },
  code: { letterSpacing: 1.5 },
});
