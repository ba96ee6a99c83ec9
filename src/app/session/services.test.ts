// Whatever a service of the cloud does, a start, a return and a sign-out end well within half a minute.
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { session } from '@/store/actions/app/session';
import { getMediaFiles, getToken } from '@/store/selectors';
import { startApp, type TestApp } from '../testing/startApp';

const NIGHT = 25 * 3_600_000;
const PATIENCE = 30_000;

const EDITIONS = ['ulo', 'crh', 'pvo'] as const;
const ANSWERS = { refused: { status: 403 }, silent: { isSilent: true }, gone: { isCut: true } };
/** Each with what its calls have in common. */
const SERVICES = {
  identity: '/identity/',
  registry: '/device/v1/',
  client: '/client/',
  configuration: 'config',
};

type Service = keyof typeof SERVICES;
type Answer = keyof typeof ANSWERS;

/** Only the identity service can end a session, and only with its token the box can be reached. */
function outcomeOf(service: Service, answer: Answer) {
  if (service !== 'identity') return 'the photos';
  return answer === 'refused' ? 'the landing page' : 'that the account is out of reach';
}

async function look(app: TestApp) {
  if (!app.select(getToken)) return app.nav.getCurrentScene() === 'landing' && 'the landing page';
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.advance(500);
  if (screen.queryAllByText(/^Your account can’t be reached/).length > 0) return 'that the account is out of reach';
  const isOffline = screen.queryAllByText(/offline/i).length > 0;
  return !isOffline && !!app.select(getMediaFiles)?.length && 'the photos';
}

/** Every service meets each answer, in one edition or another. */
const cases = EDITIONS.flatMap((edition, row) =>
  (Object.keys(SERVICES) as Service[]).map((service, column) => {
    const answer = (Object.keys(ANSWERS) as Answer[])[(row + column) % 3] as Answer;
    return [edition, service, answer, outcomeOf(service, answer)] as const;
  }),
);

test.each(cases)('on %s, with the %s service %s, the person sees %s', async (edition, service, answer, outcome) => {
  const app = await startApp({
    edition,
    screens: true,
    photos: 2,
    before: ({ box }) => box.controls.setPermission({ name: 'photo', status: 'authorized' }),
  });
  await app.advance(15_000);
  vi.setSystemTime(Date.now() + NIGHT);
  app.box.faults.add({ match: SERVICES[service], ...ANSWERS[answer] });
  await app.restart();
  await app.advance(PATIENCE);
  expect(await look(app)).toBe(outcome);

  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + NIGHT);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(PATIENCE);
  expect(await look(app)).toBe(outcome);

  await app.dispatch(session.onLogout());
  await app.advance(10_500);
  expect(await look(app)).toBe('the landing page');
  app.takeErrors(); // the maker's notices cannot be fetched
});
