import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE, GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Trading } from '../../trading';
import type { BotDesk } from '../Bot';
import type { BotKind, Example } from '../BotKind';
import { refuseMaintenance } from '../newBot';
import { type Body, decimal, text } from '../request';
import { leastInvestment } from './contractLadder';
import { FuturesGrid } from './FuturesGrid';
import { futuresGridChecks, USUAL_SLIPPAGE } from './futuresGridChecks';
import { contractOf, readContractPlan, readLadder } from './readPlan';

const REACH = 0.08;
const ROWS = 33;
const LEVERAGE = '3';

/** Grids that hold a position in a contract: long ones, short ones, and those without a trend. */
export const futuresGridKind: BotKind = {
  types: [ExchangeOrderType.gridV4Futures],
  services: [futuresGridChecks],
  create(desk, origin, request) {
    const contract = contractOf(desk, request);
    refuseMaintenance(contract.market, request);
    const payment = readPayment(desk, contract.quote, request);
    const inQuote = payment.investment.mul(desk.dollarPrice(payment.coin)).div(desk.dollarPrice(contract.quote));
    const plan = readContractPlan(desk, readLadder(contract, request), inQuote, request);
    const opening = text(request, 'slippage') || USUAL_SLIPPAGE;
    return new FuturesGrid(desk, origin, plan, payment, { opening, closing: USUAL_SLIPPAGE });
  },
  example: (trading, pair) => contractExample(trading, pair),
};

/** Contracts are paid for in their own coin, or in USDT. */
export function readPayment(_desk: BotDesk, quote: string, request: Body) {
  return {
    coin: request.invest_coin === 'USDT' ? 'USDT' : quote,
    investment: decimal(request, 'quote_total_investment'),
    extraMargin: decimal(request, 'extra_margin'),
  };
}

/** Around the price of the pair's contract, or of the one on the largest coin where it has none. */
export function contractExample({ futures, matching }: Trading, pair: { base: string; quote: string }): Example {
  const contract =
    futures.contracts.find(`${pair.base}.PERP/${pair.quote}`) ?? futures.contracts.named('BTC.PERP/USDT');
  const { market, base, quote } = contract;
  const price = matching.price(market);
  const range = {
    top: Math.round(price * (1 + REACH)),
    bottom: Math.round(price * (1 - REACH)),
    row: ROWS,
    type: GRID_TYPE.arithmetic,
  };
  const grid = { contract, range, trend: GridFuturesTrend.long, leverage: new SafeDecimal(LEVERAGE) };
  const sum = leastInvestment(grid, price).mul(3).toFixed(market.priceDecimals, SafeDecimal.ROUND_UP);
  const request = {
    base,
    quote,
    trend: grid.trend,
    leverage: LEVERAGE,
    top: market.tick.mul(range.top).toString(),
    bottom: market.tick.mul(range.bottom).toString(),
    row: ROWS,
    grid_type: range.type,
    quote_total_investment: sum,
    extra_margin: '0',
    ignore_state: true,
  };
  return { request, coins: { [quote]: sum } };
}
