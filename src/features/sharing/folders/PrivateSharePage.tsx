import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { BaseText } from '@/components/text/BaseText';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { CAN_EDIT, CAN_VIEW, FILE_PERMISSION, isFileOwnerPermission, REMOVE } from '@/config/constants';
import { PROJECT_TYPE, SHOW_PERMISSION_LEVELS } from '@/config/flags';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { getItemMimeType, iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { privateShare } from '@/store/actions/content/sharing';
import { typeFromMimeType } from '@/store/mediaKinds';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PermissionUserRecord } from '@/store/state/content/people';
import { useActions } from '@/store/useActions';
import { ShareForm } from '../form/ShareForm';
import {
  inBrackets,
  LevelIcon,
  LoadingError,
  PeopleList,
  PersonRow,
  roleOf,
  SharedItem,
  useRemoval,
} from '../people/PeopleList';
import { getIsInitializeSuccessful, getPeopleShown, getSuggestedContacts } from './selectors';

const PICTURE_SIZE = 48;

/** Invites people to files or folders. Of a single item it also shows who has access. */
export function PrivateSharePage() {
  const { onPrivateShareInitialize, onPrivateShareAddEmails, onRemovePersonalPermissionType } =
    useActions(privateShare);
  const ids = useSelector(select.getSelectedItemsIDs);
  const isFinished = useSelector(select.getIsPrivateShareInitializeFinished);
  const isSuccessful = useSelector(getIsInitializeSuccessful);
  const people = useSelector(getPeopleShown);
  const suggestedContacts = useSelector(getSuggestedContacts);
  const itemID = (ids.length === 1 && ids[0]) || '';

  useEffect(() => void onPrivateShareInitialize(), [onPrivateShareInitialize]);
  const { ask, dialog } = useRemoval((userInfo: PermissionUserRecord) =>
    onRemovePersonalPermissionType({ userInfo, itemID, value: REMOVE }),
  );
  const renderRow = useCallback(
    (person: PermissionUserRecord) => <Holder person={person} itemID={itemID} onRemove={() => ask(person)} />,
    [itemID, ask],
  );

  return (
    <ShareForm
      draftName={`invitation ${ids.join()}`}
      exit={{ accessibilityLabel: t('back'), testID: 'button-back', onPress: () => pop() }}
      item={<PrivateShareItems itemID={itemID} />}
      description={t(`invite-description-folder.${PROJECT_TYPE}`)}
      aboveField={<PrivateSharePermissions />}
      suggestedContacts={suggestedContacts}
      isReady={isSuccessful}
      onSend={onPrivateShareAddEmails}
      onReload={onPrivateShareInitialize}
      dialog={dialog}
    >
      <PeopleList
        rows={people}
        renderRow={renderRow}
        noHeading={!itemID}
        refreshing={!isFinished}
        onRefresh={onPrivateShareInitialize}
        error={isFinished && !isSuccessful && <LoadingError texts="private-share-init-error" />}
      />
    </ShareForm>
  );
}

function PrivateShareItems({ itemID }: { readonly itemID: string }) {
  const file = useSelector((state: RootState) => select.getFiles(state).get(itemID));
  const isRoot = useSelector((state: RootState) => select.getFilesHistory(state).size === 1);
  if (!file) return null;
  return (
    <SharedItem name={file.name}>
      {['image', 'video'].includes(typeFromMimeType(file.mimeType) ?? '') ? (
        <MediaFileThumbnails file={file} width={PICTURE_SIZE} height={PICTURE_SIZE} />
      ) : (
        <FileIcon icon={iconFromMimeType(getItemMimeType(file.name, file.mimeType, isRoot))} size={PICTURE_SIZE} />
      )}
    </SharedItem>
  );
}

const levelEntries = (choose: (value: typeof CAN_EDIT | typeof CAN_VIEW) => void) => [
  { text: t('can-edit-capitalized'), action: () => choose(CAN_EDIT) },
  { text: t('can-view-capitalized'), action: () => choose(CAN_VIEW) },
];

/** The label of the field, and what the invited people will be allowed. */
function PrivateSharePermissions() {
  const { textClr } = useTheme();
  const value = useSelector(select.getPermissionToBeSharedWith);
  const { onSetPrivateSharePermission } = useActions(privateShare);
  const level = value === FILE_PERMISSION.OWNER ? undefined : t(value === CAN_EDIT ? 'can-edit' : 'can-view-only');
  return (
    <View style={styles.permissions}>
      <BaseText text={t('people')} style={[styles.label, textClr.primary]} />
      {SHOW_PERMISSION_LEVELS && (
        <Touchable
          accessibilityLabel={level ?? `${t('can-edit-capitalized')}, ${t('can-view-capitalized')}`}
          testID="show-overflow-sheet-to-manage-permission"
          onPress={() => showOverflowSheet('selectMode', levelEntries(onSetPrivateSharePermission))}
          style={styles.level}
        >
          <LevelIcon value={value} />
          {level && <BaseText text={level} style={[styles.label, textClr.primary]} />}
          <Icon name="chevron-down" size={16} />
        </Touchable>
      )}
    </View>
  );
}

interface HolderProps {
  readonly person: PermissionUserRecord;
  readonly itemID: string;
  readonly onRemove: () => void;
}

/** What comes through a folder above can only be changed there. */
function Holder({ person, itemID, onRemove }: HolderProps) {
  const { textClr } = useTheme();
  const { onChangePersonalPermissionType } = useActions(privateShare);
  const isFinished = useSelector(select.getIsPrivateShareInitializeFinished);
  const isSuccessful = useSelector(getIsInitializeSuccessful);
  const isSelf = useSelector(select.getUserId) === person.user_id;
  const rootId = useSelector(select.getRootFolderId);
  const via = useSelector(select.getSharedViaFolders)[person.fileId ?? ''];

  const isOwner = isFileOwnerPermission(person);
  const isInactive = !isFinished || !isSuccessful || person.fileId !== itemID;
  const isChanging = person.value === FILE_PERMISSION.ONGOING;
  const isEditable = !isInactive && !isOwner && !isChanging;
  const role = roleOf(isSelf, isOwner);
  const source = via && (via.id === rootId ? t('owner') : t('people-with-access-via', { folder: via.name ?? '' }));
  const row = { person, note: role ? undefined : source };

  if (!SHOW_PERMISSION_LEVELS) {
    const showsRemove = !isSelf && (isEditable || person.permissionRemoved);
    return (
      <PersonRow
        {...row}
        tag={isFinished ? inBrackets(role) : undefined}
        onRemove={showsRemove ? onRemove : undefined}
      />
    );
  }

  const showSheet = () =>
    showOverflowSheet('selectMode', [
      ...levelEntries((value) => onChangePersonalPermissionType({ userInfo: person, itemID, value })),
      { text: t('remove-access'), action: onRemove },
    ]);
  return (
    <PersonRow {...row}>
      {!isFinished || isChanging ? (
        <Spinner size="small" />
      ) : (
        <Touchable accessibilityLabel={person.email} disabled={!isEditable} onPress={showSheet} style={styles.level}>
          {role && <BaseText text={role} style={[styles.label, textClr.quaternary]} />}
          <LevelIcon value={person.value} isInactive={isInactive} />
          {isEditable && <Icon name="chevron-down" size={16} />}
        </Touchable>
      )}
    </PersonRow>
  );
}

const styles = StyleSheet.create({
  permissions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space[2],
  },
  label: { fontSize: 14, fontWeight: '500' },
  level: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: space[1],
    minWidth: MIN_TOUCH_SIZE,
    minHeight: MIN_TOUCH_SIZE,
  },
});
