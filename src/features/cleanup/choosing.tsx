// The screens on which the person chooses folders, and confirms the choice.
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UloSpinner } from '@/components/page/Spinner';
import { SwitchToggleWithLabel } from '@/components/settings/choices';
import { IS_PVO } from '@/config/flags';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconOf } from '@/features/files/icons/fileTypes';
import { RowMark, useSelectedGround } from '@/features/files/list/FileExplorerRow';
import { dateOf, heightOfRow, ItemRow, PICTURE_SIZE } from '@/features/files/list/ItemRow';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';
import { type Tell, useFolderRead, useStart } from './calls';
import { BarPage, Frame, Paragraph, Strong } from './Frame';
import { getBackupFileSystemName } from './folders';
import type { Choice } from './wizard';

/**
 * Both stages get these from the same object in `DD`. `tell` has to keep its identity between
 * renders, as the dispatch of `useReducer` does: the effect in `useFolderRead` depends on it, and
 * a new function each time would read the folders again and again.
 */
interface Props {
  readonly choice: Choice;
  readonly isStarting: boolean;
  readonly onBack: () => void;
  readonly tell: Tell;
}

const quoted = (folder?: FileRecord) => t('quoted-name', { name: folder?.name ?? '' });

/** Where nothing is to be moved there is nothing to confirm, and the job starts from here. */
export function DDSelectFolders(props: Props & { readonly onNext: () => void }) {
  const { choice, isStarting, onBack, onNext, tell } = props;
  const { folders, chosenIds, isMoveEnabled } = choice;
  const fileSystemName = useSelector(getBackupFileSystemName);
  // Has to stand above the early return, since this read is what brings `folders`. It runs again
  // whenever the screen is mounted anew, so also on the way back from the confirmation.
  useFolderRead(tell);
  // The function belongs to the choice of this render. Once the screen is gone, a start whose
  // order is still being prepared is withdrawn; a job that has been posted runs on.
  const onStart = useStart(choice, tell);

  if (!folders) {
    return (
      <BarPage title={t('dd-30')} onBack={onBack}>
        <UloSpinner />
      </BarPage>
    );
  }
  // With the move switched on, this only leads to the confirmation; with it off, it posts the job
  // with `dedupeOnly` true. An empty choice would yield no order and end in `startFailed`, so the
  // button waits for at least one folder. `isBusy` disables it as well, which keeps a second press
  // from posting a second job.
  const goOn = {
    text: t('dd-41'),
    label: t('zeph.continue'),
    onPress: isMoveEnabled ? onNext : onStart,
    disabled: chosenIds.length === 0,
    isBusy: isStarting,
  };
  return (
    <Frame title={t('dd-30')} onBack={onBack} actions={[goOn]}>
      <Paragraph>
        {`${t('dd-31')}\n`}
        <Strong text={folders.originalABFolder.name} />
      </Paragraph>
      <Paragraph>{IS_PVO ? t('dd-32-pvo', { fileSystemName }) : t('dd-32')}</Paragraph>
      <View>
        {folders.otherABFolders.map((folder) => (
          <DDFolderRow
            key={folder.id}
            folder={folder}
            isSelected={chosenIds.includes(folder.id)}
            disabled={isStarting}
            onSelect={() => tell({ type: 'folderToggled', id: folder.id })}
          />
        ))}
      </View>
      <SwitchToggleWithLabel
        labelText={t('dd-33')}
        labelEnd={<Strong text={quoted(folders.originalABFolder)} />}
        labelStyle={styles.switchLabel}
        accessibilityLabel={t('dd-33') + quoted(folders.originalABFolder)}
        switchValue={isMoveEnabled}
        isDisabled={isStarting}
        onChange={() => tell({ type: 'moveToggled' })}
      />
      <Paragraph isFaint>{t('dd-34')}</Paragraph>
    </Frame>
  );
}

export function DDConfirmation({ choice, isStarting, onBack, tell }: Props) {
  const { folders, chosenIds } = choice;
  const onStart = useStart(choice, tell);
  // Keeps the order of the list, not that of the ticks: of folders a, b and c with c and then a
  // chosen, it shows a and c. `orderOf` reads the folders again at the start and may send fewer
  // than are shown here.
  const chosen = folders?.otherABFolders.filter(({ id }) => chosenIds.includes(id));
  return (
    <Frame
      title={t('dd-40')}
      onBack={onBack}
      actions={[
        { text: t('dd-35'), label: t('zeph.continue'), onPress: onStart, isBusy: isStarting },
        { text: t('dd-36'), label: t('zeph.back'), onPress: onBack, disabled: isStarting },
      ]}
    >
      <Paragraph>{t('dd-37')}</Paragraph>
      <View>
        {chosen?.map((folder) => (
          <DDFolderRow key={folder.id} folder={folder} />
        ))}
      </View>
      <Paragraph>
        {t('dd-38')}
        <Strong text={quoted(folders?.originalABFolder)} />
        {t('dd-39')}
      </Paragraph>
    </Frame>
  );
}

interface RowProps {
  readonly folder: FileRecord;
  /** Without it the row only shows the folder. */
  readonly onSelect?: () => void;
  readonly isSelected?: boolean;
  /**
   * Set while a job is starting: its order is made from the choice at the press, and a later tick
   * would show something else than what was sent.
   */
  readonly disabled?: boolean;
}

function DDFolderRow({ folder, onSelect, isSelected = false, disabled }: RowProps) {
  const selectedGround = useSelectedGround();
  // Undefined without `onSelect`, and spreading that adds nothing, so the row has neither role nor
  // mark. Otherwise its label replaces the plain folder name, because it is spread last.
  const checkbox = onSelect && {
    role: 'checkbox' as const,
    'aria-checked': isSelected,
    accessibilityLabel: t('checkmark-for-selected-file', { fileName: folder.name ?? '' }),
    mark: <RowMark isSelected={isSelected} />,
  };
  return (
    <View style={[{ height: heightOfRow() }, isSelected && selectedGround]}>
      <ItemRow
        picture={<FileIcon icon={iconOf(folder)} size={PICTURE_SIZE} />}
        name={folder.name}
        note={dateOf(folder)}
        accessibilityLabel={folder.name}
        disabled={disabled || !onSelect}
        onPress={onSelect}
        {...checkbox}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  switchLabel: { fontSize: 16, lineHeight: 23 },
});
