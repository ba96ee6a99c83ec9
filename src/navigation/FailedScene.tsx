import { useSyncExternalStore } from 'react';
import { IconButton } from '@/components/button/IconButton';
import { ListState } from '@/components/list/ListState';
import { useBackButton } from '@/components/page/backButton';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { useOnChange } from '@/components/useOnChange';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { getUserId } from '@/store/selectors';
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

  const next = goBack(getRoot());
  // Somebody signed in would find an offer to sign in, and another person could take it with this one's session still open.
  const isOut = sceneOnShow(next).routeName === 'landing' && !!getUserId(store.getState());
  const hasWayBack = !isLocked() && next !== getRoot() && !isOut;
  return (
    <Page>
      {hasWayBack && <WayBack />}
      <ListState errored headerText={t('something-went-wrong')} onRefresh={onRetry} />
    </Page>
  );
}

/** Does what the phone's back button does, which also ends what was begun on the page, such as a choice of photos. */
function WayBack() {
  const press = () => store.dispatch(ui.onBackButtonPressed());
  useBackButton(pop);
  const button = <IconButton name="back" accessibilityLabel={t('back')} testID="button-back" onPress={press} />;
  return <NavigationBar noBorder left={button} />;
}
