import { shallowEqual } from 'react-redux';
import { POSTS_LIMIT } from '@/config/constants';
import { IS_CRH, IS_ULO } from '@/config/flags';
import type { RootState, SliceName } from './state';
import { familyTab as initialTab } from './state/content/family';
import { comments as noComments } from './state/content/interactions';

/** What a sign-out leaves in the store. */
export const KEPT_ON_SIGN_OUT: ReadonlySet<string> = new Set<SliceName>([
  'analyticsOptIn',
  'connectionInfo',
  'context',
  'deviceIdSentToOTABucket',
  'deviceReboot',
  'engagements',
  'eula',
  'finishedFtue',
  'forceUpdate',
  'isHydrateComplete',
  'language',
  'languageIso',
  'privacyStatement',
  'sciPopUps',
  'themeColor',
  'unsavedConsent',
  'version',
  'eol',
  'remoteMessage',
]);

/** What a switch to another box leaves in the store: what is the person's or the phone's, not the box's. */
export const KEPT_ON_DEVICE_SWITCH: ReadonlySet<string> = new Set<SliceName>([
  'analyticsOptIn',
  'appLaunched',
  'appState',
  'appTheme',
  'attachmentStatus',
  'autoBackupProgress',
  'commentWritings',
  'connectionInfo',
  'context',
  'deviceIdSentToOTABucket',
  'drafts',
  'engagements',
  'eula',
  'finishedFtue',
  'forceUpdate',
  'isHydrateComplete',
  'language',
  'languageIso',
  'multiDeviceOnboarding',
  'nav',
  'notifications',
  'privacyStatement',
  'sciPopUps',
  'session',
  'settings',
  'sharedWithMe',
  'themeColor',
  'unsavedConsent',
  'version',
  'eol',
  'remoteMessage',
]);

/** The slices that survive a restart. Two of the names have no slice and store nothing. */
export const whitelist: readonly string[] = [
  'analyticsOptIn',
  'autoBackupNotification',
  'autoBackupProgress',
  'autoUpdateContent',
  'castMediaInfo',
  'comments',
  'commentWritings',
  'connectedChromeCastDevice',
  'connectionInfo',
  'context',
  'deviceReboot',
  'drafts',
  'engagements',
  'eula',
  'finishedFtue',
  'forceUpdate',
  'multiSort',
  'nav',
  'network',
  'onesignal',
  'permissions',
  'privacyStatement',
  'reactions',
  'session',
  'settings',
  'themeColor',
  'unsavedConsent',
  'version',
  'eol',
  'remoteMessage',
  ...(IS_ULO || IS_CRH
    ? ['deviceIdSentToOTABucket', 'history', 'multiDeviceOnboarding', 'onboarding', 'sciPopUps']
    : []),
  ...(IS_CRH ? ['firmwareUpgrade'] : []),
  ...(IS_ULO ? ['familyTab'] : []),
];

const CONVERSATIONS_KEPT = 50;

/** A look at a photo of the feed opens it, too. Most have neither comments nor likes, and push out none that has. */
function lastOpened<Entry extends readonly unknown[] | null | undefined>(byItem: Readonly<Record<string, Entry>>) {
  const opened = Object.entries(byItem);
  const silent = opened.filter(([, told]) => told?.length === 0);
  const others = opened.filter(([, told]) => told?.length);
  return Object.fromEntries([silent, others].flatMap((each) => each.slice(-CONVERSATIONS_KEPT)));
}

/**
 * A start shows the newest posts alone, and whoever invites people then begins anew. The others of a long feed, all of the
 * phone's contacts, and each conversation that was ever opened would be written with each change.
 */
export const storedPartOf = ({
  familyTab: { posts, ...tab },
  comments: { commentsListCache },
  reactions: { reactionsEntities },
  ...state
}: RootState): RootState => ({
  ...state,
  comments: { ...noComments, commentsListCache: lastOpened(commentsListCache) },
  reactions: { reactionsEntities: lastOpened(reactionsEntities) },
  familyTab: {
    ...tab,
    inviteMembers: initialTab.inviteMembers,
    posts: { ...posts, posts: posts.posts?.slice(0, POSTS_LIMIT) ?? null },
  },
});

/** While a television plays, the position of its film changes each second. That alone is no reason to write everything. */
export function isToStore(name: SliceName, state: RootState, stored: Partial<RootState>) {
  if (name !== 'castMediaInfo') return state[name] !== stored[name];
  const [now, before] = [state, stored].map(({ castMediaInfo }) => ({ ...castMediaInfo, progress: 0 }));
  return !shallowEqual(now, before);
}
