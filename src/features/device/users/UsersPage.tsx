import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { ListEnd } from '@/components/list/ListState';
import { whenOnline } from '@/components/prompts/showAlert';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO, PROJECT_TYPE } from '@/config/flags';
import { WithdrawalPrompt } from '@/features/family/members/WithdrawalPrompt';
import { InviteUsers } from '@/features/settings/InviteUsers';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import { getAvatarSource } from '@/store/people/avatars';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { InvitationRecord } from '@/store/state/content/people';
import { SETTINGS } from '@/store/types/app/settings';
import { useActions } from '@/store/useActions';
import { type Member, PersonRow, storageLineOf } from './PersonRow';

/** Without the people the page is empty. After this long it says that they did not come. */
const LATE = 5000;

/** The people are read after the box and its storage, and their names after that. */
const getIsReading = (state: RootState) =>
  select.getIsSpinnerShown(state) ||
  select.getIsDeviceUpdateDataSpinnerVisible(state) ||
  select.getIsDeviceStorageSpinnerVisible(state) ||
  select.isAnyOf(
    select.getOnGoingRequests(state),
    SETTINGS.GET_DEVICE_USERS_DONE,
    SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS,
  );

/** The owner's view of who uses the box, who asks to, and who was invited. */
export function UsersPage() {
  const { onRefreshUsersRequested, onUpdateDeviceData } = useActions(settingsActions);
  const { textClr } = useTheme();
  const members = useSelector(select.getDeviceUsersSorted);
  const owner = useSelector(select.getDeviceOwner);
  const isReadingUsers = useSelector(select.getIsSpinnerShown);
  const isReadingBox = useSelector(select.getIsDeviceUpdateDataSpinnerVisible);
  const isReading = useSelector(getIsReading);
  const [isInviting, setIsInviting] = useState(false);
  const [withdrawn, setWithdrawn] = useState<InvitationRecord>();
  const [isLate, setIsLate] = useState(false);
  const isKnown = members.length > 0;
  const lacksAccount = useSelector(select.getDeviceUsersSelector).some(
    ({ status, user_metadata }) => status === 'PENDING_APPROVAL' && !user_metadata,
  );

  const askAnew = useEffectEvent(() => {
    // An earlier read has failed, also of the account of somebody who asks, or the box has not told its storage yet.
    if (!isKnown || lacksAccount) onUpdateDeviceData();
  });
  useEffect(() => {
    askAnew();
    const timer = setTimeout(() => setIsLate(true), LATE);
    return () => clearTimeout(timer);
  }, []);

  return (
    <>
      <ListPage
        title={t(`family-tab.family-details.${PROJECT_TYPE}`)}
        onBack={() => close('users')}
        refreshing={isReadingUsers || isReadingBox}
        onRefresh={isKnown ? onRefreshUsersRequested : onUpdateDeviceData}
      >
        {!isKnown && isLate && <ListEnd hasFailed={!isReading} isLoading={isReading} onRetry={onUpdateDeviceData} />}
        {owner && (
          <Group title={t('device-owner')}>
            <MemberRow member={owner} />
          </Group>
        )}
        {isKnown && (
          <>
            <Group title={t(`device-users.${PROJECT_TYPE}`)}>
              {members.map((member) => !member.adminFlag && <MemberRow key={member.userId} member={member} />)}
              {!IS_PVO && (
                <SettingPageItem
                  heading={t(`invite-user.${PROJECT_TYPE}`)}
                  accessibilityLabel={t('invite-user-a11y')}
                  textStyle={textClr.theme}
                  onPress={() => setIsInviting(true)}
                />
              )}
            </Group>
            <Applicants />
            <Invitations onWithdraw={setWithdrawn} />
          </>
        )}
      </ListPage>
      {isInviting && <InviteUsers hideModal={() => setIsInviting(false)} />}
      {withdrawn && <WithdrawalPrompt invitation={withdrawn} onClose={() => setWithdrawn(undefined)} />}
    </>
  );
}

function MemberRow({ member }: { readonly member: Member }) {
  const { onUserDetailSelect } = useActions(settingsActions);
  const showsStorage = !!useSelector(select.isGetUsersStorageCapacity);
  const isStorageLoading = useSelector(select.getIsSecondaryUserStorageSpinnerVisible);
  const capacity = useSelector(select.getDeviceCapacity);
  const { adminFlag: isOwner, fullName, user_metadata } = member;
  const open = () => {
    onUserDetailSelect(member);
    navToScene('userDetail');
  };
  return (
    <PersonRow
      name={isOwner ? `${fullName} (${t('me')})` : fullName}
      picture={member.profile_image}
      note={showsStorage ? storageLineOf(member, capacity) : undefined}
      isNoteLoading={showsStorage && isStorageLoading}
      accessibilityLabel={
        isOwner
          ? t('device-owners-usage-a11y')
          : t('open-device-users-page-a11y', { deviceUsers: user_metadata?.first_name ?? fullName })
      }
      onPress={open}
    />
  );
}

function Applicants() {
  const pending = useSelector(select.getDeviceUsersInPending);
  const applicants = pending.filter(({ email, user_metadata }) => email && user_metadata?.first_name);
  if (applicants.length === 0) return null;
  return (
    <Group title={t('device-users-pending')}>
      {applicants.map((user) => (
        <PersonRow
          key={user.userId}
          name={user.fullName ?? ''}
          picture={user.profile_image}
          accessibilityLabel={t('open-device-users-pending-a11y', {
            deviceUsers: user.user_metadata?.first_name ?? '',
          })}
          onPress={() => navToScene('userApproval', { user })}
        />
      ))}
    </Group>
  );
}

function Invitations({ onWithdraw }: { readonly onWithdraw: (invitation: InvitationRecord) => void }) {
  const invitations = useSelector(select.getInvitedUsers) as readonly InvitationRecord[];
  if (invitations.length === 0) return null;
  return (
    <Group title={t('invite-sent')}>
      {invitations.map((invitation) => (
        <PersonRow
          key={invitation.email}
          removes
          name={invitation.email}
          picture={getAvatarSource(invitation)}
          accessibilityLabel={`${invitation.email}, ${t('invited-user-info-a11y')}`}
          onPress={() => whenOnline(() => onWithdraw(invitation), 'offline-alert-remove-invite-text')}
        />
      ))}
    </Group>
  );
}
