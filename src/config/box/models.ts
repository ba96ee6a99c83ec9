import type { ImageSourcePropType } from 'react-native';
import singleDrive from '@/assets/crh/devices/single-drive.png';
import twoDrives from '@/assets/crh/devices/two-drives.png';
import cirrova from '@/assets/pvo/devices/cirrova.png';
import fileSystem from '@/assets/pvo/devices/file-system.png';
import hb3600 from '@/assets/pvo/devices/hb3600.png';
import hb7600 from '@/assets/pvo/devices/hb7600.png';
import kv3600 from '@/assets/pvo/devices/kv3600.png';
import kv7600 from '@/assets/pvo/devices/kv7600.png';
import tz3Orvel from '@/assets/pvo/devices/tz3-orvel.png';
import tz7 from '@/assets/pvo/devices/tz7.png';
import tz7600 from '@/assets/pvo/devices/tz7600.png';
import vantor from '@/assets/pvo/devices/vantor.png';
import ulo from '@/assets/ulo/devices/ulo.png';
import type { Edition } from '../build';
import { IS_ULO, PROJECT_TYPE } from '../flags';

interface Model {
  /** What the device registry and the box itself call the model, to the letter. */
  readonly type: string;
  /** The number that stands for the model in the device list and in logs. */
  readonly number: number;
  readonly name: string;
  /** The edition that may attach it. */
  readonly edition: Edition | null;
  readonly picture: ImageSourcePropType;
}

// biome-ignore format: a table
const MODELS = {
  ARVEN:       { type: 'arven',          number: 0,  name: 'Cirrova Tamsel',        edition: 'crh', picture: singleDrive },
  ARVEN2:      { type: 'arven2',         number: 18, name: 'Cirrova Tamsel',        edition: 'crh', picture: singleDrive },
  BRISKAL:     { type: 'briskal',        number: 1,  name: 'Cirrova Tamsel Quiven', edition: 'crh', picture: twoDrives },
  BRISKAL2:    { type: 'briskal2',       number: 19, name: 'Cirrova Tamsel Quiven', edition: 'crh', picture: twoDrives },
  ZEPH:        { type: 'zeph',           number: 2,  name: 'ulo',                   edition: 'ulo', picture: ulo },
  ZEPH_PLUS:   { type: 'zephplus',       number: 3,  name: 'ulo',                   edition: 'ulo', picture: ulo },
  ZEPH_PLUS2:  { type: 'zephplus2',      number: 20, name: 'ulo',                   edition: 'ulo', picture: ulo },
  TAVRELLE:    { type: 'Tavrelle',       number: 4,  name: 'Cirrova',               edition: null,  picture: cirrova },
  QUINDAL:     { type: 'Quindal',        number: 5,  name: 'Cirrova KV3600',        edition: 'pvo', picture: kv3600 },
  MORVEX:      { type: 'Morvex',         number: 6,  name: 'Cirrova KV7600',        edition: 'pvo', picture: kv7600 },
  OSTRA_VEL:   { type: 'OstraVel',       number: 7,  name: 'Cirrova Vantor Gen2',   edition: 'pvo', picture: vantor },
  VASKO_TRELL: { type: 'VaskoTrell',     number: 8,  name: 'Cirrova TZ3 Orvel',     edition: 'pvo', picture: tz3Orvel },
  DRUMELON:    { type: 'Drumelon',       number: 9,  name: 'Cirrova TZ3600',        edition: 'pvo', picture: kv3600 },
  FENWARYN:    { type: 'Fenwaryn',       number: 10, name: 'Cirrova TZ7600',        edition: 'pvo', picture: tz7600 },
  CALLO_VESK:  { type: 'CalloVesk',      number: 11, name: 'Cirrova HB3600',        edition: 'pvo', picture: hb3600 },
  TORVA_LINN:  { type: 'TorvaLinn',      number: 12, name: 'Cirrova HB7600',        edition: 'pvo', picture: hb7600 },
  ZENTA_MORL:  { type: 'Cirrova TZ3',    number: 13, name: 'Cirrova TZ3',           edition: 'pvo', picture: tz3Orvel },
  SKORVAN:     { type: 'Cirrova TZ7',    number: 14, name: 'Cirrova TZ7',           edition: 'pvo', picture: tz7 },
  ULMERA:      { type: 'Cirrova Vantor', number: 15, name: 'Cirrova Vantor',        edition: 'pvo', picture: vantor },
  NOLVARIN:    { type: 'Cirrova',        number: 16, name: 'Cirrova',               edition: 'pvo', picture: cirrova },
  QUORVANE:    { type: 'Quorvane',       number: 17, name: 'Strevon',               edition: 'pvo', picture: cirrova },
} as const satisfies Readonly<Record<string, Model>>;

