// For tests: plays a stage of a journey soundly to learn its calls, and then again for each call and faulty answer.
import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { getDevices, getToken, getUserId } from '@/store/selectors';
import { itemsOf } from '../../../simulator/phones/library';
import type { Setting, TestApp } from '../testing/startApp';
import { ANSWERS, type AnswerName, type Case, canGet, tapCalls } from './answers';
import { GaveUp, type Hands, personAt, showsSpinner } from './person';

/** An app that stands at the beginning of a stage. */
export interface Scene {
  readonly app: TestApp;
  /** What the person does. Only the calls from here on are swept. */
  readonly play: (person: Hands) => Promise<unknown>;
  /** Whether the app has told the person that it worked. */
  readonly isReported: (person: Hands) => unknown;
  /** Whether it has, by what the box and the cloud hold. */
  readonly isDone: () => unknown;
  /** What the stage is meant to take away, as `belongings` names it. */
  readonly removes?: RegExp;
  /** Whether the app has made up for the fault by itself, once the answers are sound again. */
  readonly hasRecovered?: () => unknown;
}

export interface Stage {
  readonly name: string;
  /** Those in which it differs. */
  readonly editions: readonly Edition[];
  /** Calls that an earlier stage has made too, but on which something else depends here. */
  readonly again?: RegExp;
  readonly begin: (setting: Omit<Setting, 'before'>) => Promise<Scene>;
}

/** For what follows a stage by itself, such as the later steps of a sign-in. */
const AFTERMATH = 15_000;
/** Longer than a request may take. */
const TIME_LIMIT = 65_000;
/** How often a request may be tried again before the app gives up: the photos of a new album are sent six times. */
const MOST_TRIES = 6;
/** How many times `TIME_LIMIT` the app may take to make up for a fault that is over. */
const RECOVERY_TIMES = 3;

/** All that must not get lost, on the boxes and on the phone. */
function belongings(app: TestApp) {
  const owned = [...app.box.world.boxes.values()].filter(({ isOwned }) => isOwned);
  const onBoxes = owned.flatMap(({ id, members, content }) =>
    [
      ...[...members].map(([member]) => `member ${member}`),
      ...[...content.tree.all()].map((item) => `file ${item.id} ${item.name} in ${item.parentID}`),
      ...[...content.groups.values()].flatMap(({ name, files }) =>
        [...files.keys()].map((file) => `${file.id} in ${name}`),
      ),
      ...content.rights.all().map(({ entity, on }) => `right of ${entity.id} on ${on}`),
    ].map((name) => `${name} on ${id}`),
  );
  const { cameraAutoBackup, passcode } = app.state.settings;
  return [
    ...onBoxes,
    ...itemsOf(app.box.world).map(({ name }) => `photo ${name} on the phone`),
    ...app.select(getDevices).map(({ deviceId }) => `the session's box ${deviceId}`),
    ...(app.select(getToken) ? ['the session'] : []),
    ...(app.select(getUserId) ? ["the session's person"] : []),
    ...(cameraAutoBackup ? ["the session's backup"] : []),
    ...(passcode.set ? ["the session's passcode"] : []),
  ];
}

/** The identity service alone can end a session: by refusing to renew its token. */
const endsSession = ({ calls, answer }: Case) =>
  calls.includes('POST /identity/oauth/token') && /^40[13]$/.test(answer);

async function judge(scene: Scene, person: Hands, spoiled?: Case) {
  const { app, play, isReported, isDone, hasRecovered } = scene;
  const removes = spoiled && endsSession(spoiled) ? /^the session/ : scene.removes;
  const complaints: string[] = [];
  const before = belongings(app);
  const told = app.told.length;
  const tap = tapCalls(app.box, spoiled);

  await play(person).catch((failure) => {
    if (!(failure instanceof GaveUp && tap.met.size > 0)) throw failure;
  });
  await app.advance(AFTERMATH);
  if (spoiled?.answer === 'silence') await app.advance(TIME_LIMIT);
  for (let tried = 0; tried < MOST_TRIES && showsSpinner(); tried++) await app.advance(TIME_LIMIT);

  if (showsSpinner()) complaints.push(`a spinner for ever on ${app.nav.getCurrentScene()}`);
  const [reported, done] = [await isReported(person), await isDone()];
  if (reported && !done) complaints.push('success is reported');
  if (!spoiled && !(reported && done)) complaints.push(reported ? 'the stage is not done' : 'no success is reported');
  if (spoiled && tap.met.size === 0) complaints.push('the call was not made');

  tap.isLifted = true;
  if (hasRecovered) {
    for (let tried = 0; tried < RECOVERY_TIMES && !(await hasRecovered()); tried++) await app.advance(TIME_LIMIT);
    if (!(await hasRecovered())) complaints.push(`no recovery on ${app.nav.getCurrentScene()}`);
  }

  const after = belongings(app);
  complaints.push(...before.filter((one) => !after.includes(one) && !removes?.test(one)).map((one) => `lost: ${one}`));
  const isSignedOut = app.told.slice(told).some(({ type }) => type === app.actions.session.onLogout().type);
  if (isSignedOut && !removes?.test('the session')) complaints.push('signed out');
  return { complaints, calls: [...tap.calls].sort(), met: [...tap.met] };
}

