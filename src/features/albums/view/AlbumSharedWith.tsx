import { StyleSheet, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { MAX_COUNTER } from '@/config/constants';
import { counterText } from '@/features/interactions/Conversation';
import { getPersonName } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import type { UserRecord } from '@/store/state/app/users';

interface People {
  /** All who have access, the owner among them. */
  readonly users: readonly UserRecord[];
  readonly ownerId?: string;
  readonly currentUserId?: string;
}

/** Two people both show. Of more, the owner sees a guest and a guest the owner, with a count of the rest. */
export function facesOf({ users, ownerId, currentUserId }: People) {
  if (users.length <= 2) return { faces: users };
  const face = users.find(({ user_id }) => (user_id === ownerId) !== (currentUserId === ownerId));
  const rest = users.length - 1;
  return { faces: face ? [face] : [], more: rest < 100 ? `+${rest}` : MAX_COUNTER };
}

interface SharedWith extends People {
  readonly accessRequestsCount: number;
}

/** What the circles show, for a screen reader. */
export function spokenSharedWith({ accessRequestsCount, ...people }: SharedWith) {
  const { faces, more } = facesOf(people);
  const requests = accessRequestsCount > 0 && `${t('access-request-title')}: ${accessRequestsCount}`;
  return [...faces.map((user) => getPersonName(user) || user.email), more, requests].filter(Boolean).join(', ');
}

/** Whom an album is shared with, and how many more ask for it. */
export function AlbumSharedWith({ accessRequestsCount, ...people }: SharedWith) {
  const { bgClr } = useTheme();
  const { faces, more } = facesOf(people);
  return (
    <View style={styles.row}>
      {faces.map((user) => (
        <UserAvatar key={user.user_id ?? user.email} source={{ uri: getAvatarSource(user) }} style={styles.circle} />
      ))}
      {more && (
        <View style={[styles.circle, styles.more]}>
          <BaseText text={more} style={styles.count} />
        </View>
      )}
      {accessRequestsCount > 0 && (
        <View style={[styles.circle, styles.badge, bgClr.error, { borderColor: bgClr.primary.backgroundColor }]}>
          <BaseText text={counterText(accessRequestsCount)} style={styles.count} />
        </View>
      )}
      <Icon name="chevron-down" size={16} color={colors.white} bold style={styles.arrow} />
    </View>
  );
}

const OVERLAP = 5;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: OVERLAP },
  circle: {
    width: 32,
    height: 32,
    borderRadius: 16,
    marginLeft: -OVERLAP,
    alignItems: 'center',
    justifyContent: 'center',
  },
  more: { backgroundColor: colors.black },
  badge: { borderWidth: 2 },
  count: { color: colors.white, fontSize: 14, fontWeight: '500' },
  arrow: { marginHorizontal: space[1] / 2 },
});
