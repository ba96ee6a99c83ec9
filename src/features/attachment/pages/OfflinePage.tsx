import { Offline } from '@/components/connection/screens';
import { Page } from '@/components/page/Page';
import { WayOutBar } from '@/components/page/StepPage';

/** Stands in place of a step that can do nothing without the network. */
export const OfflinePage = ({ onBack }: { readonly onBack?: () => void }) => (
  <Page>
    <WayOutBar onBack={onBack} />
    <Offline />
  </Page>
);