/** Lists draw no rows without a size. */
const giveSize = () =>
  Object.defineProperties(Element.prototype, { clientWidth: { get: () => 390 }, clientHeight: { get: () => 800 } });

/** A file of the remote configuration that cannot be had ends its workflow on purpose, and is only logged. */
const isMissingFile = (error: unknown) => error instanceof Error && /^No \w+$/.test(error.message) && !!error.cause;

/** One run of a stage in an app of its own: the calls that it made, and what was wrong. */
export async function runStage({ begin }: Pick<Stage, 'begin'>, edition: Edition, spoiled?: Case) {
  const ends: (() => void)[] = [];
  giveSize();
  try {
    const scene = await begin({ edition, screens: true, photos: 3, ending: (end) => ends.push(end) });
    const person = personAt(scene.app);
    ends.push(person.leave);
    const { complaints, calls, met } = await judge(scene, person, spoiled).catch((failure) => ({
      complaints: [`uncaught: ${failure}`],
      calls: [],
      met: [...(spoiled?.calls ?? [])],
    }));
    const thrown = scene.app
      .takeErrors()
      .filter((error) => !isMissingFile(error))
      .map((error) => `thrown: ${error}`);
    return { calls, met, complaints: [...new Set([...complaints, ...thrown])] };
  } finally {
    for (const end of ends) end();
  }
}

/** "all", or a pattern for the cases that are wanted: `SWEEP='userinfo.* with silence'`. */
const WANTED = process.env.SWEEP ? new RegExp(process.env.SWEEP.replace(/^all$/, '')) : undefined;

const isRead = (call: string) => /^(part )?GET /.test(call);

const ALL_ANSWERS = Object.keys(ANSWERS) as AnswerName[];

/** A write gets a run of its own. Reads share one, because a launch is dear. */
const runsFor = (calls: readonly string[]) =>
  [calls.filter(isRead), ...calls.filter((call) => !isRead(call)).map((call) => [call])].filter((run) => run.length);

/** Yields the calls that were not made because an earlier one had failed. */
async function expectBorne(stage: Stage, edition: Edition, spoiled: Case) {
  const { met, complaints } = await runStage(stage, edition, spoiled);
  expect.soft(complaints, `${(met.length ? met : spoiled.calls).join(', ')} with ${spoiled.answer}`).toEqual([]);
  return met.length ? spoiled.calls.filter((call) => !met.includes(call)) : [];
}

async function sweepAll(stage: Stage, edition: Edition, calls: readonly string[], wanted: RegExp) {
  let cases = 0;
  for (const answer of ALL_ANSWERS) {
    const chosen = calls.filter((call) => canGet(call, answer) && wanted.test(`${call} with ${answer}`));
    cases += chosen.length;
    for (let left of runsFor(chosen))
      while (left.length > 0) left = await expectBorne(stage, edition, { calls: left, answer });
  }
  console.info(`${edition}: ${stage.name}: ${calls.length} calls, ${cases} cases`);
}

/** One run, with an answer and calls that differ from stage to stage. */
async function sweepOnce(stage: Stage, edition: Edition, calls: readonly string[], place: number) {
  const answer = ALL_ANSWERS[place % ALL_ANSWERS.length] as AnswerName;
  const runs = runsFor(calls.filter((call) => canGet(call, answer)));
  const chosen = runs[place % runs.length];
  if (chosen) await expectBorne(stage, edition, { calls: chosen, answer });
}

/** A call that several stages of a file make is swept in the first. Unless more is wanted, each gets one faulty run. */
export function sweep(stages: readonly Stage[]) {
  const swept = new Set<string>();
  for (const [place, stage] of stages.entries()) {
    for (const edition of WANTED ? stage.editions : stage.editions.slice(0, 1)) {
      test(`${edition}: ${stage.name}`, { timeout: WANTED && 0 }, async () => {
        const sound = await runStage(stage, edition);
        expect(sound.complaints).toEqual([]);
        const calls = sound.calls.filter((call) => !swept.has(call) || stage.again?.test(call));
        for (const call of calls) swept.add(call);
        await (WANTED ? sweepAll(stage, edition, calls, WANTED) : sweepOnce(stage, edition, calls, place));
      });
    }
  }
}
