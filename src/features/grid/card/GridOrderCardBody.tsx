/*
 * Lays out the body of a grid's card from the bot's own facts and from figures that follow the
 * price. useGridFigures is called once here, and its result is shared by the summary, the profit,
 * the price range, the history chart and the price text. useGridOrderLayoutInfo decides which
 * sections may appear; whether the grid runs or still waits narrows that further.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import {
  type BotBodyProps,
  BotHistoryChart,
  GridProfitInfo,
  isWaiting,
  OrderCardItem,
  OrderCardPriceItem,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { LiveText } from '@/ui/text/LiveText';
import { gridFacts, isFirstGrid, type PairGridType, profitCoinOf } from '../pairGrid';
import { GridSummary } from './GridSummary';
import { OlderFacts } from './OlderFacts';
import { PriceRange } from './PriceRange';
import { UnrealizedSheet } from './UnrealizedSheet';
import { useGridFigures } from './useGridFigures';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/** Body of a grid's card: its investment and its results. */
export function GridOrderCardBody({ bot, visible }: BotBodyProps<PairGridType>) {
  const $st = useStr();
  const symbol = useSymbol(bot.base, bot.quote);
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, quote } = bot;
  const { low, high, trx_24h, trx_history, transactionAmount, number, totalCost, totalInvest } = gridFacts(bot);
  const coin = profitCoinOf(bot);
  const figures = useGridFigures(bot, symbol, visible);
  // Does nothing as long as the symbol is not known.
  const openChart = useCallback(() => {
    if (symbol) navigate(MainRouterName.CoinMarket, { symbol });
  }, [symbol]);
  const sheet = useAppSheet();
  const explainUnrealized = useCallback(
    () => sheet.present(StackBottomSheetType.custom, <UnrealizedSheet bot={bot} />),
    [sheet, bot],
  );
  // A waiting grid shows neither profit nor history, even where its layout has those sections.
  const waits = isWaiting(bot);
  // The count of the last 24 hours is shown only for a running grid that has one. A count of 0 is
  // still a count: with 0 today and 120 in all the card shows 0/120, while a closed grid shows
  // 120.
  const knowsToday = isRunning && trx_24h !== undefined;
  // The first grids counted single orders, not pairs of a buy and a sale.
  const trades = isFirstGrid(bot)
    ? { title: $st('old_grid_transaction_count'), value: String(transactionAmount) }
    : {
        title: $st(knowsToday ? 'grid_trades_24h_total' : 'grid_trades_total'),
        value: knowsToday ? `${trx_24h}/${trx_history}` : String(trx_history),
      };
  // The price range needs a running grid and a high price other than 0. A grid's count is one less
  // than its number of prices, as 21 prices enclose 20 steps; if that number is absent or 0, the
  // low price takes its place. For the chart, a missing 24-hour count becomes 0 and a missing
  // total cost gives way to the total investment.
  return (
    <View>
      <GridSummary {...{ bot, figures, visible }} />
      {sections.params && !waits && (
        <GridProfitInfo {...{ bot, figures, coin, visible }} onUnrealized={explainUnrealized} />
      )}
      {sections.chart && isRunning && !!high && (
        <PriceRange low={priceText(low, symbol)} high={priceText(high, symbol)} figures={figures} />
      )}
      {sections.chart && !waits && (
        <BotHistoryChart
          bot={bot}
          earnCoin={coin}
          trx_24h={trx_24h ?? 0}
          totalCost={totalCost ?? totalInvest}
          {...{ trx_history, figures, visible }}
        />
      )}
      {sections.params && (
        <View style={styles.row}>
          <OrderCardPriceItem
            title={$st(isRunning ? 'grid_current_price_pro' : 'grid_closed_price')}
            badge={quote}
            value={<LiveText of={figures} name="price" />}
            onGotoKline={openChart}
          />
          {number ? (
            <OrderCardItem title={$st('grid_count')} value={String(number - 1)} isRunning={isRunning} />
          ) : (
            <OrderCardItem
              title={$st('grid_low_price')}
              badge={quote}
              value={priceText(low, symbol)}
              isRunning={isRunning}
            />
          )}
          {sections.transactions && <OrderCardItem {...trades} isRunning={isRunning} atEnd />}
        </View>
      )}
      {sections.params && <OlderFacts bot={bot} writePrice={(price) => priceText(price, symbol)} />}
    </View>
  );
}
