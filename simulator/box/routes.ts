import { readContent } from './content';
import { readFile, readFolder } from './files';
import { forMembers } from './gate';
import { readMediaPage, readTimeGroups } from './timeline';

/** What a box answers about the files on it. */
export const boxRoutes = forMembers({
  'GET /sdk/v1/mediaTimeGroups': (call) => readTimeGroups(call.box)(call, { sub: call.caller.id }),
  'GET /sdk/v2/filesSearch/mediaTime': (call) => readMediaPage(call.box)(call, { sub: call.caller.id }),
  'GET /sdk/v2/filesSearch/parents': (call) => readFolder(call.box)(call),
  'GET /sdk/v2/files/:id': (call) => readFile(call.box)(call),
  'GET /sdk/v2/files/:id/content': (call) => readContent(call.box)(call),
  'GET /sdk/v3/files/:id/content': (call) => readContent(call.box)(call),
});
