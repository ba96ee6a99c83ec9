import { StyleSheet } from 'react-native';
import { Touchable, type TouchableProps } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { MAX_COUNTER, REACTIONS } from '@/config/constants';
import { t } from '@/i18n/t';
import type { ItemRecord } from '@/store/state/content/records';

export const counterText = (count: number, maxCounter: string = MAX_COUNTER) =>
  count < 100 ? String(count) : maxCounter;

interface Props {
  readonly item: Pick<ItemRecord, 'commentsCount' | 'reactions' | 'myReactions'>;
  readonly color: string;
  /** A post shows its reactions before its comments. */
  readonly startsWithReactions?: boolean;
  readonly onComments: () => void;
  readonly onReaction: (name: string) => void;
}

/** How many comments and reactions a file or an album has, as buttons that add to them. */
export function Conversation({ item, color, startsWithReactions, onComments, onReaction }: Props) {
  const comments = (
    <InteractionIcon
      icon="comment"
      color={color}
      count={item.commentsCount}
      accessibilityLabel={t('icon-comment-a11y')}
      onPress={onComments}
    />
  );
  return (
    <>
      {!startsWithReactions && comments}
      {Object.values(REACTIONS).map((name) => (
        <ReactionIcon key={name} {...{ name, item, color, onReaction }} />
      ))}
      {startsWithReactions && comments}
    </>
  );
}

interface ReactionProps extends Omit<Props, 'startsWithReactions' | 'onComments'> {
  readonly name: (typeof REACTIONS)[keyof typeof REACTIONS];
  readonly disabled?: boolean;
  readonly maxCounter?: string;
}

export function ReactionIcon({ name, item, color, disabled, maxCounter, onReaction }: ReactionProps) {
  const count = item.reactions?.find((reaction) => reaction.name === name)?.count;
  return (
    <InteractionIcon
      {...{ color, count, disabled, maxCounter }}
      icon={name}
      role="checkbox"
      aria-checked={!!item.myReactions?.includes(name)}
      accessibilityLabel={t('icon-like-a11y')}
      onPress={() => whenOnline(() => onReaction(name), 'offline-alert-reaction-press-text')}
    />
  );
}

type IconProps = TouchableProps & {
  readonly icon: IconName;
  readonly color: string;
  readonly count?: number;
  readonly maxCounter?: string;
};

function InteractionIcon({ icon, color, count, maxCounter, ...touchable }: IconProps) {
  const isOwn = touchable['aria-checked'] === true;
  const counted = count ? counterText(count, maxCounter) : '';
  return (
    <Touchable {...touchable} spokenNote={counted} style={styles.counter}>
      <Icon name={icon} bold={isOwn} color={isOwn ? OWN_REACTION : color} />
      {!!counted && <BaseText text={counted} style={[styles.count, { color }]} />}
    </Touchable>
  );
}

const OWN_REACTION = '#ff6b81';

const styles = StyleSheet.create({
  counter: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: MIN_TOUCH_SIZE,
    minHeight: MIN_TOUCH_SIZE,
    paddingHorizontal: space[1],
    borderRadius: 12,
  },
  count: { fontSize: 16 },
});
