import { json } from '../http/reply';
import { forMembers } from './gate';
import { readList } from './sdk/ask';
import { pick } from './sdk/records';

/** What a box says of itself. */
export const deviceRoutes = forMembers({
  'GET /sdk/v1/device': async (call) => json(pick(await call.box.ownRecord(), readList(call, 'fields'))),
});
