import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { Text } from '@/ui/text/Text';
import { Section } from './Section';

const SHOWN = 3;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 12 },
    place: { width: 18, fontSize: 14, fontWeight: '700', color: theme.accentSub },
    name: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    amount: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

/** Those who have put most into copies of the bot. Fewer than three say nothing. */
export function TopCopiers({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { data } = useAnswer(`${bot.qv_order_id} ${bot.invest_num}`, () =>
    copyTradeReads.queryCopyTradeInvestmentRanking(bot),
  );
  const copiers = data?.items.slice(0, SHOWN) ?? [];
  if (copiers.length < SHOWN) return null;
  return (
    <Section title={$st('copy_top_copiers')}>
      {copiers.map(({ nick_name, total, investment_token }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a place is what the row is
        <View key={place} style={styles.row}>
          <Text style={styles.place}>{place + 1}</Text>
          <Text style={styles.name} numberOfLines={1}>
            {nick_name || $st('copy_without_name')}
          </Text>
          <Text style={styles.amount}>{amountText(total, investment_token)}</Text>
        </View>
      ))}
    </Section>
  );
}
