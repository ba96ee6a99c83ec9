// Before iOS 11 only a change of place woke the app for the backup. These steps ask for the location there.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog } from '@/components/dialogs/Dialog';
import { Illustration } from '@/components/list/Illustration';
import { Pager } from '@/components/page/Pager';
import { StepButton, StepText } from '@/components/page/StepPage';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { space } from '@/components/theme/metrics';
import { phoneSystem } from '@/config/checks';
import { t } from '@/i18n/t';
import { Drawing, Memories, Step } from './Step';
import { product } from './sharedSteps';

const SLIDES = [
  ['appOpen', () => t('ftue.background-backup-modal-1', { platform: phoneSystem.name })],
  ['location', () => t('ftue.background-backup-modal-2')],
  ['privacy', () => t('ftue.background-backup-modal-3')],
] as const;

interface BackgroundBackupProps {
  readonly onSkip: () => void;
  readonly onLocationPermissions: () => void;
  /** With it only the first slide shows, and nothing is asked for. */
  readonly onContinueAfterBackupEducationInfoOnly?: () => void;
}

export function BackgroundBackupFTUE(props: BackgroundBackupProps) {
  const { onSkip, onLocationPermissions, onContinueAfterBackupEducationInfoOnly: onUnderstood } = props;
  const [slide, setSlide] = useState<number>();
  const isLast = slide === SLIDES.length - 1;
  return (
    <>
      <Step
        title={t('ftue.get-most-from-backup')}
        paragraphs={[t('ftue.get-most-from-backup-description')]}
        picture={<Memories />}
        main={{ text: t('ftue.continue'), testID: 'link-to-continue-1', onPress: () => setSlide(0) }}
      />
      {slide !== undefined && (
        <Dialog title={t('ftue.continuous-backup')}>
          <Pager index={slide} says={SLIDES[slide]?.[1]() ?? ''} onSwipe={setSlide}>
            {SLIDES.slice(0, onUnderstood ? 1 : undefined).map(([picture, text]) => (
              <View key={picture} style={styles.slide}>
                <Illustration name={picture} size={140} />
                <StepText text={text()} style={styles.text} />
              </View>
            ))}
          </Pager>
          {onUnderstood ? (
            <StepButton text={t('ok')} testID="button-ok" onPress={onUnderstood} />
          ) : (
            <>
              <StepButton
                text={t(isLast ? 'allow' : 'next')}
                testID="button-next"
                onPress={isLast ? onLocationPermissions : () => setSlide(slide + 1)}
              />
              <StepButton primary={false} text={t('skip')} testID="button-skip" onPress={onSkip} />
            </>
          )}
        </Dialog>
      )}
    </>
  );
}

interface Refusable {
  readonly onRefuse: () => void;
}

const refusal = (onPress: () => void) => ({ text: t('ftue.backup-refuse'), testID: 'link-to-backup-refuse', onPress });

export const ContinuousBackupStep = ({ onTurnOn, onRefuse }: Refusable & { readonly onTurnOn: () => void }) => (
  <Step
    title={t('ftue.continuous-backup')}
    paragraphs={[
      t('ftue.continuous-backup-description-1'),
      t('ftue.continuous-backup-description-2'),
      t('ftue.continuous-backup-description-3', product),
    ]}
    picture={<Drawing name="fastBackup" />}
    main={{ text: t('ftue.turn-on'), testID: 'turn-on', onPress: onTurnOn }}
    second={refusal(onRefuse)}
  />
);

export const AccessRecommendedStep = ({ onRefuse }: Refusable) => (
  <Step
    title={t('ftue.access-recommended')}
    paragraphs={[
      t('ftue.access-recommended-description-1', product),
      t('ftue.access-recommended-description-2', product),
    ]}
    picture={<Drawing name="location" />}
    note={t('ftue.access-recommended-description-3')}
    main={{ text: t('ftue.settings'), testID: 'settings', onPress: goToSettings }}
    second={refusal(onRefuse)}
  />
);

const styles = StyleSheet.create({
  slide: { alignItems: 'center', gap: space[2] },
  text: { textAlign: 'center' },
});
