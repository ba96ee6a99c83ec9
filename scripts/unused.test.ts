import { expect, test } from 'vitest';
import { findUnusedCreators } from './shared/unused.mjs';

test('a creator that no screen or workflow calls is named with its file', () => {
  const file = 'src/store/actions/app/session.ts';
  const creators = '{\n  onLogout: () => action(LOGOUT),\n  onLeave: (id: string) =>\n    action(LEAVE, id),\n}';
  const sources = [
    { file, text: `export const session = ${creators};` },
    { file: 'src/app/account/AccountPage.tsx', text: 'const { onLogout } = useActions(session);' },
    { file: 'src/config/build.ts', text: 'const build = {\n  onLeave2: 1,\n  edition: 2,\n};' },
  ];
  expect(findUnusedCreators(sources)).toEqual([{ file, name: 'onLeave' }]);
});
