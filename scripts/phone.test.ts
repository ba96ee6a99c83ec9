import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { whatToInstall } from './shared/phoneBuild.mjs';

const folder = mkdtempSync(join(tmpdir(), 'phone-tools-'));
const [sdk, jdk, nowhere] = [join(folder, 'sdk'), join(folder, 'jdk'), join(folder, 'nowhere')];
for (const program of [join(sdk, 'platform-tools/adb'), join(jdk, 'bin/java')]) {
  mkdirSync(dirname(program), { recursive: true });
  writeFileSync(program, '');
}
afterAll(() => rmSync(folder, { recursive: true }));

test.each([
  ['android', { ANDROID_HOME: nowhere, JAVA_HOME: jdk }, expect.stringContaining('Android Studio')],
  ['android', { ANDROID_HOME: sdk, PATH: nowhere }, expect.stringContaining('JDK')],
  ['android', { ANDROID_HOME: sdk, JAVA_HOME: jdk }, undefined],
  ['android', { ANDROID_SDK_ROOT: sdk, PATH: join(jdk, 'bin') }, undefined],
  ['ios', {}, expect.stringContaining('Mac')],
])('what to install is told only where something is missing: %s, case %#', async (system, env, advice) => {
  expect(await whatToInstall(system, { ...process, env: { NODE_ENV: 'test', ...env }, platform: 'linux' })).toEqual(
    advice,
  );
});
