/*
 * Draws one bot of an expert as a card with its head, its figures, up to two notes and a copy
 * button. Visibility is looked up once by the bot's id and handed to both the head and the
 * figures, so the two parts agree.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CardFacts, CardFrame, OrderCardHeadInfo, useIsVisible } from '@/features/bots';
import { CoinText } from '@/features/feed';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { Text } from '@/ui/text/Text';
import { CopyButton } from '../posts/CopyButton';
import { expertIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    note: { marginTop: 12 },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    text: { fontSize: 13, lineHeight: 18 },
    copy: { marginTop: 12, alignSelf: 'flex-end' },
  });

/**
 * Serves both the bot's note and its closing note, so the two look alike.
 */
function Note({ title, text }: { title: string; text: string | undefined }) {
  const styles = useStyle(createStyles);
  // Covers undefined and an empty string alike, so a title doesn't stand there without a text. The
  // check follows the hook because hooks have to run on every render.
  if (!text) return null;
  return (
    <View style={styles.note}>
      <Text style={styles.title}>{title}</Text>
      <CoinText text={text} style={styles.text} />
    </View>
  );
}

/** Card of an expert's bot. Its buttons let the user copy the bot, or stop their own after the expert's has stopped. */
export function KolBotOrderCard({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const visible = useIsVisible(bot.id);
  // The copy button gets the bot's id and type instead of the whole bot, and isEnd is simply the
  // reverse of isRunning.
  return (
    <CardFrame testID={expertIds.bot(bot.id)}>
      <OrderCardHeadInfo bot={bot} visible={visible} />
      <CardFacts bot={bot} visible={visible} />
      <Note title={$st('signal_timeline_note')} text={bot.note} />
      <Note title={$st('signal_timeline_close_note')} text={bot.closeNote} />
      <View style={styles.copy}>
        <CopyButton bot={{ id: bot.id, type: bot.orderType }} isEnd={!bot.isRunning} />
      </View>
    </CardFrame>
  );
}
