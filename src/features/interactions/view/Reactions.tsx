// The heart of an item, and the people who gave theirs.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { REACTION_AVATAR_SIZE, REACTIONS } from '@/config/constants';
import { getPersonName } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import type { ReactionRecord } from '@/store/state/content/records';
import { ReactionIcon } from '../Conversation';
import { FAINT_LINE } from './Field';

export interface ReactionsManner {
  /** The width of an avatar with the gap behind it. */
  readonly avatarSlot: number;
  /** Stands for a hundred and more. */
  readonly maxCounter: string;
  readonly nobodyColor: string;
}

/** When not all fit, the last place goes to the button that shows them all. */
const avatarsThatFit = (width: number, people: number, slot: number) =>
  width / slot > people ? people : Math.max(0, Math.floor((width - slot) / slot));

interface Props extends ReactionsManner {
  /** Absent until they have been loaded. */
  readonly reactions?: readonly ReactionRecord[];
  readonly myReactions?: readonly string[];
  readonly lovers: readonly NonNullable<Parameters<typeof getAvatarSource>[0]>[];
  readonly mediaType: string;
  readonly onReaction: (name: string) => void;
  /** Without it all people show, in as many rows as they need. */
  readonly onShowAll?: () => void;
}

export function Reactions(props: Props) {
  const { reactions, myReactions, lovers, mediaType, avatarSlot, onReaction, onShowAll } = props;
  const [width, setWidth] = useState<number>();
  const shown = onShowAll ? lovers.slice(0, avatarsThatFit(width ?? 0, lovers.length, avatarSlot)) : lovers;

  return (
    <View style={styles.bar}>
      <View style={!reactions && styles.unloaded}>
        <ReactionIcon
          name={REACTIONS.LOVE}
          item={{ reactions, myReactions }}
          color={colors.white}
          disabled={!reactions}
          maxCounter={props.maxCounter}
          onReaction={onReaction}
        />
      </View>
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.people}>
        {shown.map((person) => (
          <View
            key={person.user_id}
            accessible
            role="img"
            aria-label={getPersonName(person) || person.email}
            style={{ marginRight: avatarSlot - REACTION_AVATAR_SIZE }}
          >
            <UserAvatar source={{ uri: getAvatarSource(person) }} style={styles.avatar} />
          </View>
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
        {/* Their own like may be there before the box or the account service has told of it. */}
        {reactions && lovers.length === 0 && !myReactions?.length && (
          <BaseText
            text={t('interactions.zero-reactions', { mediaType })}
            style={[styles.nobody, { color: props.nobodyColor }]}
          />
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
  avatar: { width: REACTION_AVATAR_SIZE, height: REACTION_AVATAR_SIZE, marginVertical: 6 },
  nobody: { flex: 1, fontSize: 15 },
});
