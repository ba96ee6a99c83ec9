import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getDeviceUri } from '@/net/binder';
import { sci } from '@/store/actions/box/deviceApps';
import { getCurrentAppState, getToken } from '@/store/selectors';
import type { SciPage } from '@/store/state/box/deviceApps';
import { useActions } from '@/store/useActions';

/** Has the box asked for its imports for as long as a page is open. */
export function useImportList(page: SciPage) {
  const { onPageShown, onPageClosed } = useActions(sci);
  const token = useSelector(getToken);
  const address = useSelector(getDeviceUri);
  const appState = useSelector(getCurrentAppState);

  // A new token, a new address and a return to the app are each a reason to ask at once.
  useEffect(() => {
    if (token) onPageShown(page);
  }, [page, onPageShown, token, address, appState]);
  useEffect(() => () => void onPageClosed(page), [page, onPageClosed]);
}
