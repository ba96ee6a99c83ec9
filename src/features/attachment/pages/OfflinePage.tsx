import { useContext } from 'react';
import { Offline } from '@/components/connection/screens';
import { useBackButton } from '@/components/page/backButton';
import { Page } from '@/components/page/Page';
import { WayOutBar, WayOutContext } from '@/components/page/StepPage';

/** Stands in place of a step that can do nothing without the network. */
export function OfflinePage({ onBack }: { readonly onBack?: () => void }) {
  const wayOut = useContext(WayOutContext);
  // Also where the page has none: the step may wait beneath it, and nobody means the button that is hidden there.
  useBackButton(() => (onBack ?? wayOut)?.());
  return (
    <Page>
      <WayOutBar onBack={onBack} />
      <Offline />
    </Page>
  );
}
