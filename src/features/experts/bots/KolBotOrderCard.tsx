import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { OrderCardHeadInfo, useBotView, useIsVisible } from '@/features/bots';
import { CoinText } from '@/features/feed';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { CopyButton } from '../posts/CopyButton';
import { expertIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 12,
      marginBottom: 12,
      paddingHorizontal: 14,
      paddingBottom: 14,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    loading: { height: 150 },
    note: { marginTop: 12 },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    text: { fontSize: 13, lineHeight: 18 },
    copy: { marginTop: 12, alignSelf: 'flex-end' },
  });

function Note({ title, text }: { title: string; text: string | undefined }) {
  const styles = useStyle(createStyles);
  if (!text) return null;
  return (
    <View style={styles.note}>
      <Text style={styles.title}>{title}</Text>
      <CoinText text={text} style={styles.text} />
    </View>
  );
}

/** An expert's bot, as its owner sees it but for the buttons: others can copy it, or stop theirs after it. */
export function KolBotOrderCard({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const visible = useIsVisible(bot.id);
  const view = useBotView(bot.orderType);
  return (
    <View testID={expertIds.bot(bot.id)} style={styles.card}>
      <OrderCardHeadInfo bot={bot} visible={visible} />
      {view ? <view.CardBody bot={bot} visible={visible} /> : <LoadingView style={styles.loading} />}
      <Note title={$st('signal_timeline_note')} text={bot.note} />
      <Note title={$st('signal_timeline_close_note')} text={bot.closeNote} />
      <View style={styles.copy}>
        <CopyButton bot={{ id: bot.id, type: bot.orderType }} isEnd={!bot.isRunning} />
      </View>
    </View>
  );
}
