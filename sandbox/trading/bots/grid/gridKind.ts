/*
 * Registers `GridBot` for three order types, together with the checks for its forms.
 */
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotKind } from '../BotKind';
import { gridExample } from '../spotGrid/gridExample';
import { readGridPlan } from '../spotGrid/gridPlan';
import { GridBot } from './GridBot';
import { gridChecks } from './gridChecks';

const { gridV3, gridV4, gridV5 } = ExchangeOrderType;

/** Spot grids of the latest three generations. */
export const gridKind: BotKind = {
  types: [gridV3, gridV4, gridV5],
  services: [gridChecks],
  // The plan is read first, at the current price, so an unfit request throws before a bot is made.
  create(desk, origin, request) {
    const market = desk.marketOf(request);
    return new GridBot(desk, origin, market, readGridPlan(market, desk.matching.price(market), request));
  },
  example: (trading, pair) => gridExample(trading, pair, 'quote'),
};
