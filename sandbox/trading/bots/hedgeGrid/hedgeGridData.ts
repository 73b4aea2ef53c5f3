/*
 * Turns a hedge grid into the records that clients read. One part gives its present state: sums
 * over the halves for the whole bot, and a record of its own for the long and the short half. The
 * other part gives its history, where changes of both halves that belong together are merged into
 * one entry. Everything is worked out from the bot at the time of the call, and amounts are
 * written out as text.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { AdjustParamsType, GridHedgeFuturesHedgeType, type WireAdjustRecord } from '@/lib/trade/wireFuturesGrid';
import type { WireHedgeGridData, WireHedgeHalf } from '@/lib/trade/wireGridData';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { contractGridData, tradeData } from '../contractGrid/contractData';
import { stopData, written } from '../spotGrid/gridData';
import type { HedgeChange, HedgeGrid } from './HedgeGrid';
import type { HedgeHalf } from './HedgeHalf';

/** Longest time between two halves that count as started or ended together, in milliseconds. */
const TOGETHER_MS = 1000;
const NOTHING = new SafeDecimal(0);

/** Record of a hedge grid (`qv_order_data`). */
export function hedgeGridData(bot: HedgeGrid): WireHedgeGridData {
  const { closing, halves, extraMargin, stops } = bot;
  const [long, short] = [bot.half(GridFuturesTrend.long), bot.half(GridFuturesTrend.short)];
  // Sums run over `bot.halves` unless another list is given. Investment and grid profit use
  // `bot.counting` instead, so these totals can cover other halves than the fees and the volume
  // do.
  const sum = (read: (half: HedgeHalf) => SafeDecimal, of: readonly HedgeHalf[] = halves) =>
    written(SafeDecimal.sum(of.map(read)));
  // Closed orders are those placed less those still waiting: 20 placed with 12 waiting gives 8.
  // The margin balance has no value once the bot is closing.
  return {
    ...(long && { long: halfData(bot, long) }),
    ...(short && { short: halfData(bot, short) }),
    total_volume: sum(({ grid }) => grid.turnover),
    total_fee: sum(({ grid: { results } }) => results.fees.abs()),
    total_funding_fee: sum(({ grid: { results } }) => results.funding),
    total_realized_profit: sum(({ grid: { results } }) => results.gains),
    margin_balance: written(closing ? undefined : bot.money),
    extra_margin: written(extraMargin),
    init_quote_investment: sum(({ investment }) => investment, bot.counting),
    base_amount: written(bot.baseAmount),
    grid_profit: sum(({ grid: { work } }) => work.profit, bot.counting),
    exchange_order_count: bot.placed,
    placed_exchange_order_count: bot.placed,
    closed_exchange_order_count: bot.placed - bot.waiting().length,
    ...stopData('profit_stop', stops.profitStop),
    ...stopData('loss_stop', stops.lossStop),
  };
}

function halfData(bot: HedgeGrid, half: HedgeHalf): WireHedgeHalf {
  const { grid, ending, investment, status, reason, trend, createdAt } = half;
  const { results, work } = grid;
  // Both prices are those of the whole bot. A half shows only the one on its own side, and 0 for
  // the other side or after its end.
  const { up, down } = bot.liquidationPrices();
  // Both sides of a pair count as volume: a buy for 600 and its sell for 610 give 1210.
  const paired = SafeDecimal.sum(work.pairs.flatMap(({ buy, sell }) => [buy.cost, sell.cost]));
  // The step of the grid is taken out under another name, because `status` is needed for the state
  // of the half. A `status` in the contract data would win over the step, as it is spread later.
  const { status: step, ...data } = { status: grid.step, ...contractGridData(grid, bot.now()) };
  const isTakenOver = ending && reason === OrderClosedReason.forceLiquidation;
  // The shared contract data comes first, so the fields of the half replace those of the same
  // name. After the end, `unlock_quote_amount` is all the money of the half, including any part
  // that stayed in the bot as margin.
  return {
    ...data,
    status,
    strategy_status: step,
    reason_by: reason,
    base: bot.contract.base,
    quote: bot.contract.quote,
    create_time: createdAt,
    close_time: ending?.at ?? 0,
    earn_coin: bot.contract.quote,
    quote_investment: written(investment),
    init_quote_amount: written(investment),
    margin_balance: written(ending ? undefined : half.money),
    profit_withdrawn: written(half.withdrawn),
    estimate_liquidation_price_up: String((!ending && trend === GridFuturesTrend.short && up) || 0),
    estimate_liquidation_price_down: String((!ending && trend === GridFuturesTrend.long && down) || 0),
    exchange_order_paired_count: work.pairs.length,
    total_volume: written(grid.turnover),
    total_fee: written(results.fees.abs()),
    total_funding_fee: written(results.funding),
    total_realized_profit: written(results.gains),
    paired_volume: written(paired),
    paired_fee: written(work.fees),
    liquidation_triggered: Boolean(isTakenOver),
    liquidation_fee: written(results.liquidation.abs()),
    ...(ending && {
      closed_price: written(ending.price),
      unlock_quote_amount: written(ending.money),
      quote_amount_sell: '0',
      ...(isTakenOver && { liquidation_price: written(ending.price) }),
    }),
    stop_loss_enabled: Boolean(grid.plan.lossStop),
    stop_profit_enabled: Boolean(grid.plan.profitStop),
  };
}

