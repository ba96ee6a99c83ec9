/*
 * Shows the backup tips as a dialog that is paged by its button. The list of tips drives
 * everything: its length decides which page is last, and its entries supply the pictures, the
 * texts and what the pager says. The current step is local state, so a newly mounted dialog starts
 * at the first tip.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Dialog } from '@/components/dialogs/Dialog';
import { Illustration } from '@/components/list/Illustration';
import { Pager } from '@/components/page/Pager';
import { StepButton, StepText } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { PROJECT_TYPE } from '@/config/flags';
import { isIPhone55sSE } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { autoBackupTips } from '@/store/actions/content/uploads';
import { useActions } from '@/store/useActions';

const product = { productName: DEFAULT_DEVICE_NAME };

/**
 * The texts are functions so that they are translated at render and not while the module loads.
 * The picture name also serves as the React key and must stay unique.
 */
const TIPS = [
  ['fastBackup', () => t('auto-backup-tips-text-1')],
  ['charging', () => t('auto-backup-tips-text-2')],
  ['onNetwork', () => t(`auto-backup-tips-text-3.${PROJECT_TYPE}`, product)],
  ['appOpen', () => t('auto-backup-tips-text-4', product)],
] as const;

/** Four pages on how a long backup ends sooner. Only the button of the last one closes them. */
export function AutoBackupTips() {
  const { onAutoBackupTipsHide } = useActions(autoBackupTips);
  const [step, setStep] = useState(0);
  // Keeps the step in range, because the button moves on only while this is false. With four tips
  // the last step is 3.
  const isLast = step === TIPS.length - 1;
  const says = TIPS[step]?.[1]() ?? '';
  return (
    <Dialog title={t('auto-backup-tips-title')}>
      <ScrollView>
        <Pager index={step} says={says}>
          {TIPS.map(([picture, text]) => (
            <View key={picture} style={styles.tip}>
              <Illustration name={picture} size={isIPhone55sSE ? 110 : 150} />
              <StepText text={text()} style={styles.text} />
            </View>
          ))}
        </Pager>
      </ScrollView>
      <StepButton
        text={t(isLast ? 'auto-backup-tips-got-it' : 'auto-backup-tips-next')}
        accessibilityLabel={t('auto-backup-tips-next')}
        testID="link-to-start-backup"
        onPress={() => (isLast ? onAutoBackupTipsHide() : setStep(step + 1))}
      />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  tip: { alignItems: 'center', gap: space[2] },
  text: { textAlign: 'center' },
});
