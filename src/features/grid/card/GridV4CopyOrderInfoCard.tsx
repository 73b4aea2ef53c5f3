import { useCallback, useState } from 'react';
import { View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useLiveFigures } from '@/core/orders/useLiveFigures';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import {
  annualizedHandle,
  BotHistoryChart,
  CopyBotOrderInfoType,
  CopyBotOrderInfoView,
  RenderBorderContainer,
  useProfitTexts,
  useProfitWriter,
  workingTime,
} from '@/features/bots';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { quotePrice } from '@/ui/numbers/priceTexts';
import type { SpotGrid } from '../spotGrid';

const { leftTab, rightTab } = CopyBotOrderInfoType;

interface Props {
  order: SpotGrid;
  tabChanged?: (tab: CopyBotOrderInfoType) => void;
  onGotoKline: () => void;
  showInvestInfo?: boolean;
}

/** What a copied grid has earned by trading, and what its coins have won or lost. */
export function GridV4CopyOrderInfoCard({ order: bot, tabChanged, onGotoKline, showInvestInfo = true }: Props) {
  const { $st, $num, locale } = useTranslators();
  const theme = useTheme();
  const { amount, colorOf } = useProfitTexts();
  const symbol = useSymbol(bot.base, bot.quote);
  const [tab, setTab] = useState<CopyBotOrderInfoType>(leftTab);
  const { order, profit: figures } = useOrderProfit(bot);
  const writeProfit = useProfitWriter(bot.quote);
  const write = useCallback((_: SpotGrid, now: ProfitFigures) => writeProfit(now), [writeProfit]);
  const live = useLiveFigures(bot, write, true);
  const { baseDisplay, quote, isRunning } = bot;
  const { baseAmount, totalCost, trx_24h, trx_history, latestPrice, earnCoin } = order.exchangeGridV4Order;
  const { profit, profitPercent, unRealizedProfit, unRealizedProfitPercent, totalProfit, totalProfitPercent } = figures;
  const yearly = useEverySecond(() => annualizedHandle(profitPercent, workingTime(bot), locale), isRunning);
  const tint = (value: number | undefined, ended: string) => (isRunning ? colorOf(value) : ended);
  const percent = (value: number | undefined) => NumberCommonUtils.toPercent(value);
  const total =
    totalProfit === undefined ? UNKNOWN_FIGURE : `${amount(totalProfit, quote)} (${percent(totalProfitPercent)})`;
  const tone = totalProfit === undefined ? 'unknown' : totalProfit >= 0 ? 'gain' : 'loss';
  const price = quotePrice(isRunning ? latestPrice : undefined, symbol ?? bot, locale);
  return (
    <View>
      {showInvestInfo && (
        <RenderBorderContainer
          investTitle={$st('grid_invest_pro')}
          profitTitle={$st('grid_total_profit_pro')}
          coin={quote}
          investment={$num(totalCost || undefined)}
          profit={total}
          profitLength={total.length}
          tone={isRunning ? tone : 'ended'}
        />
      )}
      <CopyBotOrderInfoView
        currentTab={tab}
        tabChanged={(next) => {
          setTab(next);
          tabChanged?.(next);
        }}
        data={[
          {
            key: leftTab,
            title: `${$st('copy_bot_buy_and_sell_funding_fee')} (${percent(profitPercent)})`,
            titleSelectedColor: tint(profit, theme.c_6E727D_1),
            data: [
              {
                title: $st('copy_bot_mine_bot_profit_arbitrage'),
                badge: quote,
                content: amount(profit, quote),
                contentColor: colorOf(profit),
                isRunning,
              },
              {
                title: $st('copy_bot_mine_bot_pnl_arbitrage'),
                content: yearly,
                contentColor: colorOf(profit),
                isRunning,
              },
              { title: $st('chart_daily_tsx_1'), content: String(trx_history), isRunning },
            ],
          },
          {
            key: rightTab,
            title: `${$st('gridV4_price_change')} (${percent(unRealizedProfitPercent)})`,
            titleSelectedColor: tint(unRealizedProfit, theme.c_6E727D_1),
            data: [
              {
                title: $st('gridv4_hold_coin_pnl'),
                badge: baseDisplay,
                content: $num(new SafeDecimal(baseAmount), { coin: baseDisplay }),
                isRunning,
              },
              {
                title: $st('copy_bot_buy_and_sell_holing_coin_profit'),
                badge: quote,
                content: amount(unRealizedProfit, quote),
                contentColor: colorOf(unRealizedProfit),
                isRunning,
              },
              {
                title: `${baseDisplay} ${$st('grid_current_price_pro')}`,
                badge: quote,
                content: price,
                isTickerComp: true,
                isRunning,
                onGotoKline,
              },
            ],
          },
        ]}
      />
      {tab === leftTab && (
        <BotHistoryChart
          bot={bot}
          earnCoin={earnCoin || quote}
          figures={live}
          visible
          {...{ trx_24h, trx_history, totalCost }}
        />
      )}
    </View>
  );
}
