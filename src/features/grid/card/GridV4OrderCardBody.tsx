/*
 * Draws the card body of a spot grid from the order and profit that `useOrderProfit` returns, with
 * texts written during render. `useGridOrderLayoutInfo` decides which sections appear, and the
 * state of the bot narrows that further: a waiting grid gets its trigger text and no profit
 * details, and the price range is for running grids. Prices go through one local writer, so
 * unknown ones look alike throughout the card.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocale, useStr, useTranslators } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import {
  type BotBodyProps,
  GridProfitInfo,
  isWaiting,
  OrderCardItem,
  OrderCardPriceItem,
  type ProfitTone,
  RenderBorderContainer,
  useGridOrderLayoutInfo,
  useProfitTexts,
} from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
import type { SpotGrid } from '../spotGrid';
import { triggerText } from '../triggerText';
import { PriceRange } from './PriceRange';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    tip: {
      marginBottom: 12,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 8,
      backgroundColor: theme.c_FFF4DF_26282C,
    },
    tipText: { fontSize: 12, lineHeight: 17, color: theme.accent },
  });

/**
 * The order of the checks matters: an ended grid is `ended` even if its profit is known, and an
 * unknown profit must be caught before the comparison. A profit of exactly 0 counts as a gain.
 */
function toneOf({ isRunning }: SpotGrid, totalProfit: number | undefined): ProfitTone {
  if (!isRunning) return 'ended';
  if (totalProfit === undefined) return 'unknown';
  return totalProfit >= 0 ? 'gain' : 'loss';
}

/** The live figures of a spot grid. */
export function GridV4OrderCardBody({ bot, visible }: BotBodyProps<typeof ExchangeOrderType.gridV4>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const { $num } = useTranslators();
  const { amount, percent } = useProfitTexts();
  const symbol = useSymbol(bot.base, bot.quote);
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, quote } = bot;
  const { closedPrice, earnCoin, low, high, trx_24h, trx_history, number } = bot.exchangeGridV4Order;
  // Ended alone isn't enough: without a closed price the final figures may still be missing, so
  // the profit hook stays active for a visible card until that price is there.
  const isSettled = !isRunning && !!closedPrice;
  const { order, profit } = useOrderProfit(bot, visible && !isSettled);
  // `||` also replaces an empty `earnCoin` with the quote coin, which `??` would let through.
  const coin = earnCoin || quote;
  // Does nothing while the symbol is unknown, as the market page is opened by symbol.
  const openChart = useCallback(() => {
    if (symbol) navigate(MainRouterName.CoinMarket, { symbol });
  }, [symbol]);

  // A running grid takes the latest price from the order that the hook returns, not from `bot`.
  // After the end, the price at closing takes its place, and the title of the price item changes
  // with it.
  const price = isRunning ? order.exchangeGridV4Order.latestPrice : closedPrice;
  // A value of 0 is treated as unknown, like undefined. The symbol is needed too, because it sets
  // how the price is rounded.
  const priceText = (value: number | undefined) =>
    value && symbol ? groupDigits(NumberUtils.toPriceBySymbol(value, symbol), locale) : UNKNOWN_FIGURE;
  // Only undefined means unknown here, so a total profit of 0 is still written as an amount with
  // its percentage.
  const total =
    profit.totalProfit === undefined
      ? UNKNOWN_FIGURE
      : `${amount(profit.totalProfit, coin)} (${percent(profit.totalProfitPercent)})`;
  const waits = isWaiting(bot);
  return (
    <View>
      {waits && (
        <View style={styles.tip}>
          <Text style={styles.tipText}>{triggerText(bot, $st, locale)}</Text>
        </View>
      )}
      <RenderBorderContainer
        investTitle={$st('grid_invest_pro')}
        profitTitle={$st('grid_total_profit_pro')}
        coin={coin}
        investment={$num(profit.totalCost)}
        profit={total}
        tone={toneOf(bot, profit.totalProfit)}
      />
      {sections.params && !waits && <GridProfitInfo bot={bot} profit={profit} coin={coin} visible={visible} />}
      {sections.chart && isRunning && (
        <PriceRange
          low={priceText(low)}
          high={priceText(high)}
          position={price ? Math.round((1000 * (price - low)) / (high - low)) / 10 : undefined}
        />
      )}
      {sections.params && (
        <View style={styles.row}>
          <OrderCardPriceItem
            title={$st(isRunning ? 'grid_current_price_pro' : 'grid_closed_price')}
            badge={quote}
            value={priceText(price)}
            onGotoKline={openChart}
          />
          <OrderCardItem title={$st('grid_count')} value={String(number - 1)} isRunning={isRunning} />
          {sections.transactions && (
            <OrderCardItem
              title={$st(isRunning ? 'grid_trades_24h_total' : 'grid_trades_total')}
              value={isRunning ? `${trx_24h}/${trx_history}` : String(trx_history)}
              isRunning={isRunning}
              atEnd
            />
          )}
        </View>
      )}
    </View>
  );
}
