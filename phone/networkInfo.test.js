/**
 * Checks what the app reads from the network package's answer, and how it configures that package.
 */
const { configure, fetch } = require('@react-native-community/netinfo');
const { getConnectionInfo, getIPAddress, getSSID } = require('@/platform/network-info');

// Each row holds the package's answer, then the expected connection, network name and address.
// Without a name or details, the placeholder and an empty string come back.
test.each([
  [{ type: 'wifi', details: { ssid: 'Home', ipAddress: '10.0.0.7' } }, { type: 'wifi' }, 'Home', '10.0.0.7'],
  [{ type: 'wifi', details: { ssid: null, ipAddress: '10.0.0.7' } }, { type: 'wifi' }, '<unknown ssid>', '10.0.0.7'],
  [
    { type: 'cellular', details: { cellularGeneration: '4g' } },
    { type: 'cellular', effectiveType: '4g' },
    '<unknown ssid>',
    '',
  ],
  [{ type: 'none', details: null }, { type: 'none' }, '<unknown ssid>', ''],
])('the phone says %j', async (state, ...expected) => {
  fetch.mockResolvedValue(state);
  expect(await Promise.all([getConnectionInfo(), getSSID(), getIPAddress()])).toEqual(expected);
});

test('the package asks nobody on the Internet whether there is one', () => {
  // Taking lastCall apart throws if nothing has called configure by now.
  const [{ reachabilityShouldRun }] = configure.mock.lastCall;
  expect(reachabilityShouldRun()).toBe(false);
});
