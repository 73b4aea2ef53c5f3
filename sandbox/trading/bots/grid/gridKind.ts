import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotKind } from '../BotKind';
import { GridBot } from './GridBot';
import { gridChecks } from './gridChecks';
import { readGridPlan } from './gridPlan';
import { ladder, leastInvestment } from './ladder';

const { gridV3, gridV4, gridV5 } = ExchangeOrderType;
const REACH = 0.08;
const ROWS = 33;

/** Spot grids of the last three generations. */
export const gridKind: BotKind = {
  types: [gridV3, gridV4, gridV5],
  services: [gridChecks],

  create(desk, origin, request) {
    const market = desk.marketOf(request);
    return new GridBot(desk, origin, market, readGridPlan(market, desk.matching.price(market), request));
  },

  example(trading, pair) {
    const market = trading.marketOf(pair);
    const price = trading.matching.price(market);
    const range = {
      top: Math.round(price * (1 + REACH)),
      bottom: Math.round(price * (1 - REACH)),
      row: ROWS,
      type: GRID_TYPE.arithmetic,
    };
    const least = leastInvestment(market, ladder(range), price);
    const investment = least.mul(3).toFixed(market.priceDecimals, SafeDecimal.ROUND_UP);
    const request = {
      base: market.base.code,
      quote: market.quote.code,
      top: market.tick.mul(range.top).toString(),
      bottom: market.tick.mul(range.bottom).toString(),
      row: ROWS,
      grid_type: range.type,
      earn_coin: market.quote.code,
      quote_total_investment: investment,
      ignore_state: true,
    };
    return { request, coins: { [market.quote.code]: investment } };
  },
};
