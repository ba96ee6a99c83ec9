import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { BarTextButton } from '@/components/page/NavigationBar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isFileOwnerPermission, PERMISSION_TO_EDIT, PERMISSION_TO_VIEW, REMOVE } from '@/config/constants';
import { IS_PVO, SHOW_PERMISSION_LEVELS } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { peopleWithAccess, privateShare } from '@/store/actions/content/sharing';
import { getPermissionLevel } from '@/store/people/permissions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PermissionUserRecord } from '@/store/state/content/people';
import { PEOPLE_WITH_ACCESS } from '@/store/types/content/sharing';
import { useActions } from '@/store/useActions';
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
import { SharingPage } from '../people/SharingPage';
import { ShareTabThumbnails } from './ShareTabThumbnails';

const PICTURE_SIZE = isTablet ? 60 : 48;
const LOADING = [PEOPLE_WITH_ACCESS.GET_SHARED_USERS_BY_ID, PEOPLE_WITH_ACCESS.GET_SHARED_USERS_BY_ID_ATH0];

const getIsRefreshing = (state: RootState) => LOADING.some((path) => path in select.getOnGoingRequests(state));

const getMayRemove = (state: RootState) =>
  IS_PVO &&
  select.getIsSharedByMeTab(state) &&
  select.getIsWriteFilePermission(select.getPWAItem(state), select.getFileSystems(state));

/** Who can reach one shared item, one row for each person. */
export function PeopleWithAccess() {
  const { textClr } = useTheme();
  const { onPWAClear, onPWARefreshPWAList } = useActions(peopleWithAccess);
  const { onRemovePersonalPermissionType } = useActions(privateShare);
  const item = useSelector(select.getPWAItem);
  const people = useSelector(select.getPWAList);
  const errored = useSelector(select.getPWAErrored);
  const refreshing = useSelector(getIsRefreshing);
  const mayRemove = useSelector(getMayRemove);
  const userId = useSelector(select.getUserId);
  const userEmail = useSelector(select.getUserEmail);

  const creatorId = item.creatorEntity?.id ?? item.previewFile?.creatorEntity?.id;
  const ownLevel = getPermissionLevel(people.find(({ entity }) => entity.id === userId)?.value);
  const permission = t(ownLevel > 1 ? PERMISSION_TO_EDIT : PERMISSION_TO_VIEW);

  const { ask, dialog } = useRemoval((userInfo: PermissionUserRecord) =>
    onRemovePersonalPermissionType({ userInfo, itemID: item.id ?? '', value: REMOVE }),
  );
  const renderRow = useCallback(
    (person: PermissionUserRecord) => {
      const isOwner = isFileOwnerPermission(person) || person.entity.id === creatorId;
      const tag = inBrackets(roleOf(person.email === userEmail, isOwner));
      return (
        <PersonRow person={person} tag={tag} onRemove={mayRemove && !isOwner ? () => ask(person) : undefined}>
          {SHOW_PERMISSION_LEVELS && <LevelIcon value={person.value} isInactive />}
        </PersonRow>
      );
    },
    [creatorId, userEmail, mayRemove, ask],
  );
  const close = leading(() => {
    onPWAClear();
    pop();
  });

  return (
    <SharingPage
      title={t('people-with-access')}
      right={<BarTextButton color={colors.white} text={t('close')} onPress={close} />}
    >
      <View style={[styles.page, styleAtoms.tabletLandscapeWidth]}>
        <PeopleWithAccessSharedItem />
        <View style={styles.ownRight}>
          {ownLevel > 0 && (
            <BaseText
              text={t('people-with-access-text-body', { permission })}
              style={[styles.text, textClr.quaternary]}
            />
          )}
        </View>
        <PeopleList
          rows={people}
          renderRow={renderRow}
          refreshing={refreshing}
          onRefresh={onPWARefreshPWAList}
          error={errored && <LoadingError texts="people-with-access-error" />}
        />
      </View>
      {dialog}
    </SharingPage>
  );
}

function PeopleWithAccessSharedItem() {
  const item = useSelector(select.getPWAItem);
  const isAlbum = select.isAlbum(item.mimeType);
  const file = isAlbum ? item.previewFile : item;
  const icon = <FileIcon icon={iconFromMimeType(item.mimeType)} size={PICTURE_SIZE} />;
  return (
    <SharedItem name={item.name}>
      {file?.image || file?.video ? (
        <ShareTabThumbnails
          file={file}
          of={item}
          width={PICTURE_SIZE}
          height={PICTURE_SIZE}
          albumThumbnail={isAlbum}
          onErrorSource={icon}
        />
      ) : (
        icon
      )}
    </SharedItem>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  ownRight: { minHeight: 52, justifyContent: 'center', paddingHorizontal: space[2] },
  text: { fontSize: 14 },
});
