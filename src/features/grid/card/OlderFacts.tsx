import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { isWaiting, OrderCardItem } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { borrows, gridFacts, type PairGrid } from '../pairGrid';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/**
 * Liquidation price of a grid as a text. A grid without debts can't be liquidated: the text is then 0 or +∞. The price
 * isn't known while a grid waits for its start, and there is none once the grid has ended.
 */
export function liquidationText(bot: PairGrid, writePrice: (price: number) => string): string {
  const { liquidatedPrice, trend } = gridFacts(bot);
  if (!bot.isRunning) return UNKNOWN_FIGURE;
  if (liquidatedPrice) return writePrice(liquidatedPrice);
  if (isWaiting(bot)) return UNKNOWN_FIGURE;
  return trend === GRID_TREND.short ? '+∞' : '0';
}

interface Props {
  bot: PairGrid;
  writePrice: (price: number) => string;
}

/** Figures that only some generations of grids have: the amount that users chose for each order, or borrowed coins. */
export function OlderFacts({ bot, writePrice }: Props) {
  const $st = useStr();
  const { amount, stop, leverage } = gridFacts(bot);
  const { baseDisplay, quote, isRunning } = bot;
  if (bot.orderType === ExchangeOrderType.grid) {
    return (
      <View style={styles.row}>
        <OrderCardItem
          title={$st('grid_value')}
          badge={baseDisplay}
          value={amountText(amount, baseDisplay, { unit: false })}
          isRunning={isRunning}
        />
        <OrderCardItem
          title={$st('grid_stop_loss_price')}
          badge={quote}
          value={stop ? writePrice(stop) : UNKNOWN_FIGURE}
          isRunning={isRunning}
          atEnd
        />
      </View>
    );
  }
  if (!borrows(bot)) return null;
  return (
    <View style={styles.row}>
      <OrderCardItem
        title={$st('grid_leverage_times')}
        value={leverage ? `${leverage}x` : UNKNOWN_FIGURE}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st('grid_pro_liquidated_rice')}
        badge={quote}
        value={liquidationText(bot, writePrice)}
        isRunning={isRunning}
        atEnd
      />
    </View>
  );
}
