import { existsSync, readFileSync } from 'node:fs';
import type { ExpoConfig } from 'expo/config';
import { buildRecord } from './scripts/shared/buildRecord.mjs';
import type { BuildConfig, Edition } from './src/config/build';

/** Written by `npm run phone` and `npm run bundle`. The browser build serves every edition and needs none. */
const RECORD = 'dist/build-record.json';
const build: BuildConfig = existsSync(RECORD) ? JSON.parse(readFileSync(RECORD, 'utf8')) : buildRecord('crh');
const { DISPLAY_NAME: name, PROJECT_TYPE: edition, GOOGLE_CAST_APP_ID: castAppId } = build;

/** Only a ulo box learns its Wi-Fi from the phone, which takes Bluetooth and the permission for the place. */
const setsUpWifi = edition === 'ulo';

/**
 * Why the app asks, as the phone tells the person, in English. A plugin below, or `infoPlist`, puts each text in its
 * place. The App Store also wants one for what a package could ask and the app never does.
 */
const reasons = {
  bluetooth: `${name} uses Bluetooth to find your device and connect it to your Wi-Fi.`,
  camera: `${name} uses the camera when you take a photo for your device or your profile.`,
  contacts: `${name} opens your contacts when you choose whom to invite.`,
  faceId: `${name} uses Face ID to unlock the app in place of your passcode.`,
  localNetwork: `${name} looks for your device in your home network, where it is fastest to reach, and for televisions to cast to.`,
  location: setsUpWifi
    ? `${name} needs location access to read the name of your Wi-Fi while you set up your device.`
    : `${name} does not ask where you are. It looks up the places where your photos were taken.`,
  microphone: `${name} plays music and does not record.`,
  motion: `${name} does not follow how you move.`,
  photos: `${name} needs your photos and videos to upload them to your device and back them up.`,
  savePhotos: `${name} saves the photos and videos that you download to your phone.`,
};

/** The apps that files are handed to by name. A phone tells whether they are installed only if they are listed. */
const otherApps = {
  schemes: ['ms-excel', 'ms-powerpoint', 'ms-word', 'sprocket'],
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
  { bluetoothAlwaysPermission: reasons.bluetooth },
];

/** The oldest iOS that Expo builds for. */
const OLDEST_IOS = '16.4';

/** Android lays the icon's sign on a ground of this colour, and cuts it to the phone's own shape. */
const ICON_GROUNDS: Record<Edition, string> = { ulo: '#a38f78', crh: '#0087bd', pvo: '#e77600' };
const sign = `./src/assets/${edition}/icon/sign.png`;

/** One line for each package that has a plugin. `false` in place of a text leaves that permission out. */
const plugins: ExpoConfig['plugins'] = [
  // It has to come first, or iOS does not find the package's headers.
  [
    'onesignal-expo-plugin',
    {
      mode: build.PROJECT_ENV === 'prod' ? 'production' : 'development',
      disableLocation: true,
      iPhoneDeploymentTarget: OLDEST_IOS,
    },
  ],
  [
    'expo-audio',
    { microphonePermission: reasons.microphone, recordAudioAndroid: false, enableBackgroundPlayback: true },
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
  ['expo-contacts', { contactsPermission: reasons.contacts }],
  'expo-file-system',
  'expo-font',
  [
    'expo-image-picker',
    { photosPermission: reasons.photos, cameraPermission: reasons.camera, microphonePermission: reasons.microphone },
  ],
  ['expo-local-authentication', { faceIDPermission: reasons.faceId }],
  'expo-localization',
  // It finds the address of a photo's place. The app never asks where the phone is.
  [
    'expo-location',
    {
      locationAlwaysAndWhenInUsePermission: false,
      locationAlwaysPermission: false,
      locationWhenInUsePermission: reasons.location,
      motionUsagePermission: reasons.motion,
    },
  ],
  'expo-mail-composer',
  [
    'expo-media-library',
    {
      photosPermission: reasons.photos,
      savePhotosPermission: reasons.savePhotos,
      isAccessMediaLocationEnabled: true,
      granularPermissions: ['photo', 'video'],
    },
  ],
  'expo-notifications',
  'expo-screen-orientation',
  ['expo-secure-store', { faceIDPermission: reasons.faceId }],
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
  './phone/plugins/backgroundLaunch.js',
  './phone/plugins/compileSdk.js',
  './phone/plugins/noTeam.js',
  ['./phone/plugins/otherApps.js', otherApps],
];

/** What no plugin enters for iOS. */
const infoPlist = {
  // The phone's own settings, for src/components/prompts/permissionSteps.ts.
  LSApplicationQueriesSchemes: ['App-Prefs'],
  NSLocalNetworkUsageDescription: reasons.localNetwork,
  NSAppTransportSecurity: { NSAllowsLocalNetworking: true },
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
  android: {
    package: build.PACKAGE_NAME_ANDROID,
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
  },
  // The tab gets the edition's name and icon when the app starts: see src/app/launch.web.ts.
  web: { name: 'Sorelo', bundler: 'metro', output: 'single' },
} satisfies ExpoConfig;
