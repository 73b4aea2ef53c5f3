/*
 * Fills the place of a bot's orders with one of three things: the work in progress, the price the
 * bot waits for, or the reason and time of its end. Work goes first and hides the other two.
 * Otherwise `isWaiting` chooses the icon, the title and the text together, and a line about a
 * merge follows if there was one.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { queryOrderErrorMessage } from '@/lib/trade/serverErrors/closeReasons';
import { Icon } from '@/ui/icons/Icon';
import { CardOverlay } from '@/ui/loading/CardOverlay';
import { Text } from '@/ui/text/Text';
import type { BotWork } from '../BotKind';
import { isWaiting } from '../botTimes';
import { useEndingMerge } from '../hooks/useEndingMerge';
import { useFromCopyTrade } from './fromCopyTrade';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    state: {
      height: 260,
      marginTop: 12,
      marginHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      paddingHorizontal: 32,
    },
    title: { marginTop: 8, fontSize: 16, lineHeight: 22, fontWeight: '500', textAlign: 'center', color: theme.accent },
    text: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
  });

interface Props {
  bot: BotOrder;
  /**
   * While this is given, nothing else about the state is shown.
   */
  work?: BotWork;
  /** Text about the price that the bot waits for. */
  trigger: string;
  testID?: string;
}

/** Stands in place of a bot's orders: tells what the bot does or waits for, or how it ended. */
export function BotStateView({ bot, work, trigger, testID }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  // This hook and the next have to stay above the early return for `work`, since React needs the
  // same hooks in the same order at each drawing.
  const merge = useEndingMerge(bot);
  const isOfOthers = useFromCopyTrade();
  if (work) {
    return (
      <View testID={testID} style={styles.state}>
        <CardOverlay {...work} />
      </View>
    );
  }
  const waits = isWaiting(bot);
  // Reason and time are worked out for a waiting bot too, but are shown only if `waits` is false.
  const reason = queryOrderErrorMessage(bot.orderType, bot.state, bot.msg);
  const time = dates.year_minute(bot.closeTimestamp);
  // The text of the reason says "you", which is wrong for somebody else's bot.
  const end = isOfOthers && reason === 'order_msg_user_cancel' ? time : `${$st(reason)} · ${time}`;
  // For a bot that ended, the text is "reason · time". Somebody else's bot that its user cancelled
  // shows the time alone, while its other reasons stay.
  return (
    <View testID={testID} style={styles.state}>
      <Icon name={waits ? 'clock' : 'bot'} size={36} color={theme.secondary} />
      <Text style={styles.title}>{$st(waits ? 'grid_detail_waits' : 'grid_detail_stop_order')}</Text>
      <Text style={styles.text}>{waits ? trigger : end}</Text>
      {merge && (
        <Text style={styles.text}>
          {$st('order_leveraged_merge_became', { base: bot.baseDisplay, multiplier: merge.multiplier })}
        </Text>
      )}
    </View>
  );
}
