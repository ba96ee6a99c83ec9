import { createHash } from 'node:crypto';
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { AndroidConfig, IOSConfig } from 'expo/config-plugins';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { TIMEOUT_FAKE_FOR_ALL_REQUESTS } from '@/config/requests/network';
import { buildRecord } from './shared/buildRecord.mjs';
import { makeProject } from './shared/phoneBuild.mjs';
import { run } from './shared/run.mjs';

// Nobody compiles the native projects here. So this reads them, and the source of the packages that they link.

const EDITIONS = ['ulo', 'crh', 'pvo'] as const;
const GROUNDS = { ulo: '#a38f78', crh: '#0087bd', pvo: '#e77600' };

const PICTURES = 'expo-image/android/src/main/java/expo/modules/image/okhttp/ExpoImageOkHttpClientGlideModule.kt';

/** What the App Store wants a text for as soon as a package names it, whether or not the app ever asks. */
const PURPOSES: Readonly<Record<string, RegExp>> = {
  NSAppleMusicUsageDescription: /\bMPMedia(Library|Query)\b/,
  NSBluetoothAlwaysUsageDescription: /\bCB(Central|Peripheral)Manager\b/,
  NSCalendarsFullAccessUsageDescription: /\bEKEventStore\b/,
  NSCameraUsageDescription: /\bAVCaptureDevice\b/,
  NSContactsUsageDescription: /\bCNContactStore\b/,
  NSFaceIDUsageDescription: /\bLAContext\b/,
  NSLocationWhenInUseUsageDescription: /\bCLLocationManager\b/,
  NSMicrophoneUsageDescription: /\bAVAudioRecorder\b/,
  NSMotionUsageDescription: /\bCM(MotionActivityManager|Pedometer)\b/,
  NSPhotoLibraryUsageDescription: /\bPHPhotoLibrary\b/,
  NSSpeechRecognitionUsageDescription: /\bSFSpeechRecognizer\b/,
  NSUserTrackingUsageDescription: /\bATTrackingManager\b/,
};

const folder = mkdtempSync(join(tmpdir(), 'projects-'));
afterAll(() => rmSync(folder, { recursive: true }));

const rootOf = (edition: string) => join(folder, edition);
const read = (...path: string[]) => readFileSync(join(...path), 'utf8');
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, found = '']) => found);

function languagesOf(infoPlist: string) {
  const [, offered = ''] = /<key>CFBundleLocalizations<\/key>\s*<array>(.*?)<\/array>/s.exec(infoPlist) ?? [];
  return all(offered, /<string>(.+?)</g);
}

/** Lays out a checkout of its own, in which a project can be made while others are made elsewhere. */
function layOut(edition: (typeof EDITIONS)[number]) {
  const root = rootOf(edition);
  mkdirSync(join(root, 'dist'), { recursive: true });
  writeFileSync(join(root, 'dist/build-record.json'), JSON.stringify(buildRecord(edition)));
  for (const file of ['app.config.ts', 'package.json', 'react-native.config.js']) copyFileSync(file, join(root, file));
  for (const name of ['node_modules', 'phone', 'scripts', 'src']) symlinkSync(resolve(name), join(root, name));
  return root;
}

beforeAll(() => Promise.all(EDITIONS.map((edition) => makeProject('all', { cwd: layOut(edition) }))), 300_000);

/** What a build asks for when it begins. */
async function ask(edition: string, question: string, platform: 'android' | 'ios') {
  const tool = ['--no-warnings', '--eval', "require('expo/bin/autolinking')", 'expo-modules-autolinking'];
  const args = [...tool, question, '--json', '--platform', platform];
  return JSON.parse(await run(process.execPath, args, { cwd: rootOf(edition) }));
}

/** The packages whose native code goes into the app. */
async function linked(edition: string, platform: 'android' | 'ios') {
  const [{ dependencies }, { modules }] = await Promise.all([
    ask(edition, 'react-native-config', platform),
    ask(edition, 'resolve', platform),
  ]);
  const names = modules.map((one: { packageName: string }) => one.packageName);
  return [...new Set<string>([...Object.keys(dependencies), ...names])];
}

