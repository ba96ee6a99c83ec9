// The list in which a person chooses where files go: a box, a network share or a folder.
import { useCallback } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { leading } from '@/components/button/leading';
import { Icon } from '@/components/icons/Icon';
import { Rows } from '@/components/rows/Rows';
import type { RowsProps } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import {
  CRH_DEVICE_ICONS_SOURCES,
  DEFAULT_DEVICE_ICON,
  FILE_PERMISSION,
  FILE_SYSTEM_ICON,
  PVO_DEVICE_ICONS_SOURCES,
  ULO_DEVICE_ICONS_SOURCES,
} from '@/config/constants';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { folderIcon, type TypeIcon } from '@/features/files/icons/fileTypes';
import { heightOfRow, ItemRow, keyOfRow, PICTURE_SIZE } from '@/features/files/list/ItemRow';
import { t } from '@/i18n/t';
import type { DeviceRecord } from '@/store/state/box/devices';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';

export interface Destination {
  /** Of a box its device id, of a share that of its root folder. */
  readonly id: string;
  readonly name?: string;
  readonly picture?: ImageSourcePropType;
  /** Stands in where there is no picture. */
  readonly icon?: TypeIcon;
  readonly note?: string;
  readonly isShared?: boolean;
  readonly isReadOnly?: boolean;
  readonly isOffline?: boolean;
}

const DEVICE_PICTURES = { ...PVO_DEVICE_ICONS_SOURCES, ...CRH_DEVICE_ICONS_SOURCES, ...ULO_DEVICE_ICONS_SOURCES };

export function rowOfDevice({ deviceId, name, type, cloudConnected }: DeviceRecord): Destination {
  const isOffline = cloudConnected === false;
  const picture = DEVICE_PICTURES[type ?? ''] ?? DEFAULT_DEVICE_ICON;
  return { id: deviceId, name, picture, isOffline, note: isOffline ? t('ftue.offline') : undefined };
}

const rightsOf = ({ permValue }: { readonly id: string; readonly permValue?: string }) =>
  permValue === FILE_PERMISSION.READ_1 && { isReadOnly: true, note: t('read-only') };

export const rowOfShare = (share: FileSystemRecord): Destination => ({
  id: share.rootID,
  name: share.name,
  picture: FILE_SYSTEM_ICON,
  ...rightsOf(share),
});

export const rowOfFolder = (folder: FileRecord, details?: Partial<Destination>): Destination => ({
  id: folder.id,
  name: folder.name,
  ...details,
  ...rightsOf(folder),
});

interface Choosing {
  readonly onChoose: (id: string) => void;
  /** Without these such a row takes no press. */
  readonly onReadOnly?: () => void;
  readonly onOffline?: () => void;
  /** Makes the rows a choice of one, in place of ways further down. Null while none is chosen. */
  readonly chosenId?: string | null;
  readonly disabled?: boolean;
}

export function DestinationRow({ row, chosenId, disabled, ...on }: Choosing & { readonly row: Destination }) {
  const { tintClr } = useTheme();
  const { id, name, note, picture, icon = folderIcon, isShared, isReadOnly, isOffline } = row;
  const isClosed = isReadOnly || isOffline;
  const refuse = isReadOnly ? on.onReadOnly : on.onOffline;
  const isChoice = chosenId !== undefined;
  const isChosen = chosenId === id;
  const label = [name, note].filter(Boolean).join(', ');
  return (
    <View style={{ height: heightOfRow() }}>
      <ItemRow
        {...{ name, note, isShared }}
        // The label tells the note, as a browser reads out nothing else.
        {...((isChoice || isClosed) && { accessibilityLabel: label, spokenNote: '' })}
        {...(isChoice && { role: 'radio', 'aria-checked': isChosen })}
        picture={
          picture ? (
            <Image source={picture} resizeMode="contain" style={styles.picture} />
          ) : (
            <FileIcon icon={icon} size={PICTURE_SIZE} />
          )
        }
        mark={
          isChoice
            ? isChosen && <Icon name="check" />
            : !isClosed && <Icon name="chevron" size={20} style={tintClr.quaternary} />
        }
        isDimmed={(isClosed || disabled) && !isChosen}
        disabled={disabled || (isClosed && !refuse)}
        onPress={isClosed ? () => refuse?.() : leading(() => on.onChoose(id))}
      />
    </View>
  );
}

type Scrolling = 'rows' | 'header' | 'footer' | 'refreshing' | 'onRefresh';

export function FolderList(props: Choosing & Pick<RowsProps<Destination>, Scrolling>) {
  const { onChoose, onReadOnly, onOffline, chosenId, disabled, ...list } = props;
  const renderRow = useCallback(
    (row: Destination) => <DestinationRow {...{ row, onChoose, onReadOnly, onOffline, chosenId, disabled }} />,
    [onChoose, onReadOnly, onOffline, chosenId, disabled],
  );
  return <Rows {...list} testID="folder-list" heightOf={heightOfRow} keyOf={keyOfRow} renderRow={renderRow} />;
}

/** Stands in place of a list without rows. */
export function NoFolders() {
  const { textClr } = useTheme();
  return <Label text={t('cirrova-extension.no-folders')} style={[styles.empty, textClr.quaternary]} />;
}

const styles = StyleSheet.create({
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE },
  empty: { marginVertical: 'auto', padding: space[3], textAlign: 'center' },
});
