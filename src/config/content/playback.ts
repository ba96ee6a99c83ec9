import { DEVICE_TYPE } from '../box/models';
import { isIOS } from '../checks';
import { getDeviceInfoConst, modelGeneration } from '../phone';

type Phone = Pick<typeof getDeviceInfoConst, 'manufacturer' | 'model'>;

/** Models in lower case, by the maker in lower case. */
type Models = Readonly<Record<string, readonly string[]>>;

const isAmong = (models: Models, { manufacturer, model }: Phone) =>
  models[manufacturer.toLowerCase()]?.includes(model.toLowerCase()) ?? false;

const HEVC_MODELS: Models = {
  huawei: ['eva-l09', 'eva-l19', 'eva-l29', 'eva-al10', 'eva-al00', 'eva-cl00', 'eva-tl00', 'eva-dl00', 'vky-l29'],
  sony: ['f5121', 'f8331', 'g8141', 'g8142', 'g8188'],
};

/** Whole lines of models: how the name begins, and the number that its digits must exceed. */
const HEVC_LINES: readonly { maker: string; start: string; above?: number }[] = [
  { maker: 'google', start: 'g-2pw' },
  { maker: 'htc', start: '', above: 9 },
  { maker: 'lg', start: 'g', above: 4 },
  { maker: 'moto', start: 'z' },
  { maker: 'oneplus', start: 'oneplus a', above: 3000 },
  { maker: 'samsung', start: 'samsung-sm-n9' },
  { maker: 'samsung', start: 'sm-g', above: 930 },
  { maker: 'xiaomi', start: 'mi ', above: 4 },
];

/** Whether this Android phone plays HEVC videos as they are. */
export function canAndroidPlayHeic(phone: Phone = getDeviceInfoConst): boolean {
  const manufacturer = phone.manufacturer.toLowerCase();
  const model = phone.model.toLowerCase();
  const digits = Number(model.replace(/\D/g, ''));
  return (
    isAmong(HEVC_MODELS, phone) ||
    HEVC_LINES.some(
      ({ maker, start, above = -1 }) => maker === manufacturer && model.startsWith(start) && digits > above,
    )
  );
}

const WEAK_MODELS: Models = {
  asus: ['zenfone 3'],
  htc: ['u play'],
  lenovo: ['yoga tab3'],
  lg: ['k10'],
  moto: ['m'],
  samsung: ['a3', 'galaxy j max', 'galaxy j5', 'tab a'],
};

const MODELS_WEAK_WITH_ZEPH_PLUS: Models = {
  moto: ['z play'],
  sony: ['xperia z3'],
};

const isZephPlus = (deviceType: string) =>
  deviceType === DEVICE_TYPE.ZEPH_PLUS || deviceType === DEVICE_TYPE.ZEPH_PLUS2;

/** Whether the phone plays an H.264 video of the box as it is, without the box's transcoder. */
export function canPlayHighProfileVideo(
  deviceType: string,
  maxResolution: number,
  bitRate: number,
  frameRate: number,
  phone: Phone = getDeviceInfoConst,
): boolean {
  if (!isAmong(WEAK_MODELS, phone)) return !(isZephPlus(deviceType) && isAmong(MODELS_WEAK_WITH_ZEPH_PLUS, phone));
  if (maxResolution > 1080) return maxResolution === 1440 && frameRate === 30 && [14, 28].includes(bitRate);
  return !(maxResolution === 1080 && frameRate === 30 && [16, 48].includes(bitRate));
}

/** Whether HEIC pictures can be saved to the library of this iPhone or iPad. */
export function getIsHeicSupportedDevice(): boolean {
  const { deviceId, systemVersion } = getDeviceInfoConst;
  const systemNumber = Number(/(\d+)\./.exec(systemVersion)?.[1] ?? 0);
  return isIOS && systemNumber > 10 && modelGeneration > (deviceId.startsWith('iPhone') ? 8 : 6);
}

/** No phone saves ProRAW files. */
export const isDeviceSupportAppleProRAW = () => false;
