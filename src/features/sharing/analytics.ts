import type { SHARE_TYPE } from '@/config/constants';

type ShareKind = (typeof SHARE_TYPE)[keyof typeof SHARE_TYPE];

/** The events that describe what was shared are not sent yet. */
export function* sendShareAnalytics(_ids: readonly string[], _kind: ShareKind, _emailCount?: number) {}
