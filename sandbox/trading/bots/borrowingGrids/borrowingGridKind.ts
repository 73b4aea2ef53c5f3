/*
 * Builds grid bots that trade with borrowed coins. The order type decides the trend, the coin to
 * earn and the coin to borrow; the grid plan is read first, because the size of the loan follows
 * from the coins in it.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Market } from '../../markets';
import type { BotKind } from '../BotKind';
import { type Body, decimal } from '../request';
import { gridExample } from '../spotGrid/gridExample';
import { type GridPlan, readGridPlan } from '../spotGrid/gridPlan';
import { BorrowingGrid } from './BorrowingGrid';
import { DAILY_RATES, Loan } from './loan';

const { gridLoan, gridLeverage, gridLeverageShort } = ExchangeOrderType;
const USUAL_LEVERAGE = '2';

/**
 * Grids with borrowed coins: leveraged ones borrow the coin that they are paid for in, the others borrow the other
 * coin.
 */
export const borrowingGridKind: BotKind = {
  types: [gridLoan, gridLeverage, gridLeverageShort],
  services: [],
  create(desk, origin, request) {
    const market = desk.marketOf(request);
    const price = desk.matching.price(market);
    const isShort = origin.type === gridLeverageShort;
    const earns = isShort ? market.base.code : market.quote.code;
    const trend = isShort ? GridFuturesTrend.short : GridFuturesTrend.long;
    // The order of the spread matters: a request can replace the coin to earn, but not the trend.
    const plan = readGridPlan(market, price, { earn_coin: earns, ...request, trend });
    const loan = loanFor(market, market.tick.mul(price), plan, { ...request, type: origin.type }, desk.clock.now());
    return new BorrowingGrid(desk, origin, market, plan, loan);
  },
  example: (trading, pair, type) => gridExample(trading, pair, type === gridLeverage ? 'quote' : 'base'),
};

function loanFor(market: Market, price: SafeDecimal, { base, quote }: GridPlan, request: Body, now: number): Loan {
  const asked = decimal(request, 'leverage');
  // A leverage of 1 or less becomes 2, as a leveraged grid would otherwise borrow nothing.
  const leverage = asked.gt(1) ? asked : new SafeDecimal(USUAL_LEVERAGE);
  const own = base.add(quote.div(price));
  const owed = request.type === gridLeverageShort ? 'base' : 'quote';
  // With 1 base coin, 100 quote coins and a price of 100, the user's own part is worth 200 quote
  // coins. At leverage 3, a long leveraged grid borrows 400 and a loan grid 600.
  const times = request.type === gridLoan ? leverage : leverage.sub(1);
  const decimals = owed === 'base' ? market.amountDecimals : market.priceDecimals;
  const principal = (owed === 'base' ? own : own.mul(price)).mul(times).toDP(decimals, SafeDecimal.ROUND_DOWN);
  return new Loan(market[owed].code, principal, leverage, DAILY_RATES[owed], now);
}
