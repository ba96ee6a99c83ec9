import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { ToastNoInternet } from '@/components/connection/toasts';
import { dialogEdge } from '@/components/dialogs/Dialog';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { RoundIcon } from '@/components/icons/Icon';
import { FamilyTabLoader, NoVisibleItemsComponent } from '@/components/list/ListState';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { useIsLate } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { whenOnline } from '@/components/prompts/showAlert';
import { Scroller } from '@/components/rows/Scroller';
import { BaseText } from '@/components/text/BaseText';
import { SmallLabel } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { ACTION_BUTTON_IMAGE } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { sceneKeys } from '@/config/sceneKeys';
import { getPersonName, lowerCase, upperCase } from '@/i18n/currentLanguage';
import { type TextKey, t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { familyTab } from '@/store/actions/content/family';
import { getAvatarSource } from '@/store/people/avatars';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceUser } from '@/store/state/app/users';
import type { FamilyMember } from '@/store/state/content/family';
import type { InvitationRecord } from '@/store/state/content/people';
import { useActions } from '@/store/useActions';
import { openInvite } from '../page/commands';
import { Promises } from '../page/states';
import { WithdrawalPrompt } from './WithdrawalPrompt';

const getIsFirstInvitation = (state: RootState) =>
  !select.getIsFTFPassed(state) &&
  select.getFDetailsCounterBeforeInvite(state) === 0 &&
  !!select.getFDetailsCounterAfterInvite(state);

const isOwnerEntry = (entry: FamilyMember) => !entry.isInviteSent && !!entry.adminFlag;

/** Who belongs to the family. The owner also sees who is invited, and can invite and withdraw. */
export function FamilyTabDetails() {
  const { onFamilyTabDetailsInit, onSetFTFPassed } = useActions(familyTab);
  const entries = useSelector(select.getFDetailsUsers);
  const isOnline = useSelector(select.getIsOnline);
  const isOwner = useSelector(select.getDeviceOwnerAccess);
  const isLoading = useSelector(select.getFDetailsLoading);
  const isErrored = useSelector(select.getFDetailsErrored);
  const isSucceeded = useSelector(select.getFDetailsSucceeded);
  const isFirstInvitation = useSelector(getIsFirstInvitation);
  const isLocked = useSelector(select.getIsPasscodeVisible);
  const isLate = useIsLate();
  const [toWithdraw, setToWithdraw] = useState<InvitationRecord>();

  const load = useCallback(() => void (isOnline && onFamilyTabDetailsInit()), [isOnline, onFamilyTabDetailsInit]);
  useEffect(load, [load]);

  const listed = [...entries.filter(isOwnerEntry), ...entries.filter((entry) => !isOwnerEntry(entry))];
  const askToWithdraw = (invitation: InvitationRecord) =>
    whenOnline(() => setToWithdraw(invitation), 'offline-alert-remove-invite-text');
  return (
    <Page>
      <NavigationBar
        testID="family-details-page"
        title={t(`family-tab.family-details.${PROJECT_TYPE}`)}
        left={
          <IconButton
            name="back"
            accessibilityLabel={t('close-family-details-a11')}
            testID="close-family-details"
            onPress={leading(() => close(sceneKeys.familyDetails))}
          />
        }
      />
      {isLoading && isOnline ? (
        <FamilyTabLoader />
      ) : (
        <View style={[styles.column, isTablet && styleAtoms.tabletLandscapeWidth]}>
          {!isOnline && <ToastNoInternet />}
          <Scroller
            refreshing={isLate && !!isOnline && !isSucceeded && !isErrored}
            onRefresh={load}
            contentContainerStyle={styles.list}
          >
            {listed.map((entry) => (
              <Entry key={entry.isInviteSent ? entry.email : entry.userId} entry={entry} onWithdraw={askToWithdraw} />
            ))}
            {isOwner && listed.length > 0 && <InviteRow />}
            {isErrored && listed.length === 0 && <FamilyTabDetailsInitializeError onRefresh={load} />}
          </Scroller>
        </View>
      )}
      {isFirstInvitation && <FirstInvitationNote onClose={() => onSetFTFPassed()} />}
      {toWithdraw && !isLocked && <WithdrawalPrompt invitation={toWithdraw} onClose={() => setToWithdraw(undefined)} />}
    </Page>
  );
}

function markOf({ adminFlag, userId, status }: DeviceUser, ownId: string | undefined): TextKey | undefined {
  if (adminFlag) return 'owner';
  if (userId === ownId) return 'people-with-access-you';
  return status === 'PENDING_APPROVAL' ? 'device-users-pending' : undefined;
}

function titleOf(entry: FamilyMember, ownId: string | undefined) {
  if (entry.isInviteSent) return t('family-tab.invite-sent');
  const mark = markOf(entry, ownId);
  return [getPersonName(entry), mark && `(${lowerCase(t(mark))})`].filter(Boolean).join(' ');
}

interface EntryProps {
  readonly entry: FamilyMember;
  readonly onWithdraw: (invitation: InvitationRecord) => void;
}

function Entry({ entry, onWithdraw }: EntryProps) {
  const { textClr } = useTheme();
  const title = titleOf(entry, useSelector(select.getUserId));
  return (
    <View testID="family-member" style={styles.row}>
      <UserAvatar source={{ uri: getAvatarSource(entry) }} />
      <View style={styles.texts}>
        {!!title && <BaseText text={title} truncate style={[styles.title, textClr.primary]} />}
        {!!entry.email && <SmallLabel text={entry.email} truncate style={textClr.quaternary} />}
      </View>
      {entry.isInviteSent && (
        <IconButton
          name="close"
          accessibilityLabel={t('private-share-delete-btn')}
          testID={t('private-share-delete-btn')}
          onPress={() => onWithdraw(entry)}
        />
      )}
    </View>
  );
}

function InviteRow() {
  const { bgClr, textClr } = useTheme();
  const text = t(`family-tab.invite-family-member.${PROJECT_TYPE}`);
  return (
    <Touchable accessibilityLabel={text} onPress={openInvite} style={styles.row}>
      <RoundIcon source={ACTION_BUTTON_IMAGE} size={40} style={bgClr.quaternary} />
      <BaseText text={upperCase(text)} truncate style={[styles.invite, textClr.theme]} />
    </Touchable>
  );
}

const FamilyTabDetailsInitializeError = ({ onRefresh }: { readonly onRefresh: () => void }) => (
  <NoVisibleItemsComponent
    errored
    headerText={t('family-tab.family-details-init-error-1')}
    bodyText={t('family-tab.family-details-init-error-2')}
    onRefresh={onRefresh}
  />
);

function FirstInvitationNote({ onClose }: { readonly onClose: () => void }) {
  const { bgClr } = useTheme();
  return (
    <ModalLayer label={t('family-tab.ftf-store-separately')} onEscape={onClose}>
      <Touchable testID="first-invitation-note" activeOpacity={1} onPress={onClose} style={styles.noteArea}>
        <View style={[styles.note, bgClr.primary]}>
          <Promises />
        </View>
      </Touchable>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignSelf: 'center', width: '100%' },
  list: { flexGrow: 1, paddingTop: 35, paddingBottom: 40 },
  row: { flexDirection: 'row', alignItems: 'center', gap: space[2], minHeight: 64, paddingLeft: 24, paddingRight: 12 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16 },
  invite: { flex: 1, fontSize: 15, fontWeight: '600' },
  noteArea: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'flex-end', paddingBottom: 100 },
  note: { ...dialogEdge, width: '90%', maxWidth: 548, padding: 24 },
});
