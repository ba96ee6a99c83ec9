import { diagnosticsWatchers } from '@/features/diagnostics/workflows';
import { remoteConfigWatchers } from '@/features/remoteConfig/watchers';
import { timelineWatchers } from '@/features/timeline/workflows';
import { watchEULAAgreement } from '@/legal/licence/agreement';
import { navigationWatchers } from '@/navigation/watchers';
import type { Workflow } from '@/store/workflows/watch';
import { watchAppearance } from './appearance/watchAppearance';
import { connectionWatchers } from './connection/watchers';
import { languageWatchers } from './language/workflows';
import { sessionWatchers } from './session/watchers';
import { serviceUrlWatchers } from './start/serviceUrls';
import { watchSuccessHaptic } from './ui/toasts';

/** Every watcher of the app, started once, in this order: of two that take the same action the earlier has it first. */
export const watchers: readonly Workflow[] = [
  ...diagnosticsWatchers,
  watchEULAAgreement,
  watchAppearance,
  ...languageWatchers,
  ...connectionWatchers,
  ...serviceUrlWatchers,
  ...remoteConfigWatchers,
  ...sessionWatchers,
  ...navigationWatchers,
  ...timelineWatchers,
  watchSuccessHaptic,
];
