import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { useStepName } from '@/components/dialogs/layers';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { StepButton, StepPage, StepText } from '@/components/page/StepPage';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import type { DRIVE_MODE } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, PRODUCT_WEBSITE } from '@/config/products';
import { NumericKeyboard } from '@/features/passcode/NumericKeyboard';
import { Shake } from '@/features/passcode/PasscodeEntry';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { readOut } from '@/platform/appearance';
import { settingsActions } from '@/store/actions/app/settings';
import { getEraseAllDataOngoingRequests } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { CODE_LENGTH, useVerifyCode } from './code';

type DiskMode = keyof typeof DRIVE_MODE | undefined;

const BOXES = Array.from({ length: CODE_LENGTH }, (_, box) => box);

const leave = () => close('verifyAction');
const CloseButton = () => <IconButton name="close" accessibilityLabel={t('close')} onPress={leave} />;

/** The last gate before a box is erased, whether for good or for another mode of its drives. */
export function VerifyAction({ params }: ScreenProps) {
  const [isConfirmed, setIsConfirmed] = useState(false);
  if (!isConfirmed) return <CodeStep onConfirmed={() => setIsConfirmed(true)} />;
  return <EraseStep diskMode={params.diskMode as DiskMode} />;
}

function CodeStep({ onConfirmed }: { readonly onConfirmed: () => void }) {
  const { bgClr, borderClr, textClr } = useTheme();
  const { code, typed, misses, type, erase } = useVerifyCode(onConfirmed, leave);
  useStepName(t('we-want-be-sure'));
  useEffect(() => readOut(code), [code]);
  return (
    <Page edges={OPEN_BOTTOM}>
      <NavigationBar noBorder right={<CloseButton />} />
      <ScrollView tabIndex={0} style={styles.texts} contentContainerStyle={styles.column}>
        <BaseText
          role="heading"
          text={t('we-want-be-sure')}
          style={[textStyles.headerTitle, styles.centred, textClr.primary]}
        />
        <StepText text={t('factory-reset-are-you-sure-note-second')} style={styles.centred} />
        <StepText
          text={t('factory-reset-are-you-sure-note-third')}
          style={[styles.centred, styles.bold, textClr.error]}
        />
        <StepText text={t('enter-verify-code')} style={styles.centred} />
      </ScrollView>
      <View style={styles.entry}>
        <Shake count={misses}>
          <BaseText aria-live="polite" testID="verify-code" text={code} style={[styles.code, textClr.primary]} />
        </Shake>
        <View testID="typed-code" style={styles.boxes}>
          {BOXES.map((box) => (
            <View
              key={box}
              style={[styles.box, bgClr.secondary, box === typed.length ? borderClr.theme : borderClr.quaternary]}
            >
              <BaseText text={typed[box] ?? ''} allowFontScaling={false} style={[styles.digit, textClr.primary]} />
            </View>
          ))}
        </View>
      </View>
      <NumericKeyboard onKeyPress={type} onDelete={erase} />
    </Page>
  );
}

function EraseStep({ diskMode }: { readonly diskMode: DiskMode }) {
  const { onFactoryResetDevice } = useActions(settingsActions);
  const { textClr } = useTheme();
  const isErasing = useSelector(getEraseAllDataOngoingRequests);
  const consequences = [
    t('logged-out'),
    t('device-will-restart'),
    t(`after-factory-reset.${PROJECT_TYPE}`, { PRODUCT_WEBSITE }),
  ];
  const button = (
    <StepButton
      text={t('factory-reset')}
      testID="factory-reset"
      disabled={isErasing}
      isBusy={isErasing}
      onPress={() => onFactoryResetDevice(diskMode)}
    />
  );

  return (
    <StepPage title={t('whats-next')} right={<CloseButton />} foot={button}>
      <StepText text={t('hit-factory-reset')} />
      {consequences.map((text, at) => (
        <View key={text} style={styles.item}>
          <StepText text={`${at + 1}.`} style={[styles.bold, textClr.primary]} />
          <StepText text={text} style={[styleAtoms.flx1, textClr.primary]} />
        </View>
      ))}
      {diskMode ? (
        <StepText>
          <BaseText text={t('reset-entire-process-drive-switch1')} style={[styles.bold, textClr.primary]} />
          {t('reset-entire-process-drive-switch2', { productName: DEFAULT_DEVICE_NAME })}
        </StepText>
      ) : (
        <StepText text={t('reset-entire-process')} />
      )}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  // On a low screen the texts give way, and the code stays in view above the keypad.
  texts: { flexGrow: 0, flexShrink: 1 },
  column: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 520,
    gap: space[1],
    paddingHorizontal: space[3],
  },
  centred: { textAlign: 'center' },
  bold: { fontWeight: '700' },
  entry: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space[1], paddingVertical: space[1] },
  code: { fontSize: 34, lineHeight: 44, fontWeight: '700', letterSpacing: 6 },
  boxes: { flexDirection: 'row', gap: space[1] },
  box: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 12 },
  digit: { fontSize: 24, lineHeight: 30, fontWeight: '600' },
  item: { flexDirection: 'row', gap: space[1] },
});
