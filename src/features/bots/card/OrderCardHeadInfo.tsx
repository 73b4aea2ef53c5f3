/*
 * Draws an icon beside two texts: the bot's title with its type, and below it the time at work
 * with a date. The bot's type is looked up twice, once for an icon and once for a name, and the
 * head still works where either is missing. Whether the bot runs decides which date is shown and
 * whether the title is greyed.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useLastingText } from '../botTimes';
import { botTitle } from '../botTitle';
import { existingBotsOf, nameOfBot } from '../kinds';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { minHeight: 60, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', gap: 10 },
    icon: {
      width: 32,
      height: 32,
      borderRadius: 16,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: '500', color: theme.accent },
    kind: { fontSize: 13, fontWeight: '400', color: theme.accentSub },
    ended: { color: theme.accentSub },
    times: { marginTop: 1, fontSize: 11, lineHeight: 15, color: theme.accentSub },
  });

/** Head of a bot's card: its title, its type, and how long it has been at work. */
export function OrderCardHeadInfo({ bot, visible }: { bot: BotOrder; visible: boolean }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  // Gets the visibility of the card as well, since this text is the part of the head that changes
  // with time.
  const lasting = useLastingText(bot, visible);
  // Can be undefined, or have no icon. The head then shows the icon of the bot's base coin, at the
  // same 32 points, so the texts don't shift between cards.
  const kind = existingBotsOf(bot.orderType);
  const name = nameOfBot(bot);
  // A running bot shows when it was created, an ended one when it was closed. The closing time is
  // read in the second case alone, so a running bot needs none.
  const date = bot.isRunning
    ? `${$st('grid_pro_created')} ${dates.year_minute(bot.timestamp)}`
    : `${$st('grid_pro_closed')} ${dates.year_minute(bot.closeTimestamp)}`;
  return (
    <View style={styles.head}>
      {kind?.icon ? (
        <View style={styles.icon}>
          <Icon name={kind.icon} size={18} color={theme.primary} />
        </View>
      ) : (
        <IconCoinMarket target={bot.base} size={32} isLeverage={bot.isLeverage} />
      )}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, !bot.isRunning && styles.ended]}>
          {botTitle(bot)}
          {name && <Text style={styles.kind}>{`  ${$st(name)}`}</Text>}
        </Text>
        <Text testID={botIds.lasting} numberOfLines={2} style={styles.times}>
          {`${lasting}  ·  ${date}`}
        </Text>
      </View>
    </View>
  );
}
