import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { colors } from '@/components/theme/colors';
import { typeFromMimeType } from '@/store/mediaKinds';
import type { FileRecord } from '@/store/state/content/records';
import { DRAWINGS } from './drawings';
import { iconOf, type TypeIcon } from './fileTypes';

const SIZE = 48;
const LARGE_SIZE = 144;

/** The paler part is the sheet's turned corner, or the back of the folder. */
const SHAPES = {
  sheet: {
    body: 'M12 4H28V13a3 3 0 0 0 3 3h9V40a4 4 0 0 1-4 4H12a4 4 0 0 1-4-4V8a4 4 0 0 1 4-4Z',
    pale: 'M28 4 40 16v2H28Z',
    centre: 'translate(24 29)',
  },
  folder: {
    body: 'M7 15H41a4 4 0 0 1 4 4V37a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V19a4 4 0 0 1 4-4Z',
    pale: 'M3 20V11a4 4 0 0 1 4-4h10l5 4H41a4 4 0 0 1 4 4v5Z',
    centre: 'translate(24 28)',
  },
};

export function FileIcon({ icon, size }: { readonly icon: TypeIcon; readonly size?: number }) {
  const { shape, color = colors.default, sign } = DRAWINGS[icon.family];
  const { body, pale, centre } = SHAPES[shape];
  const side = size ?? (icon.isLarge ? LARGE_SIZE : SIZE);
  return (
    <Svg width={side} height={side} viewBox="0 0 48 48" aria-hidden>
      <Path d={pale} fill={color} opacity={0.5} />
      <Path d={body} fill={color} />
      {sign ? (
        <Path
          d={sign}
          transform={centre}
          fill="none"
          stroke={colors.white}
          strokeWidth={icon.isLarge ? 1.25 : 1.75}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ) : null}
    </Svg>
  );
}

interface FilePictureProps {
  readonly file: Partial<FileRecord>;
  readonly size?: number;
  /** The file lies in the root folder. */
  readonly isRoot?: boolean;
}

/** A file's thumbnail. Where it has none, or that cannot be loaded, the picture of its type. */
export function FilePicture({ file, size = SIZE, isRoot }: FilePictureProps) {
  const icon = <FileIcon icon={iconOf(file, { isRoot })} size={size} />;
  const kind = typeFromMimeType(file.mimeType);
  if (!kind || kind === 'folder' || !(file.image || file.video)) return icon;
  return (
    <MediaFileThumbnails
      file={file}
      width={size}
      height={size}
      fontSize={9}
      onErrorSource={<View style={StyleSheet.absoluteFill}>{icon}</View>}
      customsStyle={styles.thumbnail}
    />
  );
}

const styles = StyleSheet.create({ thumbnail: { borderRadius: 6, overflow: 'hidden' } });
