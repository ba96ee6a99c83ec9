import { createReporter } from './createReporter';

/** These would record requests, taps and the console. */
const WATCHING = ['Breadcrumbs', 'HttpContext', 'BrowserSession'];

export const crashReporter = createReporter(async (options) => {
  const reporter = await import('@sentry/react-native');
  reporter.init({
    ...options,
    enableAutoSessionTracking: false,
    enableAutoPerformanceTracing: false,
    enableCaptureFailedRequests: false,
    integrations: (usual) => usual.filter(({ name }) => !WATCHING.includes(name)),
  });
  return reporter;
});
