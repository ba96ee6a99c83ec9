import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { UloSpinner } from '@/components/page/Spinner';
import { close } from './nav';

/** Shows while the box is asked for what a notification tells of. One that has to wake up may take a minute. */
export const FullScreenSpinner = () => (
  <Page>
    <NavigationBar defaultLeft noBorder leftOnPress={() => close('fullScreenSpinner')} />
    <UloSpinner />
  </Page>
);
