import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { IllustrationName } from '@/components/list/Illustration';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { useTheme } from '@/components/theme/useTheme';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { t } from '@/i18n/t';
import { LightQuestion } from './LightQuestion';

interface DeviceAlreadySetUpProps {
  /** The address to which the owner of the box is to send an invitation. */
  readonly email?: string;
  readonly onLogout: () => void;
  readonly onContactSupport: () => void;
  /** The box has been reset, so another try may succeed. */
  readonly onSolidLedSelected: () => void;
  readonly onBlinkingLedSelected: () => void;
}

/** The steps, by the name that their texts have, each with the one that going back leads to. */
const STEP_BEFORE = {
  'select-type': undefined,
  'reset-to-factory': 'select-type',
  'device-already-set-up': 'select-type',
  'resetting-device': 'reset-to-factory',
  'check-led': 'resetting-device',
} as const;

type Step = keyof typeof STEP_BEFORE;

const TEXTS = 'factory-reset-during-onboarding';

const picture = (name: IllustrationName) => (
  <StepPicture>
    <StepDrawing name={name} />
  </StepPicture>
);

/** The box belongs to somebody else: a new one has to be reset first, and any other is joined by invitation. */
export function DeviceAlreadySetUp(props: DeviceAlreadySetUpProps) {
  const { textClr } = useTheme();
  const [step, setStep] = useState<Step>('select-type');
  const next = (to: Step, text: string, primary = true) => (
    <StepButton primary={primary} text={text} testID={`to-${to}`} onPress={() => setStep(to)} />
  );
  const help = (
    <StepButton
      primary={false}
      text={t('zeph.need-help')}
      testID="need-help"
      onPress={() => props.onContactSupport()}
    />
  );

  const bodies: Record<Step, ReactNode> = {
    'select-type': picture('tidy'),
    'reset-to-factory': picture('rebooting'),
    'device-already-set-up': (
      <>
        <StepText text={props.email} style={[styles.email, textClr.primary]} />
        {picture('account')}
      </>
    ),
    'resetting-device': picture('resetButton'),
    'check-led': (
      <>
        <LightQuestion onSolid={props.onSolidLedSelected} onBlinking={props.onBlinkingLedSelected} />
        {help}
      </>
    ),
  };
  // In view on any phone: whoever saw the first answer alone would reset the box of their family.
  const feet: Partial<Record<Step, ReactNode>> = {
    'select-type': (
      <>
        {next('reset-to-factory', t(`${TEXTS}.select-type-btn-yes`, { productName }))}
        {next('device-already-set-up', t(`${TEXTS}.select-type-btn-no`), false)}
      </>
    ),
    'reset-to-factory': next('resetting-device', t('approval-denied-connect-button')),
    'device-already-set-up': (
      <StepButton primary={false} text={t('sign-out')} testID="sign-out" onPress={() => props.onLogout()} />
    ),
    'resetting-device': (
      <>
        {next('check-led', t(`${TEXTS}.resetting-device-btn-continue`))}
        {help}
      </>
    ),
  };

  const before = STEP_BEFORE[step];
  return (
    <StepPage
      key={step}
      title={t(`${TEXTS}.${step}-heading`, { productName })}
      onBack={before && (() => setStep(before))}
      foot={feet[step]}
    >
      <StepText text={t(`${TEXTS}.${step}-subheading`, { productName })} />
      {bodies[step]}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  email: { fontWeight: '700' },
});
