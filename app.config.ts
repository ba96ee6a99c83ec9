import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { parse, resolve } from 'node:path';
import { loadModuleSync } from '@expo/require-utils';
import type { ExpoConfig } from 'expo/config';
import { buildRecord } from './scripts/shared/buildRecord.mjs';
import type { BuildConfig, Edition } from './src/config/build';

/** Written by `npm run phone` and `npm run bundle`. The browser build serves every edition and needs none. */
const RECORD = 'dist/build-record.json';
const build: BuildConfig = existsSync(RECORD) ? JSON.parse(readFileSync(RECORD, 'utf8')) : buildRecord('crh');
const { DISPLAY_NAME: name, PROJECT_TYPE: edition, GOOGLE_CAST_APP_ID: castAppId } = build;

/** Only a ulo box learns its Wi-Fi from the phone, which takes Bluetooth and the permission for the place. */
const setsUpWifi = edition === 'ulo';

/** The tables of texts, by the code of their language. Expo reads them as it reads this file. */
const TEXTS = 'src/i18n/texts';
const tables = readdirSync(TEXTS)
  .filter((file) => !file.includes('.test.'))
  .map((file) => {
    const [texts] = Object.values<Record<string, string>>(loadModuleSync(resolve(TEXTS, file)));
    return [parse(file).name, texts ?? {}] as const;
  });

/** What Apple calls the languages for which the app has another code. */
const APPLE_CODES: Readonly<Record<string, string>> = { pt: 'pt-BR', zh: 'zh-Hant', 'zh-CN': 'zh-Hans' };

/**
 * Why the app asks, as an iPhone tells the person. A plugin below, or `infoPlist`, puts each English text in its place,
 * and `locales` those of the other languages. The App Store also wants one for what a package could ask and the app
 * never does.
 */
const reasonsIn = (texts: Readonly<Record<string, string>>) => {
  const reason = (key: string) => texts[`permission-reason.${key}`]?.replaceAll('{{productName}}', name) ?? '';
  return {
    NSBluetoothAlwaysUsageDescription: reason('bluetooth'),
    NSCameraUsageDescription: reason('camera'),
    NSContactsUsageDescription: reason('contacts'),
    NSFaceIDUsageDescription: reason('faceId'),
    NSLocalNetworkUsageDescription: reason('localNetwork'),
    NSLocationWhenInUseUsageDescription: reason(`location.${edition}`),
    NSMicrophoneUsageDescription: reason('microphone'),
    NSMotionUsageDescription: reason('motion'),
    NSPhotoLibraryAddUsageDescription: reason('savePhotos'),
    NSPhotoLibraryUsageDescription: reason('photos'),
  };
};
const locales = Object.fromEntries(
  tables.map(([code, texts]) => [APPLE_CODES[code] ?? code, { ios: reasonsIn(texts) }]),
);
const reasons = reasonsIn(Object.fromEntries(tables).en ?? {});

/** The apps for files and calls that the app asks after. A phone tells whether one is installed only if it is listed. */
const otherApps = {
  schemes: ['ms-excel', 'ms-powerpoint', 'ms-word', 'sprocket', 'tel'],
  packages: ['com.hp.impulse.sprocket'],
};

/** The scheme of links into the app, whichever edition is installed: src/config/links/isOpenable.ts. */
const LINKS = 'sorelo';

/** By these a provider's page comes back to the app. The links themselves: src/features/cloudImports/providers.ts. */
const importSchemes = {
  android: ['1', '2', '.dropbox'].map((end) => `${build.PACKAGE_NAME_ANDROID}${end}`),
  ios: [
    `com.googleusercontent.apps.${build.GOOGLE_PHOTOS_CLIENT_ID_IOS}`,
    `com.googleusercontent.apps.${build.GOOGLE_DRIVE_CLIENT_ID_IOS}`,
    `${build.PACKAGE_NAME_IOS}.dropbox`,
  ],
};

const bluetoothPlugin: [string, object] = [
  'react-native-ble-manager',
  { bluetoothAlwaysPermission: reasons.NSBluetoothAlwaysUsageDescription },
];

/** The oldest iOS that Expo builds for. */
const OLDEST_IOS = '16.4';

