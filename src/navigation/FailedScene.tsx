import { useSyncExternalStore } from 'react';
import { ListState } from '@/components/list/ListState';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { useOnChange } from '@/components/useOnChange';
import { t } from '@/i18n/t';
import { isLocked, pop } from './nav';
import { goBack } from './router/changes';
import { holds, type Route, sceneOnShow } from './router/route';
import { getRoot, subscribe } from './router/router';

/** Takes the place of what could not be drawn of a route. It is drawn anew for whoever comes back to it. */
export function FailedScene({ route, onRetry }: { readonly route: Route; readonly onRetry: () => void }) {
  const front = useSyncExternalStore(subscribe, () => sceneOnShow(getRoot()).key);
  const liesOverAll = route.routeName === 'toast';
  useOnChange(front, () => (liesOverAll || holds(route, front)) && onRetry());
  if (liesOverAll) return null;

  const hasWayBack = !isLocked() && goBack(getRoot()) !== getRoot();
  return (
    <Page>
      {hasWayBack && <NavigationBar defaultLeft noBorder leftOnPress={pop} />}
      <ListState errored headerText={t('something-went-wrong')} onRefresh={onRetry} />
    </Page>
  );
}
