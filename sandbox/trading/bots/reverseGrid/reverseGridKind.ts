/*
 * Turns `gridShort` requests into `ReverseGrid` bots, using the plan reader that lives with the
 * spot grids.
 */
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotKind } from '../BotKind';
import { gridExample } from '../spotGrid/gridExample';
import { readGridPlan } from '../spotGrid/gridPlan';
import { ReverseGrid } from './ReverseGrid';

export const reverseGridKind: BotKind = {
  types: [ExchangeOrderType.gridShort],
  services: [],
  create(desk, origin, request) {
    const market = desk.marketOf(request);
    // Both fields follow the spread, so they replace any trend or earning coin that the request
    // itself names.
    const wish = { ...request, trend: GridFuturesTrend.short, earn_coin: market.base.code };
    return new ReverseGrid(desk, origin, market, readGridPlan(market, desk.matching.price(market), wish));
  },
  example: (trading, pair) => gridExample(trading, pair, 'base'),
};
