// The heart of an item, and the people who gave theirs.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { REACTION_AVATAR_SIZE, REACTIONS } from '@/config/constants';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import type { ReactionRecord } from '@/store/state/content/records';
import { ReactionIcon } from '../Conversation';
import { FAINT_LINE } from './Field';

const GAP = 14;
const STEP = REACTION_AVATAR_SIZE + GAP;

/** When not all fit, the last place goes to the button that shows them all. */
export const avatarsThatFit = (width: number, people: number) =>
  width / STEP > people ? people : Math.max(0, Math.floor((width - STEP) / STEP));

interface Props {
  /** Absent until they have been loaded. */
  readonly reactions?: readonly ReactionRecord[];
  readonly myReactions?: readonly string[];
  readonly lovers: readonly NonNullable<Parameters<typeof getAvatarSource>[0]>[];
  readonly mediaType: string;
  readonly onReaction: (name: string) => void;
  /** Without it all people show, in as many rows as they need. */
  readonly onShowAll?: () => void;
}

export function Reactions({ reactions, myReactions, lovers, mediaType, onReaction, onShowAll }: Props) {
  const [width, setWidth] = useState<number>();
  const shown = onShowAll ? lovers.slice(0, avatarsThatFit(width ?? 0, lovers.length)) : lovers;

  return (
    <View style={styles.bar}>
      <View style={!reactions && styles.unloaded}>
        <ReactionIcon
          name={REACTIONS.LOVE}
          item={{ reactions, myReactions }}
          color={colors.white}
          disabled={!reactions}
          onReaction={onReaction}
        />
      </View>
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.people}>
        {shown.map((person) => (
          <UserAvatar key={person.user_id} source={{ uri: getAvatarSource(person) }} style={styles.avatar} />
        ))}
        {width !== undefined && shown.length < lovers.length && (
          <IconButton
            name="chevron"
            color={colors.white}
            accessibilityLabel={t('interactions.who-loves-this-photo', { mediaType })}
            testID="interactions-who-loves-this-photo"
            onPress={onShowAll}
          />
        )}
        {reactions && lovers.length === 0 && (
          <BaseText text={t('interactions.zero-reactions', { mediaType })} style={styles.nobody} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: space[1],
    minHeight: 54,
    marginHorizontal: space[2],
    paddingVertical: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: FAINT_LINE,
  },
  unloaded: { opacity: 0.8 },
  people: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    minHeight: 44,
  },
  avatar: { width: REACTION_AVATAR_SIZE, height: REACTION_AVATAR_SIZE, marginRight: GAP, marginVertical: 6 },
  nobody: { flex: 1, color: colors.white, fontSize: 15 },
});
