/*
 * Turns the live state of a grid bot into the record fields of the first generation, without
 * changing the bot. The finished pairs are summed twice by the same helper, once all together and
 * once without some of them, which gives the `paired_` and the `pured_paired_` fields. Prices kept
 * in price steps become decimal texts through the market's tick, and amounts go through `written`,
 * so they are cut in the same way as in the newer record.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import type { WireFirstGridData } from '@/lib/trade/wireGridData';
import type { Pair } from '../fills';
import { written } from './gridData';
import type { SpotGrid } from './SpotGrid';

/** Part of a grid's record with the fields of the first generation: sums over its pairs, with separate fees. */
export function firstGridData(bot: SpotGrid) {
  const { plan, work, initial, market, closing } = bot;
  // A price that isn't set becomes null here, while `gridData` writes an empty text for it.
  const price = (steps: number | undefined) => (steps === undefined ? null : market.tick.mul(steps).toString());
  const all = sumsOf(work.pairs);
  // The tag of the buy alone decides: a pair with a virtual opening buy counts in `all` but not
  // here.
  const own = sumsOf(work.pairs.filter(({ buy }) => buy.tag !== PairedInfoTag.VIRTUAL_OPEN));
  return {
    loss_stop: plan.lossStop?.value.toString() ?? null,
    profit_stop: plan.profitStop?.value.toString() ?? null,
    condition: price(plan.condition?.price),
    condition_direction: plan.condition ? String(plan.condition.direction) : null,
    trigger_time: bot.triggeredAt || null,
    init_price: written(initial.price),
    init_base_amount: written(initial.base),
    init_quote_amount: written(initial.quote),
    base_amount: written(bot.baseAmount),
    quote_amount: written(bot.quoteAmount),
    paired_cost: written(all.cost),
    paired_fee_in_quote: written(all.fees),
    paired_fee_refund_in_quote: '0',
    pured_paired_cost: written(own.cost),
    pured_paired_fee_in_quote: written(own.fees),
    pured_paired_fee_refund_in_quote: '0',
    pured_paired_profit: written(own.profit),
    exchange_order_pair_count: work.pairs.length,
    exchange_order_count: work.placed,
    placed_exchange_order_count: work.placed,
    closed_exchange_order_count: work.placed - work.waiting().length,
    user_defined_fee_rate: bot.countedFee?.toString() ?? null,
    can_retry: bot.canRetry,
    closed_price: closing ? written(closing.price) : null,
    closed_quote_price: closing ? written(closing.quotePrice) : null,
  } satisfies WireFirstGridData & { exchange_order_count: number };
}

/** Sums over some pairs. `profit` is before fees. */
function sumsOf(pairs: readonly Required<Pair>[]) {
  const sum = (part: (pair: Required<Pair>) => SafeDecimal) => SafeDecimal.sum(pairs.map(part));
  // For a buy of 100 and a sale of 103 with a fee of 0.1 each, cost is 203, fees are 0.2 and
  // profit is 3.
  return {
    cost: sum(({ buy, sell }) => buy.cost.add(sell.cost)),
    fees: sum(({ buy, sell }) => buy.fee.add(sell.fee)),
    profit: sum(({ buy, sell }) => sell.cost.sub(buy.cost)),
  };
}
