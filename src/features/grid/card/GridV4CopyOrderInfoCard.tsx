import { useCallback, useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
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
  useProfitWriter,
  workingTime,
} from '@/features/bots';
import { amountText, GAIN, gainTone, percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { useGainColor } from '@/ui/numbers/useGainColor';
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
  const $st = useStr();
  const theme = useTheme();
  const colorOf = useGainColor();
  const symbol = useSymbol(bot.base, bot.quote);
  const [tab, setTab] = useState<CopyBotOrderInfoType>(leftTab);
  const { order, profit: figures } = useOrderProfit(bot);
  const writeProfit = useProfitWriter(bot.quote);
  const write = useCallback((_: SpotGrid, now: ProfitFigures) => writeProfit(now), [writeProfit]);
  const live = useLiveFigures(bot, write, true);
  const { baseDisplay, quote, isRunning } = bot;
  const { baseAmount, totalCost, trx_24h, trx_history, latestPrice, earnCoin } = order.exchangeGridV4Order;
  const { profit, profitPercent, unRealizedProfit, unRealizedProfitPercent, totalProfit, totalProfitPercent } = figures;
  const yearly = useEverySecond(() => annualizedHandle(profitPercent, workingTime(bot)), isRunning);
  const gain = amountText(profit, quote, GAIN);
  const unRealized = amountText(unRealizedProfit, quote, GAIN);
  const tint = (text: string, ended: string) => (isRunning ? colorOf(text) : ended);
  const percent = (value: number | undefined) => percentText(value, { sign: true });
  const total =
    totalProfit === undefined
      ? UNKNOWN_FIGURE
      : `${amountText(totalProfit, quote, GAIN)} (${percent(totalProfitPercent)})`;
  const price = priceText(isRunning ? latestPrice : undefined, symbol ?? bot);
  return (
    <View>
      {showInvestInfo && (
        <RenderBorderContainer
          investTitle={$st('grid_invest_pro')}
          profitTitle={$st('grid_total_profit_pro')}
          coin={quote}
          investment={amountText(totalCost || undefined, quote, { unit: false })}
          profit={total}
          profitLength={total.length}
          tone={isRunning ? gainTone(total) : 'ended'}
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
            titleSelectedColor: tint(gain, theme.c_6E727D_1),
            data: [
              {
                title: $st('copy_bot_mine_bot_profit_arbitrage'),
                badge: quote,
                content: gain,
                contentColor: colorOf(gain),
                isRunning,
              },
              {
                title: $st('copy_bot_mine_bot_pnl_arbitrage'),
                content: yearly,
                contentColor: colorOf(gain),
                isRunning,
              },
              { title: $st('chart_daily_tsx_1'), content: String(trx_history), isRunning },
            ],
          },
          {
            key: rightTab,
            title: `${$st('gridV4_price_change')} (${percent(unRealizedProfitPercent)})`,
            titleSelectedColor: tint(unRealized, theme.c_6E727D_1),
            data: [
              {
                title: $st('gridv4_hold_coin_pnl'),
                badge: baseDisplay,
                content: amountText(new SafeDecimal(baseAmount), baseDisplay, { unit: false }),
                isRunning,
              },
              {
                title: $st('copy_bot_buy_and_sell_holing_coin_profit'),
                badge: quote,
                content: unRealized,
                contentColor: colorOf(unRealized),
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
