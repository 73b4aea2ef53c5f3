import { useCallback } from 'react';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useLiveFigures } from '@/core/orders/useLiveFigures';
import { type BotBodyProps, RenderBorderContainer, useProfitWriter } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { LiveText } from '@/ui/text/LiveText';
import { useLive } from '@/ui/text/useLive';
import { recordOf } from '../arbitrageBot';

/** What an arbitrage bot was given, and what it has made of it. */
export function ArbitrageCardBody({ bot, visible }: BotBodyProps<'fsa' | 'cm_fsa'>) {
  const { $st, $num } = useTranslators();
  const { isRunning, quote } = bot;
  const writeProfit = useProfitWriter(quote);
  const write = useCallback((_: BotOrder, profit: ProfitFigures) => writeProfit(profit), [writeProfit]);
  const figures = useLiveFigures(bot, write, visible && isRunning);
  const tone = useLive(figures, (texts) => texts?.totalProfitTone) ?? 'unknown';
  return (
    <RenderBorderContainer
      investTitle={$st('grid_invest_pro')}
      profitTitle={$st('grid_total_profit_pro')}
      coin={quote}
      investment={$num(recordOf(bot).investment || undefined)}
      profit={<LiveText of={figures} name="totalProfit" />}
      profitLength={useLive(figures, (texts) => texts?.totalProfit.length) ?? 0}
      tone={isRunning ? tone : 'ended'}
    />
  );
}
