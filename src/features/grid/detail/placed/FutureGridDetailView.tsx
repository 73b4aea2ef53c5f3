import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import type { LadderRow } from './placedOrders';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 20, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    name: { color: theme.accentSub },
  });

type FuturesGrid = OrderOf<'gridFuture'>;

/** Margin of the grid with all fees and profits since its start, and the part of it that is free. */
export function marginOf({ exchangeFutureGridOrder: grid }: FuturesGrid) {
  const total = new SafeDecimal(grid.initQuoteAmount)
    .sub(grid.swapFeeTotal)
    .sub(grid.futureFeeTotal)
    .add(grid.realizedProfit);
  return { total, rest: total.sub(grid.initMargin).sub(grid.lockedMargin) };
}

/**
 * Part of the position that the placed orders will close, in the base coin. A short grid opens with its sells and
 * closes with its buys.
 */
export function openBaseOf({ exchangeFutureGridOrder }: FuturesGrid, ladder: readonly LadderRow[]): SafeDecimal {
  const side = exchangeFutureGridOrder.trend === GRID_TREND.short ? 'buyInfo' : 'sellInfo';
  return SafeDecimal.sum(ladder.map((row) => row[side]?.quantity));
}

/** The position of an older futures grid, and its margin. */
export function FutureGridDetailView({ bot, ladder }: { bot: FuturesGrid; ladder: readonly LadderRow[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { baseDisplay, quote, exchangeFutureGridOrder: grid } = bot;
  const { total, rest } = marginOf(bot);
  const row = (title: string, value: SafeDecimal | number, coin: string) => (
    <LeftRightTextRow leftText={title} rightText={amountText(value, coin)} leftTextStyle={styles.name} />
  );
  return (
    <View>
      <Text style={styles.title}>{baseDisplay}</Text>
      {row($st('lib_ui_future_grid_open_base_quantity'), openBaseOf(bot, ladder), baseDisplay)}
      <Text style={styles.title}>{$st('lib_ui_future_grid_margin_detail')}</Text>
      {row($st('lib_ui_future_grid_init_margin'), grid.initMargin, quote)}
      {row($st('lib_ui_future_grid_locked_margin'), grid.lockedMargin, quote)}
      {row($st('lib_ui_future_grid_reverse_margin'), rest, quote)}
      {row($st('lib_ui_future_grid_total_margin'), total, quote)}
    </View>
  );
}
