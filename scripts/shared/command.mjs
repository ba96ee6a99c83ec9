const { stdout } = process;
const running = new Set();

/**
 * Does one step of a command and says in one line how it ended. Steps may run side by side; a terminal shows at its foot
 * which ones still do.
 */
export async function step(title, work) {
  const begun = performance.now();
  running.add(title);
  showRunning();
  try {
    const result = await work();
    end(title, `✓ ${title}, ${seconds(begun)}`);
    return result;
  } catch (error) {
    end(title, `✗ ${title}, ${seconds(begun)}\n\n${error.output ?? error.stack}`);
    throw new StepFailed(title);
  }
}

/** Its reason has been shown. */
export class StepFailed extends Error {}

const seconds = (since) => `${Math.max(1, Math.round((performance.now() - since) / 1000))} s`;

function end(title, text) {
  running.delete(title);
  clearLine();
  console.log(text);
  showRunning();
}

function showRunning() {
  clearLine();
  if (stdout.isTTY && running.size > 0) stdout.write(`… ${[...running].join(', ')}`.slice(0, stdout.columns - 1));
}

function clearLine() {
  if (stdout.isTTY) stdout.write('\r\x1b[K');
}

/** Ends a command that cannot do what it was asked to. */
export function fail(message) {
  console.error(message);
  process.exit(2);
}

/** Lets a command end without a stack trace where the reason has been shown, and take along what it launched. */
export function endQuietly() {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    process.on(signal, (_, number) => process.exit(128 + number));
  }
  process.on('uncaughtException', (error) => {
    const isShown = error instanceof StepFailed;
    if (!isShown) console.error(error);
    process.exit(1);
  });
}
