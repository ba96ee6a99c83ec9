// Which picture stands for a file that has no thumbnail.
import {
  ALBUM_MIME_TYPE,
  ALBUM_MIME_TYPE_1,
  APP_FOLDERS,
  FOLDER_MIME_TYPE,
  FOLDER_MIME_TYPE_1,
  SYNC_FOLDER,
} from '@/config/constants';
import type { FileRecord } from '@/store/state/content/records';
import { DRAWINGS, type Family } from './drawings';

/** The large one fills the page of a file that cannot be shown. Folders and albums have but one. */
export interface TypeIcon {
  readonly family: Family;
  readonly isLarge: boolean;
}

const under = (prefix: string, names: string) => names.split(/\s+/).map((name) => prefix + name);

const OFFICE = 'application/vnd.openxmlformats-officedocument.';
const macroEnabled = (app: string, kinds: string) =>
  under(`application/vnd.ms-${app}.`, kinds).map((type) => `${type}.macroEnabled.12`);

const MIME_TYPES: { readonly [Name in Family]?: readonly string[] } = {
  folder: [FOLDER_MIME_TYPE, FOLDER_MIME_TYPE_1],
  album: [ALBUM_MIME_TYPE, ALBUM_MIME_TYPE_1],
  audio: under(
    'audio/',
    'aac mp3 mp4 wav wave x-wav basic x-midi mpeg vorbis x-pn-realaudio vnd.rn-realaudio flac m4a ogg x-ms-wma aiff',
  ),
  image: under(
    'image/',
    `png heic gif bmp x-windows-bmp jpeg pjpeg tiff psd x-raw x-sony-arw x-sony-sr2 x-canon-crw x-canon-cr2 x-nikon-nef
     x-nikon-nrw x-kodak-kdc x-kodak-dcr x-olympus-orf x-pentax-pef x-ptx x-fuji-raf x-panasonic-rw2 x-panasonic-raw
     x-adobe-dng x-leica-raw x-sigma-x3f x-samsung-srw x-hasselblad-3fr x-minolta-mrw`,
  ),
  video: [
    ...under(
      'video/',
      'mp4 avi quicktime x-quicktime msvideo x-msvideo mpeg x-ms-wmv x-matroska mp2t webm x-ms-asf x-flv',
    ),
    'application/x-troff-msvideo',
  ],
  pdf: ['application/pdf'],
  archive: [
    ...under('application/', 'x-compressed x-zip-compressed zip x-gzip java-archive x-bzip2'),
    'multipart/x-zip',
  ],
  document: [
    'application/msword',
    ...under(`${OFFICE}wordprocessingml.`, 'document template'),
    ...macroEnabled('word', 'document template'),
  ],
  spreadsheet: [
    ...under('application/', 'msexcel vnd.ms-excel'),
    ...under(`${OFFICE}spreadsheetml.`, 'sheet template'),
    ...macroEnabled('excel', 'sheet template addin sheet.binary'),
  ],
  presentation: [
    ...under('application/', 'mspowerpoint vnd.ms-powerpoint'),
    ...under(`${OFFICE}presentationml.`, 'presentation template slideshow'),
    ...macroEnabled('powerpoint', 'addin presentation template slideshow'),
  ],
  notebook: under('application/', 'onenote msonenote'),
  email: under('application/', 'vnd.ms-outlook vnd.ms-outlook-pst'),
};

const SYNC_KIND = 'syncDesktop';

const FAMILIES = new Map<string | undefined, Family>([
  ...Object.entries(MIME_TYPES).flatMap(([family, types]) => types.map((type) => [type, family as Family] as const)),
  ...([...Object.values(APP_FOLDERS), SYNC_KIND] as const).map(
    (kind) => [`${FOLDER_MIME_TYPE}/${kind}`, kind] as const,
  ),
]);

/** The box does not tell these apart by their MIME type. */
const FAMILIES_BY_EXTENSION = new Map<string | undefined, Family>([
  ['.key', 'keynote'],
  ['.numbers', 'numbers'],
  ['.pages', 'pages'],
]);

const KINDS_OF_APP_FOLDERS = new Map<string | undefined, string>(Object.entries(APP_FOLDERS));

export function iconFromMimeType(mimeType?: string, isLarge = false): TypeIcon {
  const family = FAMILIES.get(mimeType) ?? 'file';
  return { family, isLarge: isLarge && DRAWINGS[family].shape === 'sheet' };
}

export const folderIcon = iconFromMimeType(FOLDER_MIME_TYPE);

export function iconFromExtension(extension?: string, isLarge = false): TypeIcon | '' {
  const family = FAMILIES_BY_EXTENSION.get(extension);
  return family ? { family, isLarge } : '';
}

/** At the root, the folders of outside services and of the desktop's sync are known by their names alone. */
export function getItemMimeType(name?: string, mimeType = '', isRoot = false): string {
  if (!isRoot) return mimeType;
  const kind = KINDS_OF_APP_FOLDERS.get(name?.toLowerCase()) ?? (name?.startsWith(SYNC_FOLDER) && SYNC_KIND);
  return kind ? `${mimeType}/${kind}` : mimeType;
}

export const iconOf = (file: Partial<FileRecord>, { isRoot = false, isLarge = false } = {}): TypeIcon =>
  iconFromExtension(file.extension?.toLowerCase(), isLarge) ||
  iconFromMimeType(getItemMimeType(file.name, file.mimeType, isRoot), isLarge);
