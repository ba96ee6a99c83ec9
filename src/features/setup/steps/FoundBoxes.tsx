import { StyleSheet, View } from 'react-native';
import { StepButton, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { DEVICE_NAME_ZEPH } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { snToStr } from '../link/formats';
import { BoxPicture } from './Notice';

export interface FoundBox {
  readonly id: string;
  /** Over Bluetooth a box tells only the end of it. */
  readonly serialNumber?: string;
  /** In place of the model's. */
  readonly name?: string;
}

interface FoundBoxesProps {
  readonly boxes: readonly FoundBox[];
  /** The box that has been chosen and is being reached. Meanwhile the buttons rest. */
  readonly busyId?: string;
  readonly onChoose: (id: string) => void;
  readonly onNotMine: () => void;
}

/** One box to confirm, or several to choose from. */
export function FoundBoxes({ boxes, busyId, onChoose, onNotMine }: FoundBoxesProps) {
  const { textClr } = useTheme();
  const only = boxes.length === 1 ? boxes[0] : undefined;
  const found = t(`zeph.device-found.${PROJECT_TYPE}`);

  const choice = ({ id, serialNumber }: FoundBox) => ({
    text: t('zeph.continue'),
    accessibilityLabel: only ? found : `${found} ${snToStr(serialNumber)}`,
    testID: `choose-${id}`,
    disabled: !!busyId,
    isBusy: busyId === id,
    onPress: () => onChoose(id),
  });

  const foot = (
    <>
      {only && <StepButton {...choice(only)} />}
      <StepButton
        primary={false}
        text={t(only ? 'zeph.not-my-device' : 'zeph.i-dont-see-my-device')}
        testID="not-my-device"
        disabled={!!busyId}
        onPress={() => onNotMine()}
      />
    </>
  );

  if (only) {
    return (
      <StepPage title={found} foot={foot} worksOffline>
        <StepText truncate text={snToStr(only.serialNumber)} />
        <StepPicture>
          <BoxPicture size={isTablet ? 380 : 280} />
        </StepPicture>
      </StepPage>
    );
  }
  return (
    <StepPage title={t(`zeph.choose-your-device.${PROJECT_TYPE}`)} foot={foot} worksOffline>
      {boxes.map((box) => (
        <View key={box.id} style={styles.row}>
          <BoxPicture size={120} />
          <View style={styles.about}>
            <BaseText truncate text={box.name ?? DEVICE_NAME_ZEPH} style={[styles.name, textClr.primary]} />
            <StepText truncate text={snToStr(box.serialNumber)} />
            <StepButton {...choice(box)} largeButton={false} smallButton style={styles.button} />
          </View>
        </View>
      ))}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space[2], paddingVertical: space[1] },
  about: { flex: 1, gap: 2 },
  name: { fontSize: 24, fontWeight: '700' },
  button: { alignSelf: 'flex-start', width: 190, minHeight: 44, marginTop: space[1] },
});
