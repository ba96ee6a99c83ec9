// The ways to other apps. A test sets what they answer.
const { mockHas } = require('../sources');

jest.mock('expo-intent-launcher/build/ExpoIntentLauncher', () => {
  const heedsPackage = mockHas(
    'expo-intent-launcher/android/src/main/java/expo/modules/intentlauncher/IntentLauncherModule.kt',
    'intent.setPackage(params.packageName)',
  );
  /** The app that came to the front last. The phone has one that it prefers for every kind of file. */
  const phone = {};
  return {
    phone,
    startActivity: jest.fn(async (_action, { packageName, className }) => {
      phone.app = (className || heedsPackage) && packageName ? packageName : 'preferred';
      return { resultCode: 0 };
    }),
    getApplicationIcon: jest.fn(async () => ''),
  };
});

/** How a person leaves the sheet of an iPhone: with the app that they chose there, and whether it has sent anything. */
jest.mock('react-native/Libraries/ActionSheetIOS/NativeActionSheetManager', () => {
  const left = { activityType: null, completed: false };
  return {
    __esModule: true,
    default: {
      left,
      showShareActionSheetWithOptions: jest.fn((_options, _onFailure, onSuccess) => {
        const { activityType, completed } = left;
        if (completed || !activityType) onSuccess(completed, activityType);
      }),
    },
  };
});

jest.mock('react-native/Libraries/Share/NativeShareModule', () => ({
  __esModule: true,
  default: { share: jest.fn(async () => ({ action: 'sharedAction' })) },
}));

jest.mock('expo-sharing/build/SharingNativeModule', () => {
  const sources = 'expo-sharing/android/src/main/java/expo/modules/sharing';
  const takesTextFiles = ['Simple', 'Resolving'].every((kind) =>
    mockHas(
      `${sources}/dataParsers/${kind}ShareIntentDataParser.kt`,
      "if (type == 'text/plain' && !intent.hasExtra(Intent.EXTRA_STREAM))",
    ),
  );
  const knowsHistory = mockHas(`${sources}/ShareIntoUtils.kt`, 'return !isOver && intent.type != null');

  /** What Android hands over with an intent, where `text` and `stream` are its extras. */
  function payloadsOf({ type, text, stream, isFromHistory }) {
    if (isFromHistory && knowsHistory) return [];
    const isText = type === 'text/plain' && !(takesTextFiles && stream);
    const value = isText ? text : stream;
    return value ? [{ value, mimeType: type, shareType: type.startsWith('text/') ? 'text' : 'file' }] : [];
  }

  const extension = 'expo-sharing/plugin/template-files/ios/ShareIntoViewController.swift';
  const tellsOfUnread = mockHas(extension, 'results.append(await parseProvider(provider) ?? unread)');
  const leavesWordsOut = mockHas(extension, 'let files = results.filter { ![.text, .url].contains($0.type) }');

  /** What an iPhone hands over of some files, and of words beside them. What is left out could not be read. */
  function payloadsOfItems(items) {
    const payloads = items.flatMap((value) => {
      if (value?.startsWith('file:')) return { value, mimeType: 'application/pdf', shareType: 'file' };
      if (value !== undefined) return { value, mimeType: 'text/plain', shareType: 'text' };
      return tellsOfUnread ? { value: '', mimeType: 'application/octet-stream', shareType: 'file' } : [];
    });
    const files = payloads.filter(({ shareType }) => shareType === 'file');
    return leavesWordsOut && files.length > 0 ? files : payloads;
  }

  return {
    payloadsOf,
    payloadsOfItems,
    shareAsync: jest.fn(async (url) => {
      if (!/^(file|https?):/.test(url)) throw new Error('Not allowed to read file under given URL.');
    }),
    getSharedPayloads: jest.fn(() => []),
    getResolvedSharedPayloadsAsync: jest.fn(async () => []),
    clearSharedPayloads: jest.fn(),
  };
});