/**
 * Records of a hedge grid's changes, the latest first. A start or end of both halves at the same time is one change.
 */
export function hedgeChanges({ changes }: HedgeGrid): WireAdjustRecord[] {
  const records: WireAdjustRecord[] = [];
  // The last change that can still find a partner.
  let before: HedgeChange | undefined;
  for (const change of changes) {
    // Two changes make a pair when they are of the same type, for opposite trends and less than a
    // second apart: 999 ms still counts, 1000 ms doesn't. A half that left while the other went on
    // ended by itself, so its end stays a record of its own however soon the other follows.
    const isTogether =
      before &&
      before.type === change.type &&
      before.half.trend !== change.half.trend &&
      (change.type === 'open' || !before.half.hasLeft) &&
      change.at - before.at < TOGETHER_MS;
    // The first change of the pair already has a record, which is replaced by the common one.
    if (isTogether && before) records[records.length - 1] = recordOf([before, change]);
    else records.push(recordOf([change]));
    // A finished pair is closed to further changes, so a third one right after it starts a new
    // record.
    before = isTogether ? undefined : change;
  }
  return records.reverse();
}

function recordOf(together: readonly HedgeChange[]): WireAdjustRecord {
  // The list holds one or two changes. The first one gives the time and the shared margin for
  // both.
  const [{ type, at, extraMargin, half }] = together as [HedgeChange];
  const long = together.find((change) => change.half.trend === GridFuturesTrend.long);
  const short = together.find((change) => change.half.trend === GridFuturesTrend.short);
  // The general trade fields describe the long half where there is one. The short trade therefore
  // has fields of its own, and fills both sets when it stands alone.
  const trade = tradeData((long ?? short)?.trade);
  const other = tradeData(short?.trade);
  // Money put in for a start, and money paid out for an end, which is less than the half had if a
  // part was kept as margin.
  const moved = (change: HedgeChange) => (type === 'open' ? change.half.investment : change.half.paid);
  // The shared margin is paid out with the last half.
  const margin = type === 'close' && !half.hasLeft ? extraMargin : NOTHING;
  // For a start of 1000 and 800 the amount is 1800, with the shared margin shown only beside it.
  // At a common end that margin is the starting value of the sum, so it is added once for the
  // pair. `kept_margin` is left out when nothing was kept, and also when losses have made it
  // negative.
  return {
    type: AdjustParamsType[type],
    hedge_type: together.length > 1 ? GridHedgeFuturesHedgeType.hedge : GridHedgeFuturesHedgeType[half.trend],
    create_time: at,
    status: 'success',
    invest_amount: written(together.map(moved).reduce((sum, each) => sum.add(each), margin)),
    invest_coin: half.grid.plan.contract.quote,
    extra_margin: written(extraMargin),
    ...(type === 'close' && half.kept.gt(0) && { kept_margin: written(half.kept) }),
    ...trade,
    ...(long && { long_quote_investment: written(long.half.investment) }),
    ...(short && {
      short_quote_investment: written(short.half.investment),
      short_base_amount: other.base_amount,
      short_avg_price: other.avg_price,
    }),
  };
}
