/*
 * Draws the follow button of an expert and hands the press to `followExpert` or `unfollowExpert`,
 * which ask, send and report by themselves. Which of the two runs, and how the button looks,
 * depends on the `followed` flag of the expert passed in. One attempt runs at a time, and the
 * button is disabled meanwhile.
 */
import { StyleSheet } from 'react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { expertIds } from '../testIds';
import { followExpert, unfollowExpert } from './follow';

/**
 * The radius of 17 is half the least height of 34, which makes the ends round. The border keeps
 * the primary colour when the fill goes, so the button stays the same size in both states.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    badge: {
      minHeight: 34,
      paddingHorizontal: 18,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 17,
      borderWidth: 1,
      borderColor: theme.primary,
      backgroundColor: theme.primary,
    },
    followed: { backgroundColor: 'transparent' },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: '#FFFFFF' },
    followedText: { color: theme.primary },
  });

interface Props {
  expert: TradePublisher;
  /** Called after the user has followed or unfollowed the expert. */
  onChange?: (isFollowed: boolean) => void;
}

/** Button that follows or unfollows an expert. Hidden from the expert themselves. */
export function SubscribeBadge({ expert, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const { followed } = expert;
  const isOwn = useAppSelector(({ accountInfo }) => accountInfo.userId === expert.user_id);
  const change = () =>
    run(async () => {
      // Both functions answer whether the wanted state has been reached, so a refusal, a failure
      // or a "keep following" doesn't reach `onChange`. `followed` is the value from the render in
      // which the button was pressed.
      if (await (followed ? unfollowExpert : followExpert)(expert, $st)) onChange?.(!followed);
    });
  // This has to stay below the hooks, which must run in the same order in every render.
  if (isOwn) return null;
  return (
    <TouchableOpacity
      testID={expertIds.follow}
      accessibilityState={{ selected: followed, busy: isBusy }}
      disabled={isBusy}
      hitSlop={5}
      style={[styles.badge, followed && styles.followed]}
      onPress={change}
    >
      <Text style={[styles.text, followed && styles.followedText]}>
        {$st(followed ? 'subscribe_state_subscribed' : 'subscribe_state_not_subscribe')}
      </Text>
    </TouchableOpacity>
  );
}
