import { expect, test } from 'vitest';
import { initialState } from '@/store/state';
import type { NetworkState } from '@/store/state/app/connection';
import { getNetworkConnectionType } from './selectors';

test.each<[urlType: NetworkState['urlType'], expected: string]>([
  ['internalURL', 'Local'],
  ['internalDNSName', 'Local'],
  ['portForwardURL', 'Direct'],
  ['proxyURL', 'Relay'],
  ['', 'Relay'],
])('the way to the box by "%s" is called %s', (urlType, expected) => {
  expect(getNetworkConnectionType({ ...initialState, network: { ...initialState.network, urlType } })).toBe(expected);
});
