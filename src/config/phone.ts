import { device } from '@/platform/device';
import { buildConfig } from './build';
import { isAndroid, isIOS, isUnderIOS13, phoneSystem } from './checks';
import { IS_PVO, PROJECT_TYPE, USE_DARK_MODE } from './flags';

export const getDeviceInfoConst = {
  appVersion: device.appVersion ?? buildConfig.APP_VERSION,
  buildNumber: Number(device.buildNumber ?? buildConfig.BUILD_NUMBER),
  deviceId: device.modelId,
  deviceName: device.name,
  deviceOs: `${phoneSystem.name} ${phoneSystem.version}`,
  deviceType: isIOS ? 0 : 1,
  manufacturer: device.manufacturer,
  model: device.model,
  systemVersion: phoneSystem.version,
  get uniqueId() {
    return device.uniqueId;
  },
} as const;

export const getDeviceInfo = () => getDeviceInfoConst;

const { appVersion, buildNumber, deviceId, deviceOs, manufacturer, model, systemVersion } = getDeviceInfoConst;

const phoneRecord = {
  get id() {
    return device.uniqueId;
  },
  os: deviceOs,
  manufacturer,
  systemVersion,
  model,
};
const appRecord = {
  version: isIOS ? `${appVersion}.${buildNumber}` : appVersion,
  build: buildNumber,
  type: PROJECT_TYPE,
};

/** What every log record says of the phone, and of the app. */
export const getDeviceInfoForSumo = () => phoneRecord;
export const getAppVersionAndBuildVersion = () => appRecord;

const { width, height } = device.window;
const longerSide = Math.max(width, height);
const shorterSide = Math.min(width, height);
const isIPhone = isIOS && deviceId.startsWith('iPhone');

/** The number behind "iPhone" or "iPad" in the model's identifier, which runs ahead of the number in its name. */
export const modelGeneration = Number(/^(?:iPhone|iPad)(\d+),\d+$/.exec(deviceId)?.[1] ?? 0);

export const { isTablet } = device;
export const isSmallAndroid = isAndroid && shorterSide <= 380;
/** Above all with the phone's largest display size or zoom. Bars then set their words smaller, so that long ones fit. */
export const isNarrowPhone = shorterSide < 360;
/** Screens with a notch are more than twice as high as wide; the older ones are 16 to 9. */
export const isIPhoneX = isIPhone && longerSide > 2 * shorterSide;
export const isIPhone17 = isIPhone && modelGeneration === 17;
export const isIPhone55sSE = isIPhone && longerSide <= 568;
export const isIPadPro = isIOS && model.startsWith('iPad Pro');

export const isAndroidVersion10orHigher = isAndroid && Number(systemVersion) >= 10;

/** The window's height up to which an Android tablet in landscape counts as one of low resolution. */
export const EMPTY_STATE_HEIGHT = 720;

export const isLowResolutionTablet = (height: number, width: number) =>
  isAndroid && height < width && (height <= EMPTY_STATE_HEIGHT || device.pixelRatio <= 1.5);

/** The app can follow the phone into its dark mode. */
export const HAS_DARK_MODE = USE_DARK_MODE && (isIOS ? !isUnderIOS13 : isAndroidVersion10orHigher);

const [OF_IPHONE, OF_ANDROID] = [' Camera Roll Backup', ' Camera Backup'];

/** The folder on a box that the camera backup of this phone fills. An iPhone's name loses its first "’" and "/". */
export function getBackupFolderName() {
  if (!isIOS) return `${device.manufacturer} ${device.model}${OF_ANDROID}`;
  return device.name.replace('’', "'").replace('/', '_') + OF_IPHONE;
}

/**
 * Whether an earlier phone may have filled a folder of this name. In a share of pvo it may be somebody else's, and only an
 * iPhone looks there, for its own earlier names.
 */
export const isBackupFolder = (name = '') => name.endsWith(OF_IPHONE) || (!IS_PVO && name.endsWith(OF_ANDROID));
