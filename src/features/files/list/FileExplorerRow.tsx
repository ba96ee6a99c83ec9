import { memo, useRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { SelectionMark } from '@/components/toolbar/SelectionMark';
import { FILE_PERMISSION } from '@/config/constants';
import { t } from '@/i18n/t';
import { getFileSystems, getIsWriteFilePermission, isReadOnlyFolder } from '@/store/selectors';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import { FileIcon, FilePicture } from '../icons/FileIcon';
import { dateOf, ItemRow, OptionsButton, PICTURE_SIZE, RowPicture } from './ItemRow';

/** An item takes a moment to open, and a second tap in that time would open it twice. */
const BETWEEN_OPENINGS = 1000;

/** Whoever looks whether a photo or film is here, before they delete it from their phone, must not take its name for it. */
const isOnItsWay = ({ mimeType = '', size }: FileRecord) => size === 0 && /^(image|video)\//.test(mimeType);

/** A browser builds a control anew when its role changes, which would cut short the press that begins select mode. */
const KEEPS_ROLE = Platform.OS === 'web';

export interface RowHandlers {
  onPress(item: FileRecord): void;
  onLongPress(item: FileRecord, isSelectable: boolean): void;
  onOverflow(item: FileRecord): void;
}

interface Props {
  readonly item: FileRecord;
  readonly isRoot: boolean;
  readonly isSelectMode: boolean;
  readonly isSelected: boolean;
  /** The items lie on several network shares, each with its own right, as search results do. */
  readonly isMixed: boolean;
  readonly highlight: string;
  readonly handlers: RowHandlers;
}

/** A file or folder of the explorer. Like the list, it is drawn again when its record changes in any way. */
export const FileExplorerRow = memo(function FileExplorerRow(props: Props) {
  const { item, isRoot, isSelectMode, isSelected, isMixed, highlight, handlers } = props;
  const { name: fileName = '', trashed = false } = item;
  const ground = useSelectedGround();
  const fileSystems = useSelector(getFileSystems);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);

  const isSelectable = !isReadOnlyFolder(item, fileSystems);
  const date = isOnItsWay(item) ? t('cirrova-extension.uploading') : dateOf(item);
  const isInert = trashed || (isSelectMode && isMixed && !isSelectable);
  const storage =
    highlight && item.storageType === 'filesystem' && fileSystems?.find(({ id }) => id === item.storageID);

  const toggle = () => handlers.onPress(item);
  const open = leading(() => {
    const before = pressedAt.current;
    pressedAt.current = performance.now();
    if (pressedAt.current - before >= BETWEEN_OPENINGS) handlers.onPress(item);
  });
  // It is set in select mode too: a browser would take the end of the long press that began the mode for a tap.
  const longPress = () => {
    if (!isSelectMode && (isMixed || getIsWriteFilePermission(item, fileSystems)))
      handlers.onLongPress(item, isSelectable);
  };

  // In select mode a press opens nothing, and a phone's screen reader needs no second stop at the mark.
  const tick = !KEEPS_ROLE &&
    isSelectMode && { role: 'checkbox' as const, 'aria-checked': isSelected, accessibilityLabel: fileName };

  return (
    <ItemRow
      {...tick}
      picture={
        <RowPicture trashed={trashed}>
          <FilePicture file={item} size={PICTURE_SIZE} isRoot={isRoot} />
        </RowPicture>
      }
      name={fileName}
      highlight={highlight}
      note={storage ? t('date-in-storage', { date, storageName: storage.name }) : date}
      isShared={!!(item.publiclyShared || item.privatelyShared)}
      isDimmed={isInert}
      disabled={isInert}
      onPress={isSelectMode ? toggle : open}
      onLongPress={longPress}
      style={isSelected && ground}
    >
      {isSelectMode ? (
        <View aria-hidden={!KEEPS_ROLE}>
          <Touchable
            role="checkbox"
            aria-checked={isSelected}
            accessibilityLabel={t('checkmark-for-selected-file', { fileName })}
            testID={`checkmark-icon-for-${fileName}`}
            disabled={isInert}
            onPress={toggle}
            style={[styles.mark, isInert && styles.dimmed]}
          >
            <RowMark isSelected={isSelected} />
          </Touchable>
        </View>
      ) : (
        <OptionsButton fileName={fileName} disabled={isInert} onPress={() => handlers.onOverflow(item)} />
      )}
    </ItemRow>
  );
});

export function useSelectedGround() {
  const { bgClr } = useTheme();
  return useThemeName() === 'dark' ? bgClr.secondary : styles.selected;
}

export function RowMark({ isSelected }: { readonly isSelected: boolean }) {
  const isDark = useThemeName() === 'dark';
  return <SelectionMark selected={isSelected} style={isDark && !isSelected && styles.ringInDark} />;
}

const SHARE_ICON = { family: 'share', isLarge: false } as const;

export const FileSystemRow = ({
  share,
  onPress,
}: {
  readonly share: FileSystemRecord;
  readonly onPress: () => void;
}) => (
  <ItemRow
    picture={<FileIcon icon={SHARE_ICON} size={PICTURE_SIZE} />}
    name={share.name}
    note={share.permValue === FILE_PERMISSION.READ_1 ? t('read-only') : undefined}
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  selected: { backgroundColor: colors.selectedRowColor },
  mark: {
    width: MIN_TOUCH_SIZE,
    height: MIN_TOUCH_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  ringInDark: { backgroundColor: colors.transparent, borderColor: colors.gray999 },
  dimmed: { opacity: 0.5 },
});
