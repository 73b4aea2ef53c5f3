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

/** Grids that nobody starts any more, but that some people still have. */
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

/** The form of the first grids has names of its own. */
const named = ({ high, low, number, amount, ...request }: Body): Body => ({
  top: high,
  bottom: low,
  row: number,
  per_volume: amount,
  ...request,
});

/** The first grids were told the amount of an order; an investment stands for the amount that it allows. */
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
