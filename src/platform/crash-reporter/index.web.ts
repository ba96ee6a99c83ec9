import { createReporter } from './createReporter';

export const crashReporter = createReporter(async (options) => {
  const reporter = await import('@sentry/browser');
  reporter.init({
    ...options,
    // The usual ones would also record requests, clicks, sessions and the address of the page.
    defaultIntegrations: [reporter.globalHandlersIntegration(), reporter.dedupeIntegration()],
  });
  return reporter;
});
