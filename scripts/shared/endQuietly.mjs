import { StepFailed } from './step.mjs';

// An end by Ctrl-C and its kin is like any other: what the command launched ends with it.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, (_, number) => process.exit(128 + number));
}

process.on('uncaughtException', (error) => {
  const isShown = error instanceof StepFailed;
  if (!isShown) console.error(error);
  process.exit(1);
});
