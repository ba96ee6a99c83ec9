// The person presses "Continue" on the hosted page.
jest.mock('expo-web-browser', () => ({
  ...jest.requireActual('expo-web-browser'),
  openAuthSessionAsync: jest.fn(async (page) => {
    const [address, query] = page.split('?');
    const body = `${query}&email=mira.lindholm@example.com`;
    const reply = await fetch(address, { method: 'POST', body, redirect: 'manual' });
    return { type: 'success', url: reply.headers.get('location') };
  }),
}));