/** Android lays the icon's sign on a ground of this colour, and cuts it to the phone's own shape. */
const ICON_GROUNDS: Record<Edition, string> = { ulo: '#a38f78', crh: '#0087bd', pvo: '#e77600' };
const sign = `./src/assets/${edition}/icon/sign.png`;

/** Without a picture of its own a notice shows a blank disc, or the bell of the push service. */
const notice = { icon: `./src/assets/${edition}/icon/notice.png`, color: ICON_GROUNDS[edition] };

/** One line for each package that has a plugin. `false` in place of a text leaves that permission out. */
const plugins: ExpoConfig['plugins'] = [
  // It has to come first, or iOS does not find the package's headers.
  [
    'onesignal-expo-plugin',
    {
      // For the App Store Xcode writes "production" in its place. That would not fit the profile of a developer, with which
      // it also makes the archive.
      mode: 'development',
      disableLocation: true,
      iPhoneDeploymentTarget: OLDEST_IOS,
      smallIcons: [notice.icon],
      smallIconAccentColor: notice.color,
    },
  ],
  [
    'expo-audio',
    {
      microphonePermission: reasons.NSMicrophoneUsageDescription,
      recordAudioAndroid: false,
      enableBackgroundPlayback: true,
    },
  ],
  'expo-background-task',
  [
    'expo-build-properties',
    {
      // At home the box is also reached without TLS, and so is the simulator.
      android: { usesCleartextTraffic: true },
      // An app that was built with Xcode 27 does not start without it.
      ios: { enableSceneSupport: true },
    },
  ],
  ['expo-contacts', { contactsPermission: reasons.NSContactsUsageDescription }],
  'expo-file-system',
  'expo-font',
  [
    'expo-image-picker',
    {
      photosPermission: reasons.NSPhotoLibraryUsageDescription,
      cameraPermission: reasons.NSCameraUsageDescription,
      microphonePermission: reasons.NSMicrophoneUsageDescription,
    },
  ],
  ['expo-local-authentication', { faceIDPermission: reasons.NSFaceIDUsageDescription }],
  // Android has the app's own page of languages.
  ['expo-localization', { supportedLocales: { ios: Object.keys(locales) } }],
  // It finds the address of a photo's place. The app never asks where the phone is.
  [
    'expo-location',
    {
      locationAlwaysAndWhenInUsePermission: false,
      locationAlwaysPermission: false,
      locationWhenInUsePermission: reasons.NSLocationWhenInUseUsageDescription,
      motionUsagePermission: reasons.NSMotionUsageDescription,
    },
  ],
  'expo-mail-composer',
  [
    'expo-media-library',
    {
      photosPermission: reasons.NSPhotoLibraryUsageDescription,
      savePhotosPermission: reasons.NSPhotoLibraryAddUsageDescription,
      isAccessMediaLocationEnabled: true,
      granularPermissions: ['photo', 'video'],
      // It comes only once in a run of the app, which offers that by itself whenever photos are to be picked.
      preventAutomaticLimitedAccessAlert: true,
    },
  ],
  ['expo-notifications', notice],
  'expo-screen-orientation',
  ['expo-secure-store', { faceIDPermission: reasons.NSFaceIDUsageDescription, configureAndroidBackup: false }],
  [
    'expo-sharing',
    {
      android: { enabled: true, singleShareMimeTypes: ['*/*'], multipleShareMimeTypes: ['*/*'] },
      ios: {
        enabled: true,
        activationRule: {
          supportsFileWithMaxCount: 500,
          supportsImageWithMaxCount: 500,
          supportsMovieWithMaxCount: 500,
        },
      },
    },
  ],
  // The sign fills a third of its picture.
  ['expo-splash-screen', { image: sign, imageWidth: 288, backgroundColor: ICON_GROUNDS[edition] }],
  'expo-sqlite',
  'expo-video',
  'expo-web-browser',
  ...(setsUpWifi ? [bluetoothPlugin] : []),
  // A build without a receiver of its own says 'null', and gets the standard one.
  ['react-native-google-cast', castAppId && castAppId !== 'null' ? { receiverAppId: castAppId } : {}],
  'react-native-maps',
  './phone/plugins/anyCamera.js',
  './phone/plugins/backgroundLaunch.js',
  './phone/plugins/compileSdk.js',
  './phone/plugins/fullPhone.js',
  './phone/plugins/hiddenPicture.js',
  './phone/plugins/keptWindow.js',
  './phone/plugins/noCopy.js',
  './phone/plugins/noTeam.js',
  ['./phone/plugins/otherApps.js', otherApps],
  './phone/plugins/restoredShare.js',
  './phone/plugins/shareName.js',
  './phone/plugins/silentLines.js',
];

