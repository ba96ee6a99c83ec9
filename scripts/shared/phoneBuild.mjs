import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, join } from 'node:path';
import { buildRecord, simulatedRecord } from './buildRecord.mjs';
import { fail } from './command.mjs';
import { run, tool } from './run.mjs';

/** The edition's build record, with the fields of a `--services` file in place of its own. */
export function recordWithServices(edition, path) {
  const services = path ? readJson(path) : {};
  const known = simulatedRecord(edition, 'http://localhost'); // it also has the fields without a default
  for (const [field, value] of Object.entries(services)) {
    if (typeof value !== typeof known[field]) fail(`${path}: the build record has no such field: ${field}`);
  }
  return { ...buildRecord(edition), ...services };
}

function readJson(path) {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch (error) {
    return fail(`${path} is no JSON: ${error.message}`);
  }
}

/** Leaves the record where a phone's build looks: as data for app.config.ts, as a script for metro.config.js. */
export function writeRecord(record) {
  const json = JSON.stringify(record, null, 2);
  mkdirSync('dist', { recursive: true });
  writeFileSync('dist/build-record.json', `${json}\n`);
  writeFileSync('dist/build-record.js', `globalThis.__BUILD__ = ${json};\n`);
}

/** Makes a native project afresh; `all` makes both. It takes the record from `dist`, in whatever folder this runs. */
export function makeProject(system, options) {
  const env = { EXPO_OFFLINE: '1', EXPO_NO_GIT_STATUS: '1' };
  return tool('expo', ['prebuild', '--platform', system, '--clean', '--no-install'], { env, ...options });
}

/** Where Android Studio puts the SDK. */
const USUAL_SDK = { darwin: 'Library/Android/sdk', win32: 'AppData/Local/Android/Sdk' };

const findProgram = (name, folders) =>
  folders.flatMap((folder) => [join(folder, name), join(folder, `${name}.exe`)]).find(existsSync);

function findAdb({ env, platform }) {
  const sdk = env.ANDROID_HOME || env.ANDROID_SDK_ROOT || join(homedir(), USUAL_SDK[platform] ?? 'Android/Sdk');
  return findProgram('adb', [join(sdk, 'platform-tools')]);
}

const findJava = ({ env }) =>
  findProgram('java', env.JAVA_HOME ? [join(env.JAVA_HOME, 'bin')] : (env.PATH ?? '').split(delimiter));

/** Says in one line what this computer lacks to build for a system; undefined when it lacks nothing. */
export async function whatToInstall(system, computer = process) {
  if (system === 'android') {
    if (!findAdb(computer)) return 'To run it, install Android Studio, or set ANDROID_HOME to an Android SDK.';
    return findJava(computer) ? undefined : 'To run it, install JDK 17, or set JAVA_HOME to one.';
  }
  if (computer.platform !== 'darwin') return 'To run it, install Xcode, which needs a Mac.';
  // Every Mac has the command; it fails until Xcode is there.
  const version = await run('xcodebuild', ['-version']).catch(() => undefined);
  return version ? undefined : 'To run it, install Xcode from the App Store and open it once.';
}

const LOOK_FOR_PHONES = 2_000;

/**
 * Lets every Android phone and emulator find a port of this computer at its own `localhost`. It is done again and again,
 * for an emulator may start later and a cable may be pulled.
 */
export async function lendPortToAndroid(port) {
  const adb = (...args) => run(findAdb(process), args).catch(() => '');
  for (const [, phone] of (await adb('devices')).matchAll(/^(\S+)\tdevice\b/gm)) {
    await adb('-s', phone, 'reverse', `tcp:${port}`, `tcp:${port}`);
  }
  setTimeout(lendPortToAndroid, LOOK_FOR_PHONES, port).unref();
}
