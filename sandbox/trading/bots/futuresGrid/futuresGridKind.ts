/*
 * Turns a request into a futures grid: the contract and its maintenance state come first, then the
 * payment, then the plan. The plan is sized from the investment in the quote coin, while the
 * payment keeps the coin that the user pays with.
 */
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotKind } from '../BotKind';
import { contractExample } from '../contractGrid/contractExample';
import { contractOf, readContractPlan, readLadder, readReserve } from '../contractGrid/readPlan';
import { refuseMaintenance } from '../newBot';
import { decimal, text } from '../request';
import { compensationActivities } from './compensation';
import { FuturesGrid } from './FuturesGrid';
import { futuresGridChecks, USUAL_SLIPPAGE } from './futuresGridChecks';

const USDT = 'USDT';

/** Futures grids: long, short, or without a trend. */
export const futuresGridKind: BotKind = {
  types: [ExchangeOrderType.gridV4Futures],
  services: [futuresGridChecks, compensationActivities],
  create(desk, origin, request) {
    const contract = contractOf(desk, request);
    refuseMaintenance(contract.market, request);
    const payment = {
      coin: request.invest_coin === USDT ? USDT : contract.quote,
      investment: decimal(request, 'quote_total_investment'),
      extraMargin: readReserve(request, 'extra_margin'),
    };
    // Dollar prices link the two coins: 3000 USDT at a price of 1 become 3000 / 60000 = 0.05 of a
    // quote coin worth 60000.
    const inQuote = payment.investment.mul(desk.dollarPrice(payment.coin)).div(desk.dollarPrice(contract.quote));
    const plan = readContractPlan(desk, readLadder(contract, request), inQuote, request);
    // An empty slippage falls back to the usual one, which the closing uses in either case.
    const opening = text(request, 'slippage') || USUAL_SLIPPAGE;
    return new FuturesGrid(desk, origin, plan, payment, { opening, closing: USUAL_SLIPPAGE });
  },
  example(trading, pair) {
    const { request, sum } = contractExample(trading, pair);
    return {
      request: { ...request, quote_total_investment: sum, extra_margin: '0', ignore_state: true },
      coins: { [request.quote]: sum },
    };
  },
};
