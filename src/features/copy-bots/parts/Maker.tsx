/*
 * Draws a bot's owner with avatar and name, and under the name the number of days the bot has run.
 * The wording depends on whether the bot has stopped. An arrow is added only for an owner known as
 * a publisher, and only where the caller asks for links.
 */
import { StyleSheet, View } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { Icon } from '@/ui/icons/Icon';
import { PersonName } from '@/ui/layout/PersonName';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { daysOf, nameOf } from '../headline';

/**
 * The text column fills the row between the avatar and the arrow, and minWidth 0 lets it become
 * narrower than its content.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    age: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  /**
   * Gives both the owner's identity and the times and status behind the line about days.
   */
  bot: WireCopyBot;
  /** Marks an expert as a link to their page; other owners have no page. Not for cards, where a press opens the bot. */
  isLink?: boolean;
}

/** Owner of a bot, and how long the bot has run. */
export function Maker({ bot, isLink = false }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The hook stands before isLink on purpose: with the order turned round, && would skip it when
  // isLink is false, and hooks must run in the same order on every drawing.
  const hasPage = useTradePublisher(bot.user_id) !== undefined && isLink;
  // Worked out from server time when the row is drawn; nothing here draws it again as time passes.
  const days = daysOf(bot, now());
  const hasStopped = bot.order_status === BotOrderStatus.close;
  return (
    <View style={styles.row}>
      <UserAvatar url={avatarPicture(bot.avatar)} size={36} />
      <View style={styles.texts}>
        <PersonName expertId={bot.user_id} name={nameOf(bot, $st)} style={styles.name} />
        <Text style={styles.age}>{$st(hasStopped ? 'copy_ran_days' : 'copy_running_days', { days })}</Text>
      </View>
      {hasPage && <Icon name="chevronRight" size={18} color={theme.secondary} />}
    </View>
  );
}
