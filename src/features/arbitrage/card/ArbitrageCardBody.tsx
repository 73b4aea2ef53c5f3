import { type BotBodyProps, InvestedAndProfit, useBotFigures } from '@/features/bots';
import { recordOf } from '../arbitrageBot';

/** What an arbitrage bot was given, and what it has made of it. */
export function ArbitrageCardBody({ bot, visible }: BotBodyProps<'fsa' | 'cm_fsa'>) {
  const { isRunning, quote } = bot;
  const figures = useBotFigures(bot, visible && isRunning);
  return (
    <InvestedAndProfit
      figures={figures}
      coin={quote}
      investment={recordOf(bot).investment || undefined}
      isRunning={isRunning}
    />
  );
}
