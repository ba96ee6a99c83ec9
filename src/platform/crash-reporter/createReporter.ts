import { buildConfig } from '@/config/build';
import { inOrderOfCalls } from '../inOrderOfCalls';
import { withoutPrivateParts } from './privateParts';
import type { CrashReporter } from './types';

/** What the phone's and the browser's package have in common. */
interface Started {
  close(): PromiseLike<unknown>;
  setUser(user: { id: string }): void;
  setTags(tags: Readonly<Record<string, string>>): void;
}

interface Report {
  message?: string;
  request?: unknown;
  extra?: unknown;
  exception?: { values?: { value?: string; stacktrace?: { frames?: { filename?: string }[] } }[] };
}

/** What is left tells where the app has failed. The extra holds whatever was thrown in place of an error. */
function anonymous<Event extends Report>(report: Event): Event {
  report.request = undefined;
  report.extra = undefined;
  // A text that was thrown in place of an error, as the phone's Bluetooth does, stands here as well.
  if (report.message) report.message = withoutPrivateParts(report.message);
  for (const error of report.exception?.values ?? []) {
    error.value = error.value && withoutPrivateParts(error.value);
    for (const frame of error.stacktrace?.frames ?? []) frame.filename = frame.filename?.replace(/[?#].*/, '');
  }
  return report;
}

const optionsFor = (dsn: string, isWanted: () => boolean) => ({
  dsn,
  environment: buildConfig.PROJECT_ENV,
  maxBreadcrumbs: 0,
  sendClientReports: false,
  sendDefaultPii: false,
  // Closing takes a moment, in which nothing more may be reported.
  beforeSend: <Event extends Report>(report: Event) => (isWanted() ? anonymous(report) : null),
});

export function createReporter(start: (options: ReturnType<typeof optionsFor>) => Promise<Started>): CrashReporter {
  let isWanted = false;
  let started: Started | undefined;
  const inOrder = inOrderOfCalls();

  const followConsent = inOrder(async () => {
    const dsn = buildConfig.CRASH_REPORTS_URL;
    if (isWanted && dsn) started ??= await start(optionsFor(dsn, () => isWanted));
    else {
      const closing = started?.close();
      started = undefined;
      await closing;
    }
  });

  return {
    setCollectionEnabled(isEnabled) {
      isWanted = isEnabled;
      return followConsent();
    },
    setUserId: inOrder(async (id) => started?.setUser({ id })),
    setAttributes: inOrder(async (attributes) => started?.setTags(attributes)),
  };
}
