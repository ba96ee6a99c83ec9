import { record } from '@/store/reducer';
import type { FamilyTabState } from '@/store/state/content/family';
import { familyDetails } from './details';
import { invite, inviteMembers } from './invite';
import { posts } from './posts';

export const familySlices = { familyTab: record<FamilyTabState>({ familyDetails, inviteMembers, posts }), invite };
