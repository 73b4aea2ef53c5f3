import type { Translate } from '@/core/i18n/translate';
import { usePageFocused } from '@/core/PageFocusManager';
import { type BotPicture, profitResults, totalResults, yearlyFacts } from '@/features/bots';
import { gainTone } from '@/lib/common/figures';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { borrows, gridFacts, type PairGrid, profitCoinOf } from './pairGrid';
import { isSpotGrid } from './spotGrid';
import { tellsDollars, useDollarResult } from './useDollarResult';

function sloganOf(bot: PairGrid): MessageKey {
  if (borrows(bot)) return 'grid_share_loan_slogan';
  if (bot.orderType === ExchangeOrderType.gridShort) return 'grid_share_short_slogan';
  return bot.orderType === ExchangeOrderType.ig ? 'grid_share_ig_slogan' : 'grid_share_grid_slogan';
}

const DOLLAR = 'USD';

const isLoss = ([{ value }]: ReturnType<typeof totalResults>): boolean => gainTone(value) === 'loss';

/**
 * Results for the pictures of a grid. A running spot grid that earns another coin than dollars also has a result in
 * dollars, which comes first if only the result in the other coin is a loss.
 */
function useResults(bot: PairGrid, profit: ProfitFigures, $st: Translate): BotPicture['results'] {
  const inDollars = isSpotGrid(bot) && tellsDollars(bot) ? bot : undefined;
  const isActive = usePageFocused() && inDollars !== undefined;
  const dollars = useDollarResult(inDollars, isActive);
  const coin = profitCoinOf(bot);
  if (!inDollars) return profitResults(profit, coin, $st);
  const titles = (name: string) =>
    [$st('share_return_in', { coin: name }), $st('share_profit_in', { coin: name })] as const;
  // Both results count the profit that was taken out, where there is some.
  const inDollarsToo = { amount: dollars?.profit.toNumber(), percent: dollars?.percent.toNumber() };
  const own = profitResults(profit, coin, $st, titles(coin));
  const others = totalResults(inDollarsToo, DOLLAR, titles(DOLLAR));
  const [first, second] = isLoss(own) && dollars && !isLoss(others) ? [others, own] : [own, others];
  return [first[0], second[0], first[1], second[1]];
}

/** Content of the pictures for sharing a grid of any generation. */
export function useGridPicture(bot: PairGrid, profit: ProfitFigures, $st: Translate): BotPicture {
  const results = useResults(bot, profit, $st);
  // Results in two coins have two yearly returns: then none is shown.
  const yearly = results.length > 2 ? [] : yearlyFacts(bot, profit, $st);
  return {
    slogan: $st(sloganOf(bot)),
    results,
    facts: [...yearly, [$st('grid_trades_total'), String(gridFacts(bot).trx_history)]],
  };
}
