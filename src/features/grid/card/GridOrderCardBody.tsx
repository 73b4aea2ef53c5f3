import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useLiveFigures } from '@/core/orders/useLiveFigures';
import {
  type BotBodyProps,
  BotHistoryChart,
  GridProfitInfo,
  InvestedAndProfit,
  isWaiting,
  OrderCardItem,
  OrderCardPriceItem,
  useGridOrderLayoutInfo,
  useProfitWriter,
} from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { CardTip } from '@/ui/rows/CardTip';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { LiveText } from '@/ui/text/LiveText';
import { isPaused } from '../operations/pauseOperations';
import { borrows, type GridFacts, gridFacts, type PairGrid, type PairGridType, profitCoinOf } from '../pairGrid';
import { isSpotGrid } from '../spotGrid';
import { triggerText } from '../triggerText';
import { tellsDollars } from '../useDollarResult';
import { DebtTip } from './DebtTip';
import { GridV4PnlByUsdtRow } from './GridV4PnlByUsdtRow';
import { OlderFacts } from './OlderFacts';
import { PriceRange } from './PriceRange';
import { UnrealizedSheet } from './UnrealizedSheet';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/** Where the price stands between the two ends, in percent. */
function positionOf(price: number | undefined, { low, high }: GridFacts): number | undefined {
  return price && high ? Math.round((100 * (price - low)) / (high - low)) : undefined;
}

/** The figures that move with the price. */
function useGridFigures(bot: PairGrid, coin: string, symbol: SymbolRecord | undefined, visible: boolean) {
  const writeProfit = useProfitWriter(coin);
  const write = useCallback(
    (order: PairGrid, profit: ProfitFigures) => {
      const { latestPrice, closedPrice } = getInnerOrder(order);
      const price = order.isRunning ? latestPrice : closedPrice;
      const position = positionOf(price, gridFacts(order));
      return Object.assign(writeProfit(profit), { price: priceText(price, symbol), position });
    },
    [writeProfit, symbol],
  );
  return useLiveFigures(bot, write, visible);
}

/** What a grid was given, and what it has made of it. */
export function GridOrderCardBody({ bot, visible }: BotBodyProps<PairGridType>) {
  const $st = useStr();
  const symbol = useSymbol(bot.base, bot.quote);
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, quote } = bot;
  const { closedPrice, low, high, trx_24h, trx_history, number, totalCost, totalInvest } = gridFacts(bot);
  const coin = profitCoinOf(bot);
  const isSettled = !isRunning && !!closedPrice;
  const figures = useGridFigures(bot, coin, symbol, visible && !isSettled);
  const openChart = useCallback(() => {
    if (symbol) navigate(MainRouterName.CoinMarket, { symbol });
  }, [symbol]);
  const sheet = useAppSheet();
  const explainUnrealized = useCallback(
    () => sheet.present(StackBottomSheetType.custom, <UnrealizedSheet bot={bot} />),
    [sheet, bot],
  );
  const waits = isWaiting(bot);
  const knowsToday = isRunning && trx_24h !== undefined;
  return (
    <View>
      {isRunning && !waits && borrows(bot) && <DebtTip bot={bot} visible={visible} />}
      {waits && <CardTip text={triggerText(bot, $st)} />}
      {isPaused(bot) && <CardTip text={$st('grid_v3_detail_pause_des')} />}
      <InvestedAndProfit
        figures={figures}
        coin={coin}
        investment={(totalCost ?? totalInvest) || undefined}
        isRunning={isRunning}
      />
      {isSpotGrid(bot) && !waits && tellsDollars(bot) && <GridV4PnlByUsdtRow bot={bot} visible={visible} />}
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
          {sections.transactions && (
            <OrderCardItem
              title={$st(knowsToday ? 'grid_trades_24h_total' : 'grid_trades_total')}
              value={knowsToday ? `${trx_24h}/${trx_history}` : String(trx_history)}
              isRunning={isRunning}
              atEnd
            />
          )}
        </View>
      )}
      {sections.params && <OlderFacts bot={bot} writePrice={(price) => priceText(price, symbol)} />}
    </View>
  );
}