type Models = typeof MODELS;
type ModelKey = keyof Models;
export type DeviceType = Models[ModelKey]['type'];

/** Answers every known type; for any other text there may be nothing. */
type ByType<T> = { readonly [Type in DeviceType]: T } & { readonly [text: string]: T | undefined };

const models: readonly Model[] = Object.values(MODELS);
const modelsOf = (edition: Edition) => models.filter((model) => model.edition === edition);

const byType = <Field extends keyof Model>(field: Field) =>
  Object.fromEntries(models.map((model) => [model.type, model[field]])) as ByType<Model[Field]>;

export const DEVICE_TYPE = Object.fromEntries(Object.entries(MODELS).map(([key, { type }]) => [key, type])) as {
  readonly [Key in ModelKey]: Models[Key]['type'];
};
export const NAS_DEVICE_TYPE = byType('number');
export const DEVICE_PRODUCT_NAME = byType('name');

/** The numbers of the models that are on Wi-Fi, and may only need another network when they cannot be reached. */
export const WIRELESS_MODELS: readonly unknown[] = [
  MODELS.ZEPH.number,
  MODELS.ZEPH_PLUS.number,
  MODELS.ZEPH_PLUS2.number,
];

/** The models that the running edition may attach. */
export const SUPPORTED_DEVICE_TYPES = modelsOf(PROJECT_TYPE).map(({ type }) => type);

export const {
  ARVEN: { name: DEVICE_NAME_ARVEN },
  BRISKAL: { name: DEVICE_NAME_BRISKAL },
  ZEPH: { name: DEVICE_NAME_ZEPH },
  TAVRELLE: { name: DEVICE_NAME_TAVRELLE },
  QUINDAL: { name: DEVICE_NAME_QUINDAL },
  MORVEX: { name: DEVICE_NAME_MORVEX },
  OSTRA_VEL: { name: DEVICE_NAME_OSTRA_VEL },
  VASKO_TRELL: { name: DEVICE_NAME_VASKO_TRELL },
  DRUMELON: { name: DEVICE_NAME_DRUMELON },
  FENWARYN: { name: DEVICE_NAME_FENWARYN },
  CALLO_VESK: { name: DEVICE_NAME_CALLO_VESK },
  TORVA_LINN: { name: DEVICE_NAME_TORVA_LINN },
  ZENTA_MORL: { name: DEVICE_NAME_ZENTA_MORL },
  SKORVAN: { name: DEVICE_NAME_SKORVAN },
  ULMERA: { name: DEVICE_NAME_ULMERA },
  NOLVARIN: { name: DEVICE_NAME_NOLVARIN },
  QUORVANE: { name: DEVICE_NAME_QUORVANE },
} = MODELS;

/** What the texts of its set-up call it. */
export const DEVICE_NAME_ZEPH_SHORT = 'ulo';

type Pictures = Readonly<Record<string, ImageSourcePropType>>;

const picturesOf = (some: readonly Model[]): Pictures =>
  Object.fromEntries(some.map(({ type, picture }) => [type, picture]));

export const DEFAULT_DEVICE_ICON = cirrova;
export const FILE_SYSTEM_ICON = fileSystem;

export const ULO_DEVICE_ICONS_SOURCES = picturesOf(modelsOf('ulo'));
export const CRH_DEVICE_ICONS_SOURCES = picturesOf(modelsOf('crh'));
/** Asked for `${device.type}`, it also answers for a device whose record has no type. */
export const PVO_DEVICE_ICONS_SOURCES: Pictures = {
  ...picturesOf([MODELS.TAVRELLE, ...modelsOf('pvo')]),
  undefined: DEFAULT_DEVICE_ICON,
};

/** Where the logs of setting up a device say they belong. */
export const LOCAL_DISCOVERY_LOGS_DESTINATION = IS_ULO ? 'zephSoftApOnboarding' : 'localDeviceDiscovering';

/** How a box with two drives uses them. */
export const DRIVE_MODE = { span: 'span', mirror: 'mirror' } as const;

/** The keys of their texts. */
export const DRIVE_MODE_LABELS = { span: 'device-drive-span', mirror: 'device-drive-mirror' } as const;
