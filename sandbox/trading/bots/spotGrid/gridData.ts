/*
 * Builds the full record of a spot grid from the bot's plan, its work, its position changes and,
 * once it has ended, its closing. Everything is worked out anew from the bot at each call and
 * nothing is stored. Helpers derive the average price and the sale price at the end, while
 * `stopData` and `written` fix the form of stops and amounts and are exported for other records as
 * well.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { WireFuturesGridData } from '@/lib/trade/wireGridData';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { endOf } from '../fills';
import type { Closing } from './gridRecords';
import type { RangeGrid } from './RangeGrid';
import type { Stop } from './spotPlan';

/**
 * Decimal places that `written` keeps.
 */
const PLACES = 12;
/** Types of grids whose records have the profit after fees. All other types have it before fees. */
const AFTER_FEES: readonly ExchangeOrderType[] = [ExchangeOrderType.gridV4, ExchangeOrderType.gridV5];

/** Record of a spot grid (`qv_order_data`): amounts and prices are decimal texts, counts are numbers. */
export function gridData(bot: RangeGrid): WireFuturesGridData {
  const { plan, work, initial, opening, closing, held } = bot;
  const { market } = bot;
  const { base, quote } = { base: bot.baseAmount, quote: bot.quoteAmount };
  // An unset price becomes an empty text. The condition needs null instead, so the record checks
  // for it before calling this.
  const price = (steps: number | undefined) => (steps === undefined ? '' : market.tick.mul(steps).toString());
  const position = bot.changes[0];
  // Without a first change, or with one that moved no base coins, there is no opening price; the
  // check also prevents a division by zero. For coins sold, base is below 0, so a cost of -200 for
  // a base of -2 still gives a price of 100.
  const openPrice = position?.base.isZero() === false ? position.cost.div(position.base) : undefined;
  // `work.profit` is already less the fees, so they are added back for the other types: 2.8 after
  // fees of 0.2 is reported as 3.
  const reported = AFTER_FEES.includes(bot.origin.type) ? work.profit : work.profit.add(work.fees);
  const since = bot.now() - DAY;
  // Counts the pairs behind the last one that ended over a day ago, which needs pairs in the order
  // of their end. With 5 pairs and the last old one at index 1, 3 are recent; if none is old, the
  // index is -1 and all 5 count.
  const recent = work.pairs.length - 1 - work.pairs.findLastIndex((pair) => endOf(pair) < since);
  // The break-even price with grid profit spreads that profit over the coins left: an average of
  // 100, a profit of 10 and 2 coins give 95. With no coins left it is '0', as there is nothing to
  // divide by. The fields about the final sale exist only once there is a closing.
  return {
    top: price(plan.range.top),
    bottom: price(plan.range.bottom),
    row: plan.range.row,
    grid_type: plan.range.type,
    trend: plan.trend,
    earn_coin: plan.earnCoin,
    invest_coin: plan.earnCoin,
    leverage: '1',
    is_trial_fund: plan.isTrial,
    per_volume: market.lot.mul(bot.volume).toString(),
    condition: plan.condition ? price(plan.condition.price) : null,
    condition_direction: plan.condition ? String(plan.condition.direction) : null,
    trigger_time: bot.triggeredAt || null,
    ...stopData('profit_stop', plan.profitStop),
    ...stopData('loss_stop', plan.lossStop),
    open_price: written(initial.price),
    open_position_buy_limit: price(plan.buyLimit),
    open_position_sell_limit: price(plan.sellLimit),
    init_price: written(initial.price),
    init_base_amount: written(initial.base),
    init_quote_amount: written(initial.quote),
    open_action: openPrice && (position?.base.gt(0) ? ExchangeOrderSide.buy : ExchangeOrderSide.sell),
    open_base_amount: written(position?.base.abs()),
    open_quote_amount: written(position?.cost.abs()),
    open_base_price: written(openPrice),
    open_init_price: opening && written(openPrice ?? opening.price),
    open_quote_price: written(opening?.quotePrice),
    avg_open_price: written(averageOf(bot)),
    base_amount: written(base),
    quote_amount: written(quote),
    grid_profit: written(reported),
    realized_profit: written(SafeDecimal.sum(bot.changes.map(({ profit }) => profit))),
    paired_fee_in_quote: written(work.fees),
    paired_fee_in_base: written(work.feesInBase),
    profit_withdrawn: written(bot.withdrawn.add(bot.reinvested)),
    profit_reinvest: written(bot.reinvested),
    can_retry: bot.canRetry,
    user_defined_fee_rate: bot.countedFee?.toString() ?? null,
    moving_trailing_up_param: '0',
    share_ratio: bot.shareRatio,
    share_profit: written(bot.shared),
    average_cost: written(held.average),
    break_even_without_grid_profit: written(held.average),
    break_even_with_grid_profit: base.gt(0) ? written(held.average.sub(work.profit.div(base))) : '0',
    placed_exchange_order_count: work.placed,
    closed_exchange_order_count: work.placed - work.waiting().length,
    exchange_order_pair_count: work.pairs.length,
    trx_24h: recent,
    ...plan.closeModels,
    convert_into_earn_coin: plan.closeModels.close_sell_model !== BotOrderCloseModel.NOT_SELL,
    closed_price: closing ? written(closing.price) : null,
    closed_quote_price: closing ? written(closing.quotePrice) : null,
    ...(closing && {
      base_amount_before_sell: written(closing.baseBefore),
      quote_amount_before_sell: written(closing.quoteBefore),
      base_amount_sell: written(closing.baseBefore.sub(closing.base)),
      quote_amount_sell: written(closing.quote.sub(closing.quoteBefore)),
      base_sell_price: written(soldAt(closing).mul(closing.quotePrice)),
      quote_sell_price: written(closing.quotePrice),
      unlock_usdt_amount: written(closing.usdt),
    }),
  };
}

/**
 * Average price of the grid's base coins. A short grid has the average price of the coins sold; undefined while it has
 * sold none.
 */
function averageOf({ plan, held, sold }: RangeGrid): SafeDecimal | undefined {
  if (plan.trend !== GridFuturesTrend.short) return held.average;
  // An empty stock still has an average, either 0 or that of coins long gone, so emptiness must be
  // checked first.
  return sold.isEmpty ? undefined : sold.average;
}

/** Price per base coin from the sale at the bot's end, in the quote coin and after the fee. */
function soldAt({ price, base, quote, baseBefore, quoteBefore }: Closing): SafeDecimal {
  const sold = baseBefore.sub(base);
  // If 2 coins were sold and the quote coins rose from 50 to 249.8, the result is 99.9. With
  // nothing sold, the closing price stands in and no division by zero occurs.
  return sold.gt(0) ? quote.sub(quoteBefore).div(sold) : price;
}

export function stopData(name: 'profit_stop' | 'loss_stop', stop: Stop | undefined): WireFuturesGridData {
  // Without a stop, the record has just the empty main field, and the type, high and delay fields
  // are absent.
  if (!stop) return { [name]: '' };
  return {
    [name]: stop.value.toString(),
    [`${name}_type`]: stop.type,
    [`${name}_high`]: stop.high?.toString() ?? '',
    [`${name}_delay`]: stop.delay,
  };
}

/**
 * Text of an amount for a record, with '0' for a missing one. Surplus digits are cut towards zero,
 * so a record never shows more coins than there are.
 */
export function written(amount: SafeDecimal | undefined): string {
  return (amount ?? new SafeDecimal(0)).toDP(PLACES, SafeDecimal.ROUND_DOWN).toString();
}
