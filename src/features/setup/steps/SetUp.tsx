import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { Page } from '@/components/page/Page';
import { WayOutBar, WayOutContext } from '@/components/page/StepPage';
import { onboardingSelector } from '@/features/attachment/selectors';

interface SetUpProps {
  readonly step: string;
  readonly onLeave: () => void;
  readonly onSupport?: () => void;
  readonly children: ReactNode;
}

/** Who has a box can leave at every step. Anybody else is led to support, where they can sign out. */
export function SetUp({ step, onLeave, onSupport, children }: SetUpProps) {
  const { hasBox, alreadyOnboardedError, isOnboardingBlockedError } = useSelector(onboardingSelector);
  const isAtStep = step !== 'support' && !alreadyOnboardedError && !isOnboardingBlockedError;
  const withoutBox = isAtStep ? onSupport : undefined;
  return <WayOutContext.Provider value={hasBox ? onLeave : withoutBox}>{children}</WayOutContext.Provider>;
}

/** While it is still being found out which step comes next. */
export const BlankPage = () => (
  <Page>
    <WayOutBar />
  </Page>
);