const texts = new Map<string, string[]>();

/** The names of the texts that the App Store wants for a package, by its own code. */
function textsFor(name: string) {
  const known = texts.get(name);
  if (known) return known;
  const files = readdirSync(join('node_modules', name), { recursive: true, encoding: 'utf8' });
  const code = files.filter((file) => /\.(swift|mm?|h)$/.test(file)).map((file) => read('node_modules', name, file));
  const found = Object.keys(PURPOSES).filter((key) => code.some((source) => PURPOSES[key]?.test(source)));
  texts.set(name, found);
  return found;
}

describe.each(EDITIONS)('%s', (edition) => {
  const root = rootOf(edition);
  const { PACKAGE_NAME_ANDROID: own } = buildRecord(edition);
  const iosFolder = () => dirname(IOSConfig.Paths.getAppDelegateFilePath(root));
  const infoPlist = () => read(iosFolder(), 'Info.plist');

  test('Gradle finds every name that a package asks the project for, and the SDK under each', async () => {
    const project = read(root, 'android/build.gradle');
    const known = ['compileSdkVersion', ...all(project, /^ext\.(\w+) =/gm)];
    for (const name of await linked(edition, 'android')) {
      const [file] = readdirSync(join('node_modules', name, 'android')).filter((one) => one.startsWith('build.gradle'));
      const script = read('node_modules', name, 'android', file ?? '');
      expect(all(script, /(?<!def |fun )\b(?:safeExtGet|getExtOr\w+)\((\w[^)]*)/g), name).toEqual([]);
      for (const asked of all(script, /compileSdk(?:Version)?[ =(]+\w+\(['"](\w+)/g))
        expect(known, name).toContain(asked);
    }
  });

  test('every target is made for an iOS that Xcode still knows, starts in a scene and has no team', () => {
    const project = read(IOSConfig.Paths.getPBXProjectPath(root));
    const versions = all(project, /IPHONEOS_DEPLOYMENT_TARGET = "?([\d.]+)/g);
    expect(versions).toHaveLength(all(project, /isa = (XCBuildConfiguration);/g).length);
    expect(new Set(versions)).toEqual(new Set(['16.4']));
    expect(project).not.toMatch(/team = /i);

    expect(infoPlist()).toContain('<string>EXExpoAppSceneDelegate</string>');
    const { contents } = IOSConfig.Paths.getAppDelegate(root);
    expect(contents).toContain('class AppDelegate: ExpoAppDelegate, ExpoReactNativeFactoryProvider');
    // A launch without a scene calls the method by its name.
    const [selector = ''] = all(contents, /"(initialize\w+:[\w:]+)"/g);
    const header = read('node_modules/react-native/Libraries/AppDelegate/RCTRootViewFactory.h');
    expect(all(header, /(initializeReactHost[^;]+);/g)[0]?.replace(/\([^)]*\)\w+|\s/g, '')).toBe(selector);
    // A build for the store has no menu for developers. Swift would end the app for a nil that its type does not allow.
    const menu = read('node_modules/react-native/React/CoreModules/RCTDevMenu.mm');
    expect(menu).toMatch(/defaultConfiguration\s+\{\s+return nil;/);
    expect(contents).toMatch(/typealias Start = .+, AnyObject\?\) -> Void$/m);
    // After such a launch only this tells React Native that the phone has turned light or dark.
    const names = read('node_modules/react-native/React/Base/RCTConstants.m');
    const [change = '', traits = ''] = all(names, /RCTUserInterfaceStyleDidChange\w* = @"(\w+)"/g);
    expect(contents).toContain(`Notification.Name("${change}")`);
    expect(contents).toContain(`userInfo: ["${traits}": traits]`);
  });

  test('a developer can sign the app for an iPhone and archive it, which Xcode does with the same profile', () => {
    const entitlements = read(IOSConfig.Entitlements.getEntitlementsPath(root) ?? '');
    expect(entitlements).toMatch(/<key>aps-environment<\/key>\s*<string>development</);
  });

  test('the App Store finds a text for all that is linked', async () => {
    const wanted = (await linked(edition, 'ios')).flatMap(textsFor);
    expect(wanted).toContain('NSMicrophoneUsageDescription');
    expect(wanted.includes('NSBluetoothAlwaysUsageDescription')).toBe(edition === 'ulo');
    for (const key of wanted)
      expect(infoPlist()).toMatch(new RegExp(`<key>${key}</key>\\s*<string>[^<]{20,}</string>`));
  });

  test('an iPhone offers the languages of the app in its settings, and asks for permissions in each', () => {
    const languages = languagesOf(infoPlist());
    expect(languages).toHaveLength(readdirSync('src/i18n/texts').filter((file) => !file.includes('.test.')).length);
    expect(languages).toEqual(expect.arrayContaining(['de', 'nb', 'pt-BR', 'zh-Hans', 'zh-Hant']));
    expect(infoPlist()).toMatch(/<key>UIPrefersShowingLanguageSettings<\/key>\s*<true\/>/);

    const english = new Map(
      [...infoPlist().matchAll(/<key>(NS\w+UsageDescription)<\/key>\s*<string>(.+?)</g)].map(([, key, text]) => [
        key,
        text,
      ]),
    );
    expect(english.size).toBeGreaterThan(8);
    for (const language of languages) {
      const strings = read(iosFolder(), 'Supporting', `${language}.lproj`, 'InfoPlist.strings');
      for (const [key, text] of english) {
        const [own = ''] = all(strings, new RegExp(`^${key} = "([^"{]{9,})";$`, 'gm'));
        expect(own === text, `${key} in ${language}: ${own}`).toBe(language === 'en');
      }
    }
  });

  test('a sign-in and a share come back to this edition, and links to any', async () => {
    const manifest = await AndroidConfig.Manifest.readAndroidManifestAsync(
      join(root, 'android/app/src/main/AndroidManifest.xml'),
    );
    const onAndroid = AndroidConfig.Scheme.getSchemesFromManifest(manifest);
    const onIOS = all(infoPlist(), /<string>([\w.-]+)<\/string>/g);
    for (const schemes of [onAndroid, onIOS]) expect(schemes).toEqual(expect.arrayContaining([own, 'sorelo']));
    for (const other of EDITIONS.filter((one) => one !== edition)) {
      expect(
        [...onAndroid, ...onIOS].filter((scheme) => scheme.startsWith(buildRecord(other).PACKAGE_NAME_IOS)),
      ).toEqual([]);
    }
    const shares = `>${own}<`;
    expect(read(root, 'android/app/src/main/res/values/strings.xml')).toContain(
      `name="share_into_scheme" translatable="false"${shares}`,
    );
    expect(read(root, 'ios/expo-sharing-extension/Info.plist')).toMatch(
      new RegExp(`MainTargetUrlScheme</key>\\s*<string${shares}`),
    );
  });

  test('an iPhone offers to share with the app under its own name, and in its languages', () => {
    const list = read(root, 'ios/expo-sharing-extension/Info.plist');
    expect(all(list, /CFBundleDisplayName<\/key>\s*<string>(.+?)</g)).toEqual([buildRecord(edition).DISPLAY_NAME]);
    expect(languagesOf(list)).toEqual(languagesOf(infoPlist()));
  });

  test('the App Store is told by the app and by its share extension why each reads their common store', () => {
    const resources = all(read(IOSConfig.Paths.getPBXProjectPath(root)), /isa = PBXResourcesBuildPhase;(.+?)\};/gs);
    expect(resources.filter((files) => files.includes('PrivacyInfo.xcprivacy'))).toHaveLength(2);
    for (const folder of [iosFolder(), join(root, 'ios/expo-sharing-extension')])
      expect(read(folder, 'PrivacyInfo.xcprivacy')).toMatch(/CategoryUserDefaults<\/string>.+?<string>1C8F\.1</s);
  });

  test('an iPhone says of each kind of address that the app opens whether it can', () => {
    const [, list = ''] = /<key>LSApplicationQueriesSchemes<\/key>\s*<array>(.*?)<\/array>/s.exec(infoPlist()) ?? [];
    const asked = all(list, /<string>(.+?)</g);
    expect(asked).toEqual(expect.arrayContaining(['itms-apps', 'itms-appss', 'mailto', 'sorelo', 'sprocket', 'tel']));
    // Only the Wi-Fi set-up leads to the phone's own settings, and the App Store frowns upon that address.
    expect(asked.includes('App-Prefs')).toBe(edition === 'ulo');
  });

  test('Android says whether it can make a call from a link, and open a file in an office app', () => {
    const asked = all(read(root, 'android/app/src/main/AndroidManifest.xml'), /<queries>(.+?)<\/queries>/gs).join();
    expect(all(asked, /android:scheme="(.+?)"/g)).toEqual(expect.arrayContaining(['https', 'ms-word', 'tel']));
  });

  test('an app that Android restores marks its first intent as an old one, before any package reads it', () => {
    const activity = read(root, 'android/app/src/main/java', ...own.split('.'), 'MainActivity.kt');
    expect(activity).toMatch(
      /if \(savedInstanceState != null\) \{\s+intent\.addFlags\(.*LAUNCHED_FROM_HISTORY\)\s+\}[^}]+super\.onCreate\(/,
    );
  });

  test('Android gives up a silent line before the app gives up its call, for calls and for pictures', () => {
    const application = read(root, 'android/app/src/main/java', ...own.split('.'), 'MainApplication.kt');
    const [limits = ''] = all(
      application,
      /loadReactNative\(this\)\s+(OkHttpClientProvider\.setOkHttpClientFactory.+?\}\))/gs,
    );
    const [silence] = all(limits, /\.connectTimeout\(.+\.readTimeout\((\d+), TimeUnit\.SECONDS\)/gs);
    expect(Number(silence) * 1000).toBeLessThan(TIMEOUT_FAKE_FOR_ALL_REQUESTS);
    for (const client of ['expo/android/src/main/java/expo/modules/fetch/ExpoFetchModule.kt', PICTURES])
      expect(read('node_modules', client)).toContain('OkHttpClientProvider.createClient(');
  });

  test('Android keeps the app open where a package finds no room for its own store, from the very start', () => {
    const application = read(root, 'android/app/src/main/java', ...own.split('.'), 'MainApplication.kt');
    const sparing =
      /ReactApplication \{\s+init \{[^}]+getDefaultUncaughtExceptionHandler\(\)\s+Thread\.setDefault.+?\n {2}\}/s;
    const [spared = ''] = sparing.exec(application) ?? [];
    // What else is thrown, or by a thread that others wait for, must go on to end the app: it would hang.
    expect(spared).toMatch(
      /if \(!isOfStore \|\| Looper\.myLooper\(\) != null\) \w+\?\.uncaughtException\(thread, error\)/,
    );
  });

  test('Android pictures the app for its list of apps only where the app allows that', () => {
    const activity = read(root, 'android/app/src/main/java', ...own.split('.'), 'MainActivity.kt');
    expect(activity).toMatch(
      /^class MainActivity : ReactActivity\(\) \{\s+override fun onTopResumedActivityChanged\(.+\) \{[^}]+setRecentsScreenshotEnabled\(!.+\)\s+\}\s+\}\s+override fun onCreate/m,
    );
  });

  test('Android keeps the window, and what is ticked in it, through a new keyboard and larger or bolder letters', async () => {
    const manifest = await AndroidConfig.Manifest.readAndroidManifestAsync(
      join(root, 'android/app/src/main/AndroidManifest.xml'),
    );
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest);
    const kept = activity['android:configChanges']?.split('|');
    const byKeyboard = ['keyboard', 'keyboardHidden', 'navigation'];
    expect(kept).toEqual(expect.arrayContaining([...byKeyboard, 'fontScale', 'fontWeightAdjustment', 'orientation']));
  });

  test('Google Play also offers the app for a tablet or Chromebook without a camera on its back', () => {
    expect(read(root, 'android/app/src/main/AndroidManifest.xml')).toContain(
      '<uses-feature android:name="android.hardware.camera" android:required="false"/>',
    );
  });

  test('no other phone gets anything of the app from Android, or it would think that the photos were refused', () => {
    const manifest = read(root, 'android/app/src/main/AndroidManifest.xml');
    expect(manifest).toContain('android:allowBackup="false"');
    const [rules] = all(manifest, /android:dataExtractionRules="@xml\/(\w+)"/g);
    const copied = read(root, `android/app/src/main/res/xml/${rules}.xml`);
    expect(all(copied, /<device-transfer>\s*(.+?)\s*<\/device-transfer>/gs)).toEqual([
      '<include domain="sharedpref" path="nothing" />',
    ]);
  });

  test('both phones start with the sign of the edition on its ground, and Android shows it with each notice', () => {
    const res = join(root, 'android/app/src/main/res');
    expect(read(res, 'values/styles.xml')).toContain('parent="Theme.SplashScreen"');
    expect(read(res, 'values/colors.xml')).toContain(`name="splashscreen_background">${GROUNDS[edition]}<`);
    const images = join(iosFolder(), 'Images.xcassets');
    const { color } = JSON.parse(read(images, 'SplashScreenBackground.colorset/Contents.json')).colors[0];
    const { red, green, blue } = color.components;
    const hex = [red, green, blue].map((part) =>
      Math.round(part * 255)
        .toString(16)
        .padStart(2, '0'),
    );
    expect(`#${hex.join('')}`).toBe(GROUNDS[edition]);

    const hash = (...path: string[]) =>
      createHash('md5')
        .update(readFileSync(join(...path)))
        .digest('hex');
    // The last is the name by which the push service finds it.
    for (const picture of ['splashscreen_logo', 'notification_icon', 'ic_stat_onesignal_default']) {
      const signs = EDITIONS.map((one) => hash(rootOf(one), `android/app/src/main/res/drawable-mdpi/${picture}.png`));
      expect(new Set(signs).size).toBe(EDITIONS.length);
    }
    expect(read(root, 'android/app/src/main/AndroidManifest.xml')).toContain(
      'android:name="expo.modules.notifications.default_notification_icon" android:resource="@drawable/notification_icon"',
    );
    expect(readdirSync(join(images, 'SplashScreenLogo.imageset'))).toContain('image.png');
  });
});

/** What Android's packages do only since `patches`, by the line that each of these rests on. */
const MENDED = [
  [
    // The app asks for such time anew at each start, which must not take the place of the run that has started it.
    'lets a run in the background go on when it has started the app for it',
    'expo-background-task/android/src/main/java/expo/modules/backgroundtask/BackgroundTaskScheduler.kt',
    'workInfos.firstOrNull { !it.state.isFinished }',
  ],
  [
    'goes on with a long backup soon after each time that it has granted, however many there were',
    'expo-background-task/android/src/main/java/expo/modules/backgroundtask/BackgroundTaskScheduler.kt',
    /OneTimeWorkRequestBuilder<BackgroundTaskWork>\(\)[^=]+\.setBackoffCriteria\(BackoffPolicy\.LINEAR/,
  ],
  [
    // JavaTimerManager of react-native runs them in the background only during such a task.
    'runs timers in the background also after a run whose time was over before its end',
    'expo-task-manager/android/src/main/java/expo/modules/taskManager/TaskService.java',
    /(?<!if \(isFirstEvent\) \{\s+)maybeStartHeadlessTask\(appScopeKey\);/,
  ],
  [
    'runs timers to the end of a run that begins as soon as the time of another is over',
    'expo-task-manager/android/src/main/java/expo/modules/taskManager/TaskService.java',
    /if \(runningTaskId != null\) \{\s+headlessContext\.finishTask\(runningTaskId\);/,
  ],
  [
    'tells the app at once of a call that fails as soon as it is made, as without a network',
    'expo/android/src/main/java/expo/modules/fetch/NativeRequest.kt',
    /response\.onStarted\(\)\s+this\.task = newClient\.newCall\(request\)/,
  ],
  [
    'stores a choice, a new token or a sign-out also once the phone has no room left',
    'expo-sqlite/build/Storage.js',
    /PRAGMA journal_mode = PERSIST'\);\s+await this\.maybeMigrateDbAsync\(/,
  ],
  [
    'pauses music when the headphones are pulled out',
    'expo-audio/android/src/main/java/expo/modules/audio/AudioPlayer.kt',
    '.setHandleAudioBecomingNoisy(true)',
  ],
  [
    'stays awake in the pocket while music waits for the box',
    'expo-audio/android/src/main/java/expo/modules/audio/AudioPlayer.kt',
    '.setWakeMode(C.WAKE_MODE_NETWORK)',
  ],
  [
    'pauses a video when the headphones are pulled out',
    'expo-video/android/src/main/java/expo/modules/video/player/VideoPlayer.kt',
    'setHandleAudioBecomingNoisy(true)',
  ],
  [
    'lets a video without sound play on then',
    'expo-video/android/src/main/java/expo/modules/video/player/VideoPlayer.kt',
    'player.setHandleAudioBecomingNoisy(!new)',
  ],
  [
    'lets the screen go dark over a video that has failed while it waited for data',
    'expo-video/android/src/main/java/expo/modules/video/player/VideoPlayerKeepAwake.kt',
    /Player\.STATE_IDLE -> \{\s+VideoManager\.releaseKeepAwake\(videoPlayer\)/,
  ],
  [
    'plays videos also where its maker has left out a part that its version should have',
    'expo-video/android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt',
    'runCatching { paramsBuilder.setAutoEnterEnabled(autoEnterPiP) }',
  ],
  [
    'up to version 7 plays a film as loud as before once the sound of a notification is over',
    'expo-video/android/src/main/java/expo/modules/video/managers/AudioFocusManager.kt',
    'player.volume = 1f',
  ],
  [
    'opens the app at a tap on the notification of a film that plays on the television',
    'react-native-google-cast/android/src/main/java/com/reactnative/googlecast/GoogleCastOptionsProvider.java',
    '.setTargetActivityClassName(context.getPackageName() + ".MainActivity")',
  ],
  [
    'silences other apps for music that the lock screen has started',
    'expo-audio/android/src/main/java/expo/modules/audio/AudioModule.kt',
    /if \(isPlaying\) \{\s+requestAudioFocus\(\)/,
  ],
  [
    'keeps other apps silent while music waits for the box, as after a seek',
    'expo-audio/android/src/main/java/expo/modules/audio/Playable.kt',
    'player.isPlaying || (player.playWhenReady && player.playbackState == Player.STATE_BUFFERING)',
  ],
  [
    'lets no other app play between two tracks',
    'expo-audio/android/src/main/java/expo/modules/audio/AudioModule.kt',
    /DO_NOT_MIX\) \{[^}]+AudioManager\.AUDIOFOCUS_GAIN\s/,
  ],
  [
    'up to version 7 goes on with music that the sound of a notification has paused',
    'expo-audio/android/src/main/java/expo/modules/audio/AudioModule.kt',
    /LOSS_TRANSIENT_CAN_DUCK -> \{.+?\} else \{\s+(\/\/[^\n]+\s+)?focusAcquired = false/s,
  ],
  [
    "gives up the phone's sound when the player is closed",
    'expo-audio/android/src/main/java/expo/modules/audio/BaseAudioPlayer.kt',
    /ref\.release\(\)[^}]+onPlaybackStateChange\?\.invoke\(false\)/,
  ],
  [
    'lists the controls of music in its settings under the name of the app, and not as "expo_audio_channel"',
    'expo-audio/android/src/main/java/expo/modules/audio/service/AudioControlsService.kt',
    /NotificationChannel\(\s+CHANNEL_ID,\s+(\/\/.+\s+)?applicationInfo\.loadLabel\(packageManager\),/,
  ],
  [
    'keeps no part of a photo or film that does not fit into its library',
    'expo-media-library/android/src/main/java/expo/modules/medialibrary/next/objects/asset/factories/AssetModernFactory.kt',
    /catch \(e: Exception\) \{[^}]+contentResolver\.delete\(pendingUri/,
  ],
  [
    'keeps no part of it up to Android 10 either',
    'expo-media-library/android/src/main/java/expo/modules/medialibrary/next/extensions/FileExtensions.kt',
    'runCatching { input.transferAllTo(output) }',
  ],
  [
    'lets the app live on where its view for web pages is switched off, or is being updated',
    'react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebViewModuleImpl.java',
    /CookieManager\.getInstance\(\);\s+return true;\s+\} catch \(Throwable/,
  ],
  [
    'lets the app live on when a photo comes after access to them was withdrawn',
    'expo-media-library/android/src/main/java/expo/modules/medialibrary/next/observers/MediaStoreContentObserver.kt',
    'runCatching { getAssetsIdSum(mediaType) }',
  ],
  [
    'lets the app reach its box while it takes over a long film from another app',
    'expo-sharing/android/src/main/java/expo/modules/sharing/SharingModule.kt',
    /ResolvingShareIntentDataParser\.parse\([^}]+\}\.runOnQueue\(CoroutineScope\(Dispatchers\.IO\)\)/,
  ],
  [
    'still opens the camera and the photos, and takes their answer, after it has made the window anew',
    'expo-modules-core/android/src/main/java/expo/modules/kotlin/activityresult/AppContextActivityResultRegistry.kt',
    'keyToLifecycleContainers.remove(key)?.clearObservers()',
  ],
  [
    'knows the photo and the file that it is asked about, also while the app makes others',
    'expo-modules-core/android/src/main/java/expo/modules/kotlin/sharedobjects/SharedObjectRegistry.kt',
    /fun toNativeObject\(id: SharedObjectId\): SharedObject \{\s+(\/\/.+\s+)?val native = synchronized\(this\)/,
  ],
  [
    'lends its camera the place for the photo, which version 17 does not by itself',
    'expo-image-picker/android/src/main/java/expo/modules/imagepicker/contracts/CameraContract.kt',
    'addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION or Intent.FLAG_GRANT_WRITE_URI_PERMISSION)',
  ],
  [
    'lends a mail app the file that goes with the mail, which version 17 does not by itself either',
    'expo-mail-composer/android/src/main/java/expo/modules/mailcomposer/MailIntentBuilder.kt',
    'mailIntent.addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)',
  ],
  [
    'takes the sign of the start away, also for whoever leaves the app while it starts',
    'expo-splash-screen/android/src/main/java/expo/modules/splashscreen/SplashScreenManager.kt',
    /^(?!.*clearOnExitAnimationListener)/s,
  ],
  [
    'shows what stands on a page until it has gone, also after a quick second "Back"',
    'react-native-screens/android/src/main/java/com/swmansion/rnscreens/ScreenStackFragment.kt',
    'if (isRemoving) screen.endRemovalTransition()',
  ],
  [
    'lets the app live on when a list that can be pulled down is left while its page changes its size',
    'react-native-screens/android/src/main/java/com/swmansion/rnscreens/Screen.kt',
    'it.addView(View(context))',
  ],
  [
    'moves the side menu only while the app is in front, and does not wake for it sixty times a second',
    'react-native-worklets/android/src/no-networking/com/swmansion/worklets/WorkletsModule.kt',
    'addLifecycleEventListener(this)',
  ],
] as const;

test.each(MENDED)('Android %s', (_, file, line) => {
  expect(read('node_modules', file)).toMatch(line);
});

test.each([
  [
    'that is turned stays at the page of a PDF that is being read',
    'react-native-pdf/ios/RNPDFPdf/RNPDFPdfView.mm',
    /_page = \(int\)index \+ 1;.+?_pdfView\.frame = .+?_page = firstPage;/s,
  ],
  [
    'takes its sheet away, and with it the way to a file that is gone, when sending is given up in the chosen app',
    'expo-sharing/ios/SharingModule.swift',
    /if activityType != nil && !completed \{[^}]+presentingViewController\?\.dismiss/,
  ],
  [
    'gives up every place of a film that was left for another before it had loaded',
    'expo-video/ios/VideoSourceLoader.swift',
    /if currentTask == newTask \{[^}]+currentTask = nil\s+\}/,
  ],
  [
    'that is unfolded can send a file to another app',
    'expo-sharing/ios/SharingModule.swift',
    /isWide = currentViewcontroller\.view\.window\?\.traitCollection\.horizontalSizeClass == \.regular\s+if isWide \|\|/,
  ],
  [
    'also offers the albums that somebody keeps in folders',
    'expo-media-library/ios/next/repository/AssetCollectionRepository.swift',
    'self.albums(of: PHCollectionList.fetchCollections(in: folder, options: nil))',
  ],
  [
    'does not go on loading the pictures that somebody has scrolled past, and those in view after them',
    'expo-image/ios/ImageView.swift',
    /completed: \{ \[weak self\]/,
  ],
  [
    'can be used while the next song loads',
    'expo-audio/ios/AudioPlayer.swift',
    /item\.status == \.readyToPlay, let currentDate = item\.currentDate\(\)/,
  ],
  [
    'notes in a photo that is taken with the app when that was, and with which camera',
    'expo-image-picker/ios/ImageUtils.swift',
    /kCGImagePropertyExifDictionary as String: exif,.+?CGImageDestinationAddImage\(destination, cgImage, properties/s,
  ],
  [
    'scrolls and refreshes a list also where it is dragged beside or below its rows',
    'react-native/Libraries/Components/ScrollView/ScrollView.js',
    "hitSlop={Platform.OS === 'ios' ? BEYOND_CONTENT : undefined}",
  ],
  [
    'that ends the app within the time in the background has been asked for the next by then',
    'expo-background-task/ios/BackgroundTaskAppDelegate.swift',
    /starting background work"\)\s+(\/\/.+\s+)?self\.reschedule\(\)/,
  ],
  [
    'that has started the app for a run in the background is not asked to cancel that run',
    'expo-background-task/ios/BackgroundTaskScheduler.swift',
    /func scheduleWorker\(\) throws \{((?!stopWorkerOnce|cancel\().)+scheduler\.submit\(request\)/s,
  ],
  [
    'that is an iPad keeps the buttons of its free windows off those of the app, such as "Menu" and "Back"',
    'react-native-safe-area-context/ios/Fabric/RNCSafeAreaProviderComponentView.mm',
    'safeAreaInsets = RNCInsetsBelowWindowControls(self);',
  ],
  [
    // The stack of pages would leave one over all others that has gone while it was still moving.
    'can be touched after a quick second "Back", or one before the new page has come to rest',
    'react-native-screens/ios/RNSScreen.mm',
    '[self.view addSubview:snapshot]',
  ],
  [
    'stores no reply of a box or of the cloud, and so no token beside it',
    'expo/ios/Fetch/ExpoFetchModule.swift',
    'config.urlCache = nil',
  ],
])('an iPhone %s', (_, file, line) => {
  expect(read('node_modules', file)).toMatch(line);
});

test('the package that moves the side menu knows what `package.json` switches in it', () => {
  const { staticFeatureFlags } = JSON.parse(read('package.json')).reanimated;
  const known = JSON.parse(read('node_modules/react-native-reanimated/src/featureFlags/staticFlags.json'));
  expect(Object.keys(known)).toEqual(expect.arrayContaining(Object.keys(staticFeatureFlags)));
});

const SERVICE = 'node_modules/expo-modules-autolinking/external-configs/ios';

test("a package whose native code we have changed is built from it, and not taken from the package's binary", async () => {
  const [android, ios] = await Promise.all([ask('ulo', 'resolve', 'android'), ask('ulo', 'resolve', 'ios')]);
  const isNamed = (patterns: string[], name: string) => patterns.some((one) => new RegExp(`^${one}$`).test(name));
  const patches = readdirSync('patches');
  expect(patches.length).toBeGreaterThan(0);
  for (const patch of patches) {
    const [name = ''] = patch.split('+');
    const changes = (system: string) => read('patches', patch).includes(`+++ b/node_modules/${name}/${system}/`);
    // For an iPhone few packages come compiled. Some others do where Expo's own service builds the app.
    const places = [join('node_modules', name, 'prebuilds'), join(SERVICE, name)];
    if (changes('android') && name.startsWith('expo-'))
      expect(isNamed(android.configuration.buildFromSource, name), name).toBe(true);
    if (changes('ios') && places.some(existsSync))
      expect(isNamed(ios.configuration.buildFromSource, name), name).toBe(true);
  }
});
