/*
 * Shows a copied grid as a summary with two tabs: one for the result of its trades, one for the
 * coins it holds. One stream from `useGridFigures` feeds the summary, the texts in both tabs, the
 * price range and the history chart, so they follow the same price. The chosen tab is the only
 * state kept here, and it also decides whether the range or the chart stands below. A grid that
 * still waits for its start gets the summary alone.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import {
  type BotBodyProps,
  BotHistoryChart,
  CopyBotOrderInfoType,
  CopyBotOrderInfoView,
  isWaiting,
  YearlyReturn,
} from '@/features/bots';
import { amountText, type GainTone, priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useToneColor } from '@/ui/numbers/useGainColor';
import { LiveText } from '@/ui/text/LiveText';
import { useTicking } from '@/ui/text/useTicking';
import { gridFacts, type PairGridType, profitCoinOf } from '../pairGrid';
import { GridSummary } from './GridSummary';
import { PriceRange } from './PriceRange';
import { useGridFigures } from './useGridFigures';

/**
 * These two values serve as keys of the tabs and as values of the state, so comparing `tab` with
 * them is enough to pick what goes below the tabs.
 */
const { leftTab, rightTab } = CopyBotOrderInfoType;

/** A copied grid on the page of its original: what it has earned by trading, and what its coins have won or lost. */
export function GridV4CopyOrderInfoCard({ bot, visible }: BotBodyProps<PairGridType>) {
  const $st = useStr();
  const colorOf = useToneColor();
  const symbol = useSymbol(bot.base, bot.quote);
  const [tab, setTab] = useState<CopyBotOrderInfoType>(leftTab);
  // Has to run before the early return for waiting grids, like the other hooks here: React needs
  // the same hooks in the same order when a waiting grid starts.
  const figures = useGridFigures(bot, symbol, visible);
  const { baseDisplay, quote, isRunning } = bot;
  // The defaults keep the rows readable when the facts lack a value. The grid count is shown as
  // `number - 1`, so a missing `number` gives 0 and 11 gives 10.
  const { baseAmount, totalCost, totalInvest, trx_24h = 0, trx_history, number = 1, low, high } = gridFacts(bot);
  const coin = profitCoinOf(bot);
  // An ended grid loses its gain and loss colours whatever its tone is. The default covers the
  // time when the figures have no tone yet.
  const color = (tone: GainTone = 'none') => colorOf(isRunning ? tone : 'none');
  // Only the tone is picked from the figures here. The amounts are written by `LiveText`, which
  // gets the stream itself.
  const traded = color(useTicking(figures, (texts) => texts?.profitTone));
  const held = color(useTicking(figures, (texts) => texts?.unRealizedProfitTone));
  if (isWaiting(bot)) return <GridSummary {...{ bot, figures, visible }} />;
  // The chart link exists only once `symbol` is known. The range needs the right tab, a running
  // grid and an upper price other than 0, since without that price there is no scale.
  return (
    <View>
      <GridSummary {...{ bot, figures, visible }} />
      <CopyBotOrderInfoView
        currentTab={tab}
        tabChanged={setTab}
        data={[
          {
            key: leftTab,
            title: $st('copy_bot_buy_and_sell_funding_fee'),
            percent: <LiveText of={figures} name="profitPercent" />,
            titleSelectedColor: traded,
            data: [
              {
                title: $st('copy_bot_mine_bot_profit_arbitrage'),
                badge: coin,
                content: <LiveText of={figures} name="profit" />,
                contentColor: traded,
                isRunning,
              },
              {
                title: $st('copy_bot_mine_bot_pnl_arbitrage'),
                content: <YearlyReturn {...{ bot, figures }} name="pace" isActive={visible && isRunning} />,
                contentColor: traded,
                isRunning,
              },
              { title: $st('chart_daily_tsx_1'), content: String(trx_history), isRunning },
              { title: $st('grid_count'), content: String(number - 1), isRunning },
              { title: $st('grid_low_price'), badge: quote, content: priceText(low, symbol), isRunning },
              { title: $st('grid_order_high'), badge: quote, content: priceText(high, symbol), isRunning },
            ],
          },
          {
            key: rightTab,
            title: $st('gridV4_price_change'),
            percent: <LiveText of={figures} name="unRealizedProfitPercent" />,
            titleSelectedColor: held,
            data: [
              {
                title: $st('gridv4_hold_coin_pnl'),
                badge: baseDisplay,
                content: amountText(baseAmount, baseDisplay, { unit: false }),
                isRunning,
              },
              {
                title: $st('copy_bot_buy_and_sell_holing_coin_profit'),
                badge: coin,
                content: <LiveText of={figures} name="unRealizedProfit" />,
                contentColor: held,
                isRunning,
              },
              {
                title: $st(isRunning ? 'grid_current_price_pro' : 'grid_closed_price'),
                badge: quote,
                content: <LiveText of={figures} name="price" />,
                isTickerComp: true,
                isRunning,
                onGotoKline: symbol && (() => navigate(MainRouterName.CoinMarket, { symbol })),
              },
            ],
          },
        ]}
      />
      {tab === rightTab && isRunning && !!high && (
        <PriceRange low={priceText(low, symbol)} high={priceText(high, symbol)} figures={figures} />
      )}
      {tab === leftTab && (
        <BotHistoryChart
          bot={bot}
          earnCoin={coin}
          totalCost={totalCost ?? totalInvest}
          {...{ trx_24h, trx_history, figures, visible }}
        />
      )}
    </View>
  );
}
