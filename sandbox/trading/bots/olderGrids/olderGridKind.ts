import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';
import type { BotKind } from '../BotKind';
import type { Body } from '../request';
import { gridExample } from '../spotGrid/gridExample';
import { type GridPlan, readGridPlan, readRange, readVolume } from '../spotGrid/gridPlan';
import { ladder, volumeFor } from '../spotGrid/ladder';
import { coinsFor, FirstGrid } from './FirstGrid';
import { OlderGrid } from './OlderGrid';

const { grid, gridPro, gridClassic } = ExchangeOrderType;

/** Grids of earlier generations. The app can't start new ones any more, but some users still have them. */
export const olderGridKind: BotKind = {
  types: [grid, gridPro, gridClassic],
  services: [],
  create(desk, origin, request) {
    const market = desk.marketOf(request);
    if (origin.type === grid)
      return new FirstGrid(desk, origin, market, firstPlan(desk, market, origin.userId, named(request)));
    return new OlderGrid(desk, origin, market, readGridPlan(market, desk.matching.price(market), request));
  },
  example: (trading, pair) => gridExample(trading, pair, 'quote'),
};

/** Translates field names of the first generation into those of later grids. */
const named = ({ high, low, number, amount, ...request }: Body): Body => ({
  top: high,
  bottom: low,
  row: number,
  per_volume: amount,
  ...request,
});

/**
 * Plan of a first-generation grid. Its request names the amount per order; a request with an investment gets the amount
 * that this allows.
 */
function firstPlan(desk: BotDesk, market: Market, userId: string, request: Body): GridPlan {
  const price = desk.matching.price(market);
  const asked = readVolume(market, request);
  const range = readRange(market, request);
  const coins = asked && coinsFor(desk, market, userId, range, asked);
  const sums = coins && { base_total_investment: String(coins.base), quote_total_investment: String(coins.quote) };
  const plan = readGridPlan(market, price, { ...request, ...sums });
  const worth = market.tick.mul(price).mul(plan.base).add(plan.quote);
  return { ...plan, volume: asked ?? volumeFor(market, ladder(range), price, worth) };
}
