import { firstValueFrom } from 'rxjs';
import { type BotCreateFormProps, confirmBot } from '@/features/bots';
import {
  checkGridBalance,
  type FirstGrid,
  type GridFunds,
  processCheckGridBalanceResult,
} from '@/lib/bot-trading/grid/gridBalance';
import { firstGridRequest } from '@/lib/bot-trading/olderForms/firstGrid';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { exactText, investmentText, rangeText } from '../form/gridQuestion';

/** Market, services and balance that the forms of the first grids work with. */
export interface FirstGridDesk extends Pick<BotCreateFormProps, 'symbol' | 'tradeAPI' | 'createBot'> {
  /** Available balance. The amounts are absent until they are known. */
  funds: GridFunds;
  latest: number | undefined;
  $st: TextLookup;
}

export const marketOfDesk = ({ symbol, tradeAPI }: Pick<FirstGridDesk, 'symbol' | 'tradeAPI'>) => ({
  symbol,
  tradeAPI,
  market: ExchangeID.VURUDUZ2,
});

const text = (value: FirstGrid['top']): string => new SafeDecimal(value).toString();

/**
 * Starts a grid of the first kind, for which the user sets the amount of each order. The grid takes both coins from the
 * balance, and trades first for what is missing of one. Answers whether there is a bot.
 */
export async function createFirstGrid(grid: FirstGrid, desk: FirstGridDesk): Promise<boolean> {
  const { symbol, funds, latest, createBot, $st } = desk;
  const range = { top: text(grid.top), bottom: text(grid.bottom), count: text(grid.count) };
  const form = { ...range, perVolume: text(grid.perVolume), symbol, fee: '', currentPrice: text(latest) };
  const [bot, mistake] = answerOrText(() => firstGridRequest(form, funds, $st));
  if (!bot) {
    toast(mistake);
    return false;
  }
  const needs = await firstValueFrom(ProgressHud.during(checkGridBalance({ ...grid, ...funds }, marketOfDesk(desk))));
  const verdict = processCheckGridBalanceResult(needs, { symbol, latestPrice: latest, ...funds }, $st);
  if (!verdict.canCreate) {
    toast(verdict.error);
    return false;
  }
  return confirmBot({
    leaves: investmentText(needs.needBase, needs.needQuote, symbol),
    facts: [
      { name: 'pair', title: $st('sort_pair'), value: `${symbol.baseDisplay}/${symbol.quote}` },
      { name: 'range', title: $st('trade_price_range'), value: rangeText(bot.low, bot.high) },
      { name: 'count', title: $st('gird_row_count'), value: bot.number },
      { name: 'perOrder', title: $st('trade_grid_per_volume'), value: exactText(bot.amount, symbol.baseDisplay) },
    ],
    notes: [verdict.balanceMsg, $st('grid_confirm_risk')],
    type: ExchangeOrderType.grid,
    create: () => createBot(bot, ExchangeOrderType.grid),
  });
}
