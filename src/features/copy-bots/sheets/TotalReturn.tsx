import { StyleSheet } from 'react-native';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { returnText } from '../headline';

const styles = StyleSheet.create({ value: { fontSize: 14, lineHeight: 20, fontWeight: '700' } });

/** Total return of a bot since its start, for the question whether to copy the bot. */
export function TotalReturn({ bot }: { bot: WireCopyBot }) {
  const colorOf = useGainColor();
  const { data } = useAnswer(bot.qv_order_id, () => copyTradeReads.queryBotStatisticOverview(bot));
  const value = returnText(data?.rota);
  return <Text style={[styles.value, { color: colorOf(value) }]}>{value}</Text>;
}
