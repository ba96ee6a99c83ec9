import { Offline } from '@/components/connection/screens';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';

/** Stands in place of a step that can do nothing without the network. */
export const OfflinePage = ({ onBack }: { readonly onBack?: () => void }) => (
  <Page>
    {onBack && <NavigationBar noBorder defaultLeft leftOnPress={onBack} />}
    <Offline />
  </Page>
);
