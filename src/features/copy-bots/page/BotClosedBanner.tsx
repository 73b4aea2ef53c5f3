/*
 * Shows a notice on a bot's page once that bot is closed: when it ended, the reason if one was
 * sent, and how many of the user's copies still run. If some do, a button leads to stopping them
 * as well. The bot's own state decides whether there is a notice, and the state of the copies only
 * decides about its last part.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { stopCopy, useChosenCopy } from './chooseCopy';

/**
 * The wide left border alone gives the banner its coloured edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: {
      marginHorizontal: 12,
      marginBottom: 12,
      padding: 16,
      gap: 4,
      borderRadius: 16,
      borderLeftWidth: 4,
      borderColor: theme.primary,
      backgroundColor: theme.card,
    },
    title: { fontSize: 17, lineHeight: 23, fontWeight: '700', color: theme.accent },
    button: { marginTop: 8, alignSelf: 'flex-start' },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** Says that the copied bot has stopped, and what that means for copies. */
export function BotClosedBanner({ bot, copies }: { bot: WireCopyBot; copies: readonly BotOrder[] }) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const $st = useStr();
  const withCopy = useChosenCopy();
  // With three copies of which two are still submitted, the text counts 2 and the button hands
  // over just those two, so an ended copy can't be picked for stopping.
  const running = copies.filter(({ state }) => state === ExchangeOrderStatus.submitted);
  // Has to stay below the hooks: React needs them called in the same order on each render, also
  // when the bot closes while the page is open.
  if (bot.order_status !== BotOrderStatus.close) return null;
  // The end time and the reason may be missing, and each line is left out by itself. The double
  // negation matters, as an empty string or a 0 drawn outside a text element is an error in React
  // Native.
  return (
    <View testID={copyIds.ended} style={styles.banner}>
      <Text style={styles.title}>{$st('bot_order_detail_closed_title')}</Text>
      {!!bot.order_end_time && (
        <Text style={styles.text}>{$st('copy_ended_at', { time: dates.year_minute(Number(bot.order_end_time)) })}</Text>
      )}
      {!!bot.end_feed_content && (
        <Text style={styles.text}>{$st('copy_ended_reason', { reason: bot.end_feed_content })}</Text>
      )}
      {running.length > 0 && (
        <>
          <Text style={styles.text}>{$st('copy_ended_yours', { count: running.length })}</Text>
          <PButton
            small
            type="cancelV2"
            style={styles.button}
            testID={copyIds.stopToo}
            text={$st('bot_order_detail_follow_close_title')}
            onPress={() => withCopy(running, stopCopy)}
          />
        </>
      )}
    </View>
  );
}
