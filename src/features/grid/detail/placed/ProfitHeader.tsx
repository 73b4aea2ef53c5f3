/*
 * Shows the investment and the results of a grid in two rows of three cells. The profits come from
 * useOrderProfit and pass through one local helper, which makes the amount, the percentage and the
 * colour that a cell takes as props.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { annualizedHandle, OrderCardItem, workingTime } from '@/features/bots';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import { isZorvik } from '@/lib/trade/wireExchangeIds';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { FeeRateItem } from './FeeRateItem';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 16, gap: 14, borderRadius: 16, backgroundColor: theme.card },
    row: { flexDirection: 'row', gap: 12 },
    none: { flex: 1 },
  });

/** Investment and results of one of the first grids. */
export function ProfitHeader() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const { bot, grid } = useOrderDetailEnv();
  const { profit, profitPercent, unRealizedProfit, totalProfit, totalProfitPercent } = useOrderProfit(bot).profit;
  const { quote, isRunning, exchange } = bot;
  // Spread into the cells that show an amount in the quote coin. The yearly result is a percentage
  // and the fee cell a component of its own, so neither takes the badge.
  const shared = { badge: quote, isRunning };
  // The colour is derived from the formatted text, not from the number, so it matches what the
  // reader sees. Without a percentage, as for the unrealized profit, the second line stays
  // undefined.
  const figure = (gain: number | undefined, percent?: number) => {
    const value = amountText(gain, quote, GAIN);
    return {
      value,
      more: percent === undefined ? undefined : percentText(percent, { sign: true }),
      color: colorOf(value),
    };
  };
  // An investment of 0 is passed on as undefined, so it counts as unknown. The yearly cell takes
  // its colour from the plain profit, because its own value is already a text. Where no fee cell
  // is shown, an empty view with flex 1 fills the third place and keeps the columns of both rows
  // aligned.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <OrderCardItem
          title={$st('grid_invest_pro')}
          value={amountText(grid.totalInvest || undefined, quote, { unit: false })}
          {...shared}
        />
        <OrderCardItem title={$st('grid_pro_grid_profit')} {...figure(profit, profitPercent)} {...shared} />
        <OrderCardItem
          title={$st('grid_detail_year_profit')}
          value={annualizedHandle(profitPercent, workingTime(bot))}
          color={figure(profit).color}
          isRunning={isRunning}
          atEnd
        />
      </View>
      <View style={styles.row}>
        <OrderCardItem title={$st('grid_pro_unrealized_profit')} {...figure(unRealizedProfit)} {...shared} />
        <OrderCardItem title={$st('grid_total_profit_pro')} {...figure(totalProfit, totalProfitPercent)} {...shared} />
        {exchange && !isZorvik(exchange) ? <FeeRateItem exchange={exchange} /> : <View style={styles.none} />}
      </View>
    </View>
  );
}