/** What no plugin enters for iOS. */
const infoPlist = {
  // What else the app opens: isOpenable.ts. Only the Wi-Fi set-up leads to the phone's own settings, and the App Store may
  // refuse an app for that address.
  LSApplicationQueriesSchemes: [...(setsUpWifi ? ['App-Prefs'] : []), 'itms-apps', 'itms-appss', 'mailto', LINKS],
  NSLocalNetworkUsageDescription: reasons.NSLocalNetworkUsageDescription,
  NSAppTransportSecurity: { NSAllowsLocalNetworking: true },
  // The phone's page of the app then offers the languages, also to a person who has set up only one.
  UIPrefersShowingLanguageSettings: true,
};

/** Without the first iOS does not tell the name of the Wi-Fi, and without the second not that of the phone. */
const entitlements = {
  'com.apple.developer.networking.wifi-info': true,
  ...(build.IS_PHONE_NAME_GRANTED && {
    'com.apple.developer.device-information.user-assigned-device-name': true,
  }),
};

/** What no plugin enters for Android. */
const permissions: string[] = ['android.permission.POST_NOTIFICATIONS'];

const FOR_WIFI_SETUP = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'BLUETOOTH',
  'BLUETOOTH_ADMIN',
  'BLUETOOTH_CONNECT',
  'BLUETOOTH_SCAN',
];

/** What a package or the project's template asks for on Android, and the app never uses. */
const blockedPermissions = [
  ...(setsUpWifi ? [] : FOR_WIFI_SETUP.map((permission) => `android.permission.${permission}`)),
  'android.permission.RECORD_AUDIO',
  'android.permission.SYSTEM_ALERT_WINDOW',
  'android.permission.WRITE_CONTACTS',
];

export default {
  name,
  slug: 'sorelo',
  // By this a sign-in and a share come back, so it is the edition's own. One text, never a list: packages copy it.
  scheme: build.PACKAGE_NAME_ANDROID,
  version: build.APP_VERSION,
  icon: `./src/assets/${edition}/icon/whole.png`,
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  platforms: ['android', 'ios', 'web'],
  extra: { router: { root: 'none' } },
  plugins,
  locales,
  android: {
    package: build.PACKAGE_NAME_ANDROID,
    // It would bring back only what packages have noted, such as that the phone has asked for the photos before. What
    // goes from phone to phone: phone/plugins/noCopy.js.
    allowBackup: false,
    scheme: [LINKS, ...importSchemes.android],
    versionCode: Number(build.BUILD_NUMBER),
    adaptiveIcon: { foregroundImage: sign, monochromeImage: sign, backgroundColor: ICON_GROUNDS[edition] },
    permissions,
    blockedPermissions,
  },
  ios: {
    bundleIdentifier: build.PACKAGE_NAME_IOS,
    scheme: [LINKS, ...importSchemes.ios],
    buildNumber: build.BUILD_NUMBER,
    supportsTablet: true,
    infoPlist,
    entitlements,
    // The app reads what its share extension has noted. `pod install` adds the reasons of the packages; without a
    // manifest here it would give the app that of the extension.
    privacyManifests: {
      NSPrivacyAccessedAPITypes: [
        {
          NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryUserDefaults',
          NSPrivacyAccessedAPITypeReasons: ['1C8F.1'],
        },
      ],
    },
  },
  // The tab gets the edition's name and icon when the app starts: see src/app/launch.web.ts.
  web: { name: 'Sorelo', bundler: 'metro', output: 'single' },
} satisfies ExpoConfig;
