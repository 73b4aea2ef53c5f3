/*
 * Makes a ready request for a new grid, together with the coins needed to pay for it. The range is
 * laid around the current price, the smallest investment for that range is tripled, and the result
 * is converted into the earned coin if that is the base coin.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import type { Trading } from '../../trading';
import type { Example } from '../BotKind';
import { ladder, leastInvestment } from './ladder';

const REACH = 0.08;
/**
 * At a price of 50000 steps the range is 46000 to 54000, and 33 prices leave 32 gaps of 250 steps
 * each.
 */
const ROWS = 33;

/**
 * Example of a grid around the current price, with three times the smallest investment. It is paid in the coin that the
 * grid earns.
 */
export function gridExample(trading: Trading, pair: { base: string; quote: string }, earns: 'base' | 'quote'): Example {
  const market = trading.marketOf(pair);
  const price = trading.matching.price(market);
  // Rounded because a range counts in whole price steps.
  const range = {
    top: Math.round(price * (1 + REACH)),
    bottom: Math.round(price * (1 - REACH)),
    row: ROWS,
    type: GRID_TYPE.arithmetic,
  };
  const investment = leastInvestment(market, ladder(range), price).mul(3);
  // An investment of 300 quote coins at a price of 50 becomes 6 base coins.
  const sum = earns === 'base' ? inBase(market, price, investment) : upTo(market.priceDecimals, investment);
  const coin = market[earns].code;
  const request = {
    base: market.base.code,
    quote: market.quote.code,
    top: market.tick.mul(range.top).toString(),
    bottom: market.tick.mul(range.bottom).toString(),
    row: ROWS,
    grid_type: range.type,
    earn_coin: coin,
    [`${earns}_total_investment`]: sum,
    ignore_state: true,
  };
  return { request, coins: { [coin]: sum } };
}

const inBase = ({ tick, amountDecimals }: Market, price: number, quote: SafeDecimal) =>
  upTo(amountDecimals, quote.div(tick.mul(price)));

/**
 * Rounding up keeps the sum from falling below the amount worked out.
 */
const upTo = (decimals: number, amount: SafeDecimal) => amount.toFixed(decimals, SafeDecimal.ROUND_UP);
