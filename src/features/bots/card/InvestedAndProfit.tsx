import { useCallback } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { type LiveFigures, useLiveFigures } from '@/core/orders/useLiveFigures';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { LiveText } from '@/ui/text/LiveText';
import { useTicking } from '@/ui/text/useTicking';
import { type ProfitTexts, useProfitWriter } from '../hooks/useProfitTexts';
import { RenderBorderContainer } from './RenderBorderContainer';

/** The profit of a bot that earns its quote coin, as its card writes it. It ticks while that is visible. */
export function useBotFigures(bot: BotOrder, visible: boolean): LiveFigures<ProfitTexts> {
  const writeProfit = useProfitWriter(bot.quote);
  const write = useCallback((_: BotOrder, profit: ProfitFigures) => writeProfit(profit), [writeProfit]);
  return useLiveFigures(bot, write, visible);
}

interface Props {
  figures: LiveFigures<Pick<ProfitTexts, 'totalProfit' | 'totalProfitTone'>>;
  coin: string;
  /** Absent while it isn't known. */
  investment: number | undefined;
  isRunning: boolean;
}

/** What a bot was given, and what it has made of that by now. */
export function InvestedAndProfit({ figures, coin, investment, isRunning }: Props) {
  const $st = useStr();
  const tone = useTicking(figures, (texts) => texts?.totalProfitTone) ?? 'none';
  const profitLength = useTicking(figures, (texts) => texts?.totalProfit.length) ?? 0;
  return (
    <RenderBorderContainer
      investTitle={$st('grid_invest_pro')}
      profitTitle={$st('grid_total_profit_pro')}
      coin={coin}
      investment={amountText(investment, coin, { unit: false })}
      profit={<LiveText of={figures} name="totalProfit" />}
      profitLength={profitLength}
      tone={isRunning ? tone : 'ended'}
    />
  );
}
