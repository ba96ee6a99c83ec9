// What the entries of the side menu have in common.
import { getDeviceUri } from '@/net/binder';
import { isTokenExpired } from '@/net/http';
import { store } from '@/store/access';
import { getToken } from '@/store/selectors';

/** Calls the box with the address and the token of this moment. Without them nothing is asked and nothing returned. */
export function askBox<Reply>(endpoint: (base: string, token: string) => Promise<Reply>): Promise<Reply> | undefined {
  const state = store.getState();
  const [base, token] = [getDeviceUri(state), getToken(state)];
  return base && token && !isTokenExpired() ? endpoint(base, token) : undefined;
}
