import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { recordWithServices, whatToInstall } from './shared/phoneBuild.mjs';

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

test('a file of services may also name those that a build does without', () => {
  const services = {
    ANALYTICS_URL: 'https://events.example.com',
    CRASH_REPORTS_URL: 'https://key@crashes.example.com/1',
    S3_OPTIONS: { url: 'https://logs.example.com', fields: { policy: 'box-logs' } },
  };
  const file = join(folder, 'services.json');
  writeFileSync(file, JSON.stringify(services));
  expect(recordWithServices('ulo', file)).toMatchObject({ PROJECT_TYPE: 'ulo', ...services });
});
