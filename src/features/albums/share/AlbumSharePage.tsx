import { useCallback, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { Icon } from '@/components/icons/Icon';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { Spinner } from '@/components/page/Spinner';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { showAlert } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ACCESS_REQUESTS_TYPES } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { ShareForm } from '@/features/sharing/form/ShareForm';
import {
  inBrackets,
  LoadingError,
  PeopleList,
  PersonRow,
  roleOf,
  SharedItem,
  useRemoval,
} from '@/features/sharing/people/PeopleList';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { albumShare, albums } from '@/store/actions/content/albums';
import { getNonGeneratedAvatar } from '@/store/people/avatars';
import * as select from '@/store/selectors';
import type { AccessRequestRecord } from '@/store/state/content/people';
import { useActions } from '@/store/useActions';
import {
  getAlbumToShare,
  getCreatorId,
  getHolders,
  getIsInitializeFailed,
  getSuggestedContacts,
  type Holder,
} from './selectors';

const PICTURE_SIZE = 40;

/** Invites people to an album. Its maker also removes people here, and answers those who ask for access. */
export function AlbumSharePage() {
  const { onAlbumShareInit, onAlbumShareAddEmails, onAlbumShareRemovePermission } = useActions(albumShare);
  const { onGetAlbumShared } = useActions(albums);
  const isFinished = useSelector(select.getAlbumShareIsInitializeFinished);
  const isFailed = useSelector(getIsInitializeFailed);
  const holders = useSelector(getHolders);
  const suggestedContacts = useSelector(getSuggestedContacts);
  const creatorId = useSelector(getCreatorId);
  const albumId = useSelector(select.getSelectedFileGroupID) ?? '';
  const userId = useSelector(select.getUserId);
  const hasRemoved = useRef(false);

  const load = useCallback(() => void onAlbumShareInit(), [onAlbumShareInit]);
  useEffect(load, [load]);

  const { ask, dialog } = useRemoval(({ permission }: Holder) => {
    hasRemoved.current = true;
    onAlbumShareRemovePermission(permission);
  });
  const renderRow = useCallback(
    (holder: Holder) => {
      const { person } = holder;
      const [isSelf, isCreator] = [person.user_id === userId, person.user_id === creatorId];
      const onRemove = userId === creatorId && !isSelf ? () => ask(holder) : undefined;
      return <PersonRow person={person} tag={inBrackets(roleOf(isSelf, isCreator))} onRemove={onRemove} />;
    },
    [userId, creatorId, ask],
  );

  function goBack() {
    if (hasRemoved.current) onGetAlbumShared();
    pop();
  }

  const retry = t('zeph.retry');
  return (
    <ShareForm
      draftName={`invitation ${albumId}`}
      exit={{ accessibilityLabel: t('close'), testID: 'album-share-close', onPress: goBack }}
      item={<AlbumShareItemInfo />}
      description={t(`invite-description.${PROJECT_TYPE}`)}
      suggestedContacts={suggestedContacts}
      isReady={isFinished && !isFailed}
      onSend={onAlbumShareAddEmails}
      onReload={load}
      dialog={dialog}
    >
      {isFinished && <AlbumShareAccessRequestors />}
      <PeopleList
        rows={holders}
        renderRow={renderRow}
        refreshing={!isFinished}
        onRefresh={load}
        error={
          isFailed && (
            <LoadingError texts="private-share-init-error">
              <Button smallButton text={retry} accessibilityLabel={retry} testID="get-contacts-retry" onPress={load} />
            </LoadingError>
          )
        }
      />
    </ShareForm>
  );
}

function AlbumShareItemInfo() {
  const album = useSelector(getAlbumToShare);
  return (
    <SharedItem name={select.shownName(album?.name)}>
      {album?.previewFile ? (
        <MediaFileThumbnails albumThumbnail file={album.previewFile} width={PICTURE_SIZE} height={PICTURE_SIZE} />
      ) : (
        <Icon name="photos" size={PICTURE_SIZE} />
      )}
    </SharedItem>
  );
}

const ANSWERS = [
  { word: 'approve', type: ACCESS_REQUESTS_TYPES.APPROVED, testID: 'button-confirm-access' },
  { word: 'deny', type: ACCESS_REQUESTS_TYPES.DENIED, testID: 'button-deny-access' },
] as const;

function AlbumShareAccessRequestors() {
  const { borderClr, textClr } = useTheme();
  const { onAlbumShareRequest } = useActions(albumShare);
  const requestors = useSelector(select.getAlbumShareAccessRequestors);
  const people = useSelector(select.getAlbumShareUsersWithAccess);
  const isAnswering = useSelector(select.getIsAlbumShareRequestOnGoing);
  const isOnline = useSelector(select.getIsOnline);

  useEffect(() => {
    // The end of an answer takes its card away.
    if (isAnswering) return () => configureNextLayoutAnimation(200);
  }, [isAnswering]);

  function answer(request: AccessRequestRecord, { word, type }: (typeof ANSWERS)[number]) {
    if (isOnline) onAlbumShareRequest(request, type);
    else showAlert({ title: t('no-internet'), message: t(`offline-${word}-access-text`), noCancelButton: true });
  }

  return (
    <ScrollView style={[styles.requests, requestors.length > 1 && styles.several]}>
      {requestors.map((request) => {
        const person = people[request.requestorId];
        return (
          <View key={request.requestAccessUrl} style={[styles.card, borderClr.quaternary]}>
            <View style={styles.line}>
              <UserAvatar source={{ uri: person && getNonGeneratedAvatar(person) }} />
              <View style={styles.fill}>
                <BaseText text={t('access-request-title')} style={[styles.title, textClr.primary]} />
                <BaseText text={person?.email ?? ''} truncate style={[styles.email, textClr.quaternary]} />
              </View>
              {isAnswering && <Spinner size="small" color={textClr.primary.color} />}
            </View>
            <View style={styles.line}>
              {ANSWERS.map((one) => (
                <Button
                  key={one.word}
                  smallButton
                  primary={one.word === 'approve'}
                  text={t(one.word)}
                  accessibilityLabel={t(one.word)}
                  testID={one.testID}
                  disabled={isAnswering}
                  onPress={() => answer(request, one)}
                  style={styles.fill}
                  textStyles={styles.answer}
                />
              ))}
            </View>
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // A request that is alone is whole on a small phone, too, with its buttons.
  requests: { flexGrow: 0, flexShrink: 0, maxHeight: '100%' },
  several: { maxHeight: '50%' },
  card: { gap: 12, marginHorizontal: space[2], marginBottom: space[1], padding: 12, borderRadius: 10, borderWidth: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space[2] },
  fill: { flex: 1 },
  // The room around the word breaks it on a narrow phone, as “Ablehnen”.
  answer: { paddingHorizontal: 0 },
  title: { fontSize: 15, fontWeight: '600' },
  email: { fontSize: 13 },
});
