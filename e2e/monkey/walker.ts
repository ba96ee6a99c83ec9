// One walk through the app, and what must hold after each of its steps.
import type { Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { ERROR } from '../../src/store/types/app/diagnostics';
import { Atlas, chance, draw } from './choice';
import {
  ANYWHERE,
  back,
  GRACE,
  type Hands,
  leaveBriefly,
  leaveForHours,
  leaveForLong,
  linger,
  type Move,
  mend,
  movesIn,
  RIGHT_CODE,
  reload,
  wait,
} from './moves';
import { installProbe, type Sight } from './probe';

const LOCK = 'passcodeVerify';
/** Nobody has to get away from these, as long as nothing lies over them. */
const HOMES = ['activity', 'mediaView', 'albumsTab', 'landing'];
/** A start shows nothing of the person on these. */
const STARTING = ['', 'splash'];
/** The share of the steps that are taken from what the page offers. */
const ON_PAGE = 0.75;
/** The share of the steps after which the monkey rests. */
const REST = 0.04;
/** After how many steps in one place the monkey tries to leave it, and how often it may try. */
const LONGEST_STAY = 20;
const TRIES = 80;
const WAYS_OUT = /^press ".*"$|^type the code$/s;
/** It does what the back button does, and would undo each step of a wizard that can only be left at its end. */
const BACK = 'press "Back"';
/**
 * A browser complains of each call that the box refuses or cuts, too. The test's clock wants to run in every frame, also
 * in those in which the app lets no script run.
 */
const NO_SLIP = /^Failed to load resource|blocked by CORS|^Blocked script execution in 'about:srcdoc'/;
/** How often a start or an empty page is given another half second. */
const PATIENCE = 120;

/** The steps of a wizard share one scene and the same few buttons, so their headings tell them apart. */
function placeOf({ scene, heading, dialog, targets }: Sight) {
  if (dialog) return `${scene} under "${dialog}"`;
  return heading && targets.length <= 5 ? `${scene} at "${heading}"` : scene;
}

export class Walker implements Hands {
  /** Each step so far, with the place where it was taken. */
  readonly steps: string[] = [];
  readonly scenes = new Set<string>();
  private readonly atlas = new Atlas();
  private readonly errors: string[] = [];
  private sight!: Sight;
  private stay = 0;
  private draws = 0;
  /** The passcode has been asked for, or is due after a reload or a long absence, and has not been typed since. */
  private isCodeOwed = false;
  /** By the page's clock. */
  private unlockedAt = Number.NaN;
  private readonly lockTriedOn = new Set<string>();

  constructor(
    readonly page: Page,
    readonly controls: Controls,
    private readonly seed: number,
  ) {}

  oneOf = <Choice>(choices: readonly Choice[]) =>
    choices[Math.floor(chance(this.seed, this.steps.length, this.draws++) * choices.length)] as Choice;

  pass = async (ms: number) => {
    await this.page.clock.fastForward(ms);
    await this.page.evaluate(() => probe.calm());
  };

  /** Opens the app on a clock that only the monkey moves, so that a busy machine runs into no time limit of a call. */
  async start() {
    const { page } = this;
    page.on('pageerror', (error) => this.errors.push(error.stack ?? String(error)));
    page.on('console', (message) => {
      if (message.type() === 'error' && !NO_SLIP.test(message.text())) this.errors.push(message.text());
    });
    page.on('filechooser', (chooser) => chooser.setFiles([]).catch(() => {}));
    await page.context().addInitScript(installProbe, { caught: ERROR.CAUGHT });
    await page.clock.pauseAt(Date.now());
    await page.goto('/');
    await this.lookUntilDrawn();
  }

  /** Makes the moves of these names, to prepare a walk. */
  async follow(...names: string[]) {
    for (const name of names) {
      const find = () => movesIn(this.sight).find((move) => move.name === name);
      for (let looks = 0; looks < PATIENCE && !find(); looks++) await this.lookUntilDrawn();
      await this.lookUntilDrawn(); // a press so soon after another would be dropped
      await this.take(find() ?? this.fail(`There is no way to ${name}`));
    }
  }

  async walk(steps: number) {
    for (let step = 0; step < steps; step++) {
      const isOnPage = chance(this.seed, this.steps.length) < ON_PAGE;
      const move = (isOnPage && this.drawOnPage()) || draw(ANYWHERE, this.seed, this.steps.length) || back;
      // A reload or a link would hide that the monkey was trapped.
      const isRescue = /^(reload|link)/.test(move.name) && this.stay > 5;
      if (this.stay > LONGEST_STAY || isRescue) await this.findWayOut();
      else await this.take(move);
      await this.tryLock();
      if (chance(this.seed, 'rest', this.steps.length) < REST) await this.rest();
    }
    await this.findWayOut();
    await this.rest();
  }

  /** With the network and the box back, nothing loads for ever. Only a TV would, which nobody has switched on. */
  private async rest() {
    await this.controls.dropCasting();
    await this.take(mend);
    for (let turn = 0; turn < 10 && this.sight.isLoading; turn++) await this.take(linger);
    if (this.sight.isLoading) this.fail(`${placeOf(this.sight)} loads for ever`);
  }

  /** Once from every scene: `check` sees that a long absence asks for the code, and a short one after it does not. */
  private async tryLock() {
    const { scene, hasPasscode, isSignedIn } = this.sight;
    if (!hasPasscode || !isSignedIn || scene === LOCK || this.lockTriedOn.has(scene)) return;
    this.lockTriedOn.add(scene);
    for (const absence of [leaveForLong, leaveBriefly, leaveForHours]) {
      await this.take(absence);
      if (this.sight.scene === LOCK) await this.findWayOut();
    }
  }

  private readonly now = () => this.page.evaluate(() => Date.now());

  private drawOnPage() {
    return draw(this.atlas.weigh(placeOf(this.sight), movesIn(this.sight)), this.seed, this.steps.length);
  }

  /** With the back button, and where that does not help with time and the page's own buttons, but with no reload. */
  private async findWayOut() {
    const { scene } = this.sight;
    const isOut = () => this.sight.scene !== scene || (HOMES.includes(scene) && !this.sight.dialog);
    const tried = new Set<string>();
    const untried = () => {
      const place = placeOf(this.sight);
      const moves = movesIn(this.sight).filter(({ name }) => WAYS_OUT.test(name) && !tried.has(place + name));
      const move = moves.find(({ name }) => name === RIGHT_CODE) ?? moves.find(({ name }) => name !== BACK) ?? moves[0];
      if (move) tried.add(place + move.name);
      // A dialog that comes again has the same button, while the page below it has others left.
      else for (const each of tried) if (each.startsWith(place)) tried.delete(each);
      return move;
    };
    for (let tries = 0; !isOut(); tries++) {
      if (tries === TRIES) this.fail(`There is no way out of ${placeOf(this.sight)}`);
      const isBack = tries % 10 < 4 && scene !== LOCK;
      await this.take(isBack ? back : tries % 20 === 9 ? mend : (untried() ?? wait));
    }
    this.stay = 0;
  }

  private async take(move: Move) {
    const before = this.sight;
    this.steps.push(`${placeOf(before)}: ${move.name}`);
    this.draws = 0;
    // The app stores a change a moment after it is made.
    if (move === reload) await this.pass(1000);
    await move.make(this);
    const isLockDue = [reload, leaveForLong, leaveForHours].includes(move);
    if (isLockDue && before.hasPasscode && before.isSignedIn) this.isCodeOwed = true;
    if (move.name === RIGHT_CODE && before.scene === LOCK) this.isCodeOwed = false;
    const isAskedTooSoon =
      move === leaveBriefly && before.scene !== LOCK && (await this.now()) - this.unlockedAt < GRACE;

    await this.page.evaluate(() => probe.calm());
    await this.passOtherPages();
    await this.pass(this.oneOf([50, 350, 350]));
    // Now and then the next step comes before this one has had all its effects.
    await this.lookUntilDrawn(this.oneOf([50, 700, 700, 700]));
    if (isAskedTooSoon && this.sight.scene === LOCK)
      this.fail('The code is asked for again within a quarter of an hour');
    if (move.name === RIGHT_CODE) await this.letVaultAnswer();
    if (before.scene === LOCK && this.sight.scene !== LOCK) this.unlockedAt = await this.now();
    this.atlas.note(placeOf(before), move, placeOf(this.sight));
    this.stay = this.sight.scene === before.scene ? this.stay + 1 : 0;
  }

  /** Signs in where the identity service asks for it, and closes whatever else the app has opened. */
  private async passOtherPages() {
    for (const other of this.page.context().pages().slice(1)) {
      const goOn = async () => {
        await other.waitForURL(/^(?!about:)/, { timeout: 5000 });
        if (!other.url().includes('/identity/authorize')) return;
        await Promise.all([other.waitForEvent('close'), other.getByRole('button', { name: 'Continue' }).click()]);
      };
      await goOn().catch(() => {});
      await other.close();
    }
  }

  private async lookUntilDrawn(pause = 500) {
    for (let looks = 0; looks < PATIENCE; looks++) {
      await this.page.clock.fastForward(looks === 0 ? pause : 500);
      this.sight = await this.page.evaluate(() => probe.calm().then(probe.look));
      this.check();
      if (!this.sight.isBlank && !STARTING.includes(this.sight.scene)) return;
    }
    this.fail(`The page stays blank on "${this.sight.scene}"`);
  }

  /** A code is compared in real time. One that followed a stray digit is wrong, so the lock may stay. */
  private async letVaultAnswer() {
    for (let looks = 0; looks < 20 && this.sight.scene === LOCK; looks++) await this.lookUntilDrawn();
  }

  private check() {
    const { scene, thrown, slips, isSignedIn, hasPasscode, besideScene } = this.sight;
    const [error] = [...this.errors, ...thrown];
    if (error) this.fail(`Nobody expected ${error}`);
    if (slips.length > 0) this.fail(`Nobody can read ${slips.join(', ')}`);
    if (STARTING.includes(scene)) return;
    this.scenes.add(scene);

    if (!isSignedIn) this.isCodeOwed = false;
    if (!isSignedIn || !hasPasscode) this.unlockedAt = Number.NaN;
    if (this.isCodeOwed && scene !== LOCK) this.fail(`The lock was passed: ${scene} is on show`);
    if (scene !== LOCK) return;
    if (besideScene.length > 0) this.fail(`The lock does not cover: ${besideScene.join(', ')}`);
    if (!this.steps.at(-1)?.endsWith(RIGHT_CODE)) this.isCodeOwed = true;
  }

  private fail(what: string): never {
    throw new Error(what);
  }
}
