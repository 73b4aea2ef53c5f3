import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { MarginForms } from '@/features/bots';
import { amountText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useTicker } from '@/lib/quotation/tickerHooks';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import type { MarginGrid } from '../pairGrid';

const PLACES = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { margin: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
  });

/** Puts margin into a grid that trades with borrowed coins, or takes it out again. */
export function MarginTransferPanel({ bot, onMoved }: { bot: MarginGrid; onMoved: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, quote } = bot;
  const symbol = useSymbol(base, quote);
  const price = useTicker({ base, quote, interval: 1000 })?.latest;
  const { lockedMargin, initMargin, liquidatedPrice, earnCoin } = getInnerOrder(bot);
  const coin = earnCoin || quote;
  // What the grid began with stays in it.
  const spare = SafeDecimal.max(0, new SafeDecimal(lockedMargin).sub(initMargin)).toString();
  const inQuote = (value: number | undefined) =>
    value ? `${priceText(value, symbol ?? bot)} ${quote}` : UNKNOWN_FIGURE;
  const row = (name: string, value: string) => (
    <LeftRightTextRow leftText={name} rightText={value} leftTextStyle={styles.name} rightTextStyle={styles.value} />
  );
  return (
    <View>
      <View style={styles.card}>
        {row($st('margin_setting_margin'), amountText(lockedMargin, coin))}
        {row($st('margin_setting_liquidation'), inQuote(liquidatedPrice))}
        {row($st('margin_setting_price'), inQuote(price))}
      </View>
      <MarginForms bot={bot} coin={coin} places={PLACES} spare={spare} onMoved={onMoved} />
    </View>
  );
}
