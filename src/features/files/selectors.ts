import { isIOS } from '@/config/checks';
import { AUDIO_SUPPORTED_ANDROID, AUDIO_SUPPORTED_IOS, COMPONENT } from '@/config/constants';
import { dayjs, getDateFormatted } from '@/i18n/dates';
import { localNumber } from '@/i18n/numbers';
import { getSizeText } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';

/** Music that this phone's player can play. */
export const isPlayableAudio = ({ mimeType = '' }: Partial<FileRecord>) =>
  (isIOS ? AUDIO_SUPPORTED_IOS : AUDIO_SUPPORTED_ANDROID).includes(mimeType);

/** A phone draws these by itself, also before the box has looked into them and made its smaller pictures. */
const COMMON_PHOTO = /^image\/(gif|hei[cf]|jpeg|png|webp)$/;

/** The box tells the picture details of a PDF too, but it is a document. */
export const isImage = ({ audio, image, mimeType = '' }: Partial<FileRecord>) =>
  image ? mimeType !== 'application/pdf' : !audio && COMMON_PHOTO.test(mimeType);

/** A track's cover is no photo. */
export const isViewable = (file: FileRecord) => !!file.video || (!file.audio && isImage(file));

/** The texts of an item's information page. */
export function getFileInfoDetails(file?: Partial<FileRecord> | null) {
  if (!file?.id) return {};
  const { video, image, document, cTime, mTime, size, description, name, autoTags } = file;
  const { width, height } = video ?? image ?? {};
  // Cameras and documents write their dates themselves, and not all can be read.
  const dateText = (...dates: readonly (string | undefined)[]) => {
    const date = dates.find((each) => each && dayjs(each).isValid());
    return date ? getDateFormatted(date, COMPONENT.FILE_INFO) : null;
  };
  return {
    cTime: dateText(video?.date, image?.date, document?.creationDate, cTime),
    mTime: dateText(document?.modifyDate, mTime),
    description: description || null,
    dimensions: width && height ? `${height}x${width}` : null,
    name: name || null,
    size: size ? localNumber(getSizeText(size, 2)) : null,
    tags: autoTags ?? [],
  };
}
