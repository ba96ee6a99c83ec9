// Three things to check on a box that cannot be reached: its power, its network and its light.
import type { ReactNode } from 'react';
import { leading } from '@/components/button/leading';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { ONBOARDING_MSGIDS } from '@/config/constants';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { type TextKey, t } from '@/i18n/t';
import { close, navToSceneCb, pop, popTo } from '@/navigation/nav';
import { navigationLogsUpload } from '@/net/logs/records';
import { BoxLight } from './BoxLight';

interface CheckProps {
  readonly step: 1 | 2 | 3;
  /** What a screen reader says of the button. */
  readonly leadsTo: TextKey;
  readonly onNext: () => void;
  readonly children: ReactNode;
}

const Check = ({ step, leadsTo, onNext, children }: CheckProps) => (
  <StepPage title={t('troubleshooting-steps-heading')} onBack={leading(() => pop())}>
    <StepText text={t(`troubleshooting-steps-${step}-text`, { productName })} />
    <StepPicture>{children}</StepPicture>
    <StepButton text={t('next')} accessibilityLabel={t(leadsTo)} testID={leadsTo} onPress={onNext} />
  </StepPage>
);

function finish() {
  navigationLogsUpload(ONBOARDING_MSGIDS.ONBOARDING_TROUBLESHOOTING_DONE);
  popTo('soreloOnBoarding');
  // The three pages are still open where the set-up began with the code entry.
  for (const step of [3, 2, 1] as const) close(`troubleShootingSteps${step}`);
}

export const TroubleShootingSteps1 = () => (
  <Check step={1} leadsTo="link-to-troubleshooting-2-a11y" onNext={navToSceneCb.troubleShootingSteps2}>
    <StepDrawing name="pluggedIn" />
  </Check>
);

export const TroubleShootingSteps2 = () => (
  <Check step={2} leadsTo="link-to-troubleshooting-3-a11y" onNext={navToSceneCb.troubleShootingSteps3}>
    <StepDrawing name="onNetwork" />
  </Check>
);

export const TroubleShootingSteps3 = () => (
  <Check step={3} leadsTo="link-to-security-code-a11y" onNext={finish}>
    <BoxLight />
  </Check>
);
