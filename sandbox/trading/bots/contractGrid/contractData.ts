/*
 * Turns the live state of a contract grid and its bot into the text fields of the wire records.
 * Plans hold prices and volumes as whole steps, so these are multiplied by the market's tick or
 * lot, while amounts, costs and profits are already decimals and only get formatted. Nothing is
 * placed or paid here, though reading a grid's results makes it count its newest cashflows first.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireFuturesGridData } from '@/lib/trade/wireGridData';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { endOf } from '../fills';
import { stopData, written } from '../spotGrid/gridData';
import type { ContractBot } from './ContractBot';
import type { ContractGrid, MarketTrade } from './ContractGrid';

/** Part of a bot's record that describes one of its grids. */
export function contractGridData(grid: ContractGrid, now: number): WireFuturesGridData {
  // Amount and open price are zero once the grid has ended, while the results keep their sums.
  const { plan, work, opening, results, amount, openPrice } = grid;
  const { market } = plan.contract;
  // With a tick of 0.1, 65000 steps become 6500; a limit that isn't set becomes an empty text.
  const price = (steps: number | undefined) => (steps === undefined ? '' : market.tick.mul(steps).toString());
  // An opening that traded nothing has no average to divide out, so the market price noted then
  // stands in. Before the opening this stays undefined.
  const opened = opening?.amount.isZero() === false ? opening.cost.div(opening.amount.abs()) : opening?.price;
  // The 24-hour count takes the pairs after the last one that ended before this moment: with 10
  // pairs and that one at index 6, 10 - 1 - 6 = 3. If none is older, the index is -1 and all 10
  // count.
  const since = now - DAY;
  return {
    top: price(plan.range.top),
    bottom: price(plan.range.bottom),
    row: plan.range.row,
    grid_type: plan.range.type,
    trend: plan.trend,
    leverage: plan.leverage.toString(),
    per_volume: market.lot.mul(plan.volume).toString(),
    condition: plan.condition ? price(plan.condition.price) : null,
    condition_direction: plan.condition ? String(plan.condition.direction) : null,
    trigger_time: grid.triggeredAt || null,
    ...stopData('profit_stop', plan.profitStop),
    ...stopData('loss_stop', plan.lossStop),
    open_position_buy_limit: price(plan.buyLimit),
    open_position_sell_limit: price(plan.sellLimit),
    position: written(amount),
    position_open_price: written(openPrice),
    avg_open_price: written(openPrice),
    average_cost: written(openPrice),
    base_amount: written(amount),
    init_base_amount: written(grid.firstTarget),
    open_price: written(opened),
    init_price: written(opened),
    open_init_price: opening && written(opened),
    open_action: opening && (opening.amount.lt(0) ? ExchangeOrderSide.sell : ExchangeOrderSide.buy),
    open_base_amount: written(opening?.amount.abs()),
    open_quote_amount: written(opening?.cost),
    open_base_price: written(opened),
    grid_profit: written(work.profit),
    realized_profit: written(results.gains),
    paired_fee_in_quote: written(work.fees),
    paired_fee_in_base: written(work.feesInBase),
    future_fee_total: written(results.fees.add(results.liquidation).abs()),
    swap_fee_total: written(results.funding),
    placed_exchange_order_count: work.placed,
    closed_exchange_order_count: work.placed - work.waiting().length,
    exchange_order_pair_count: work.pairs.length,
    trx_24h: work.pairs.length - 1 - work.pairs.findLastIndex((pair) => endOf(pair) < since),
  };
}

/** Liquidation prices of a bot, as its record has them: 0 where no price liquidates the bot. */
export function liquidationData(bot: ContractBot) {
  // After the bot has settled, both prices are absent and become 0.
  const { up, down } = bot.liquidationPrices();
  return { estimate_liquidation_price_up: String(up ?? 0), estimate_liquidation_price_down: String(down ?? 0) };
}

/** Amount that was bought or sold at the market, with its average price. */
export function tradeData(trade: MarketTrade | undefined): { base_amount: string; avg_price: string } {
  const { amount, cost } = trade ?? { amount: new SafeDecimal(0), cost: new SafeDecimal(0) };
  // The zero check prevents a division by zero. An amount of -2 with a cost of 100 gives a price
  // of 50, and the amount keeps its sign.
  return { base_amount: written(amount), avg_price: amount.isZero() ? '0' : written(cost.div(amount.abs())) };
}
