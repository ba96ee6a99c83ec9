import { StyleSheet, View } from 'react-native';
import { StepButton, StepPicture } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { t } from '@/i18n/t';
import { BoxLight } from './BoxLight';

interface LightQuestionProps {
  readonly onSolid: () => void;
  readonly onBlinking: () => void;
  /** In place of the usual words on the two buttons. */
  readonly solidLabel?: string;
  readonly blinkingLabel?: string;
}

/** A steady and a blinking light to choose from, for the middle of a `StepPage` that asks what the box shows. */
export function LightQuestion({
  onSolid,
  onBlinking,
  solidLabel = t('factory-reset-during-onboarding.check-led-btn-solid'),
  blinkingLabel = t('factory-reset-during-onboarding.check-led-btn-blinking'),
}: LightQuestionProps) {
  return (
    <StepPicture>
      <View style={styles.choices}>
        <View style={styles.choice}>
          <BoxLight />
          <StepButton {...SMALL} text={solidLabel} testID="solid-light" onPress={() => onSolid()} />
        </View>
        <View style={styles.choice}>
          <BoxLight isBlinking />
          <StepButton {...SMALL} text={blinkingLabel} testID="blinking-light" onPress={() => onBlinking()} />
        </View>
      </View>
    </StepPicture>
  );
}

const styles = StyleSheet.create({
  choices: { gap: space[3] },
  choice: { alignItems: 'center', gap: 12 },
  button: { width: 200, minHeight: 44 },
});

const SMALL = { largeButton: false, smallButton: true, style: styles.button };
