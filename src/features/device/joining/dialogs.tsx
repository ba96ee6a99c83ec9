// The owner's side of a request to join: the question, and what has come of the answer.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Dialog } from '@/components/dialogs/Dialog';
import { DialogButton, DialogText } from '@/components/dialogs/ModalDialog';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { AUTH0_AVATAR_URL } from '@/config/constants';
import { IS_CRH } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { type Requester, userApproval } from '@/store/actions/box/devices';
import { getAvatarSource } from '@/store/people/avatars';
import { getFullName } from '@/store/people/names';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';

type Applicant = ReturnType<typeof select.getDeviceUsersInPending>[number];

function Person({ displayPicture, fullName, email, isFaded }: Partial<Requester> & { readonly isFaded?: boolean }) {
  const { textClr } = useTheme();
  return (
    <View style={styles.person}>
      <UserAvatar source={{ uri: displayPicture }} style={[styles.avatar, isFaded && styleAtoms.op4]} />
      {fullName ? <BaseText text={fullName} style={[styles.name, textClr.primary]} /> : null}
      {email ? <BaseText text={email} style={[styles.email, textClr.quaternary]} /> : null}
    </View>
  );
}

/** Asks about the person of a row of the users page, or else about the one whom a notification has named. */
export function UserApprovalScene({ params }: ScreenProps) {
  const { onApproveUser, onRejectUser } = useActions(userApproval);
  const { textClr } = useTheme();
  const isApproving = useSelector(select.getApprovalRequestStarted);
  const isRejecting = useSelector(select.getRejectRequestStarted);
  const pushedId = useSelector(select.getOneSignalNotificationApproveId);
  const pushedUserId = useSelector(select.getOneSignalNotificationRequestorId);
  const pushedUser = useSelector(select.getNotificationUser);
  const pushedBox = useSelector(select.getOneSignalNotificationDeviceId);

  const user = params.user as Applicant | null | undefined;
  // What a notification has told of somebody else must not stand in, or the owner would see one person and admit another.
  const isPushed = !user || user.userId === pushedUserId;
  const requestId = user?.requestId || (isPushed && pushedId) || '';
  const boxName = useSelector((state: RootState) =>
    select.getNameInFront(state, requestId === pushedId ? pushedBox : undefined),
  );
  const person = user ?? pushedUser ?? {};
  const requester = {
    displayPicture: getAvatarSource(person) ?? undefined,
    fullName: getFullName(person),
    firstName: person.user_metadata?.first_name ?? '',
    email: user?.email || (isPushed ? pushedUser?.email : undefined),
  };
  const disabled = isApproving || isRejecting;

  return (
    <Dialog title={boxName + t('approve-request')}>
      <Person {...requester} />
      <DialogButton
        label={t('approve-request')}
        testID="approve-request"
        disabled={disabled}
        onPress={() => onApproveUser(requestId, { firstName: requester.firstName })}
      >
        {isApproving && <Spinner size="small" color={IS_CRH ? colors.opWhite : textClr.primary.color} />}
      </DialogButton>
      <DialogButton
        primary={false}
        label={t('approve-reject-request')}
        testID="approve-reject-request"
        disabled={disabled}
        onPress={() => onRejectUser(requestId, requester)}
      >
        {isRejecting && <Spinner size="small" color={colors.opBlue} />}
      </DialogButton>
    </Dialog>
  );
}

interface ResultProps {
  readonly scene: SceneKey;
  readonly title: string;
  readonly text?: string;
  readonly isBold?: boolean;
  readonly closeLabel?: 'cancel' | 'close';
  readonly children?: ReactNode;
}

function Result({ scene, title, text, isBold, closeLabel = 'cancel', children }: ResultProps) {
  const leave = () => close(scene);
  return (
    <Dialog
      role="alertdialog"
      title={title}
      onEscape={leave}
      right={<IconButton name="close" accessibilityLabel={t(closeLabel)} onPress={leave} />}
    >
      {children}
      <DialogText paragraphs={[text]} isBold={isBold} />
    </Dialog>
  );
}

/** The request may have been for another box than the selected one. */
function useAnswer(
  key: 'request-approved-who' | 'request-denyed-who',
  { firstName = '', deviceId }: Partial<Requester> & { readonly deviceId?: string },
) {
  const boxName = useSelector((state: RootState) => select.getNameInFront(state, deviceId));
  return boxName + t(key, { name: firstName, productName: DEFAULT_DEVICE_NAME });
}

export function RequestApprovedScene({ params }: ScreenProps) {
  const { textClr } = useTheme();
  const text = useAnswer('request-approved-who', params);
  return (
    <Result scene="requestapproved" title={t('request-approved')} text={text}>
      <View style={styles.person}>
        <Icon name="done" size={72} style={{ tintColor: textClr.success.color }} />
      </View>
    </Result>
  );
}

export function RequestDenyScene({ params }: ScreenProps) {
  const requester: Partial<Requester> = params;
  const text = useAnswer('request-denyed-who', params);
  return (
    <Result scene="requestdenyed" title={t('request-denied')} text={text} isBold>
      <Person {...requester} isFaded displayPicture={requester.displayPicture || `${AUTH0_AVATAR_URL}ra.png`} />
    </Result>
  );
}

/** An answer that never arrived has closed nothing, so the notice does not say so. */
export const UserApprovalInvalid = ({ params: { isUnanswered } }: ScreenProps) => (
  <Result
    scene="userApprovalInvalid"
    closeLabel="close"
    title={t(isUnanswered ? 'approve-request' : 'invalid-request')}
    text={t(isUnanswered ? 'something-went-wrong' : 'invalid-request-body')}
  />
);

const styles = StyleSheet.create({
  person: { alignItems: 'center', gap: 2, paddingTop: 4, paddingBottom: space[2] },
  avatar: { width: 88, height: 88, marginBottom: space[1] },
  name: { fontSize: 18, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  email: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
