/*
 * Ties the requests about an existing hedge grid to one bot. Transfers, margin checks and incomes
 * go through the functions of the contract grid, and what is added here is the split by halves:
 * liquidation prices get the name of a half, and a stop goes to one half or to the whole bot.
 */
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { WireHedgeCheck } from '@/lib/trade/wireFuturesGrid';
import { isRecord } from '../../../fields';
import { tokenPage } from '../../../pages';
import { type Call, Refusal } from '../../../service';
import { botOrderRecord } from '../../records';
import { type BotCalls, UNKNOWN_BOT } from '../Bot';
import { incomePage } from '../contractGrid/incomes';
import { marginCheck } from '../contractGrid/marginCheck';
import { moveMoney } from '../contractGrid/moveMoney';
import { readStops, stopItems } from '../contractGrid/stopItems';
import { pricesBeforeAndAfter } from '../contractGrid/verdict';
import { type Body, decimal, text } from '../request';
import { written } from '../spotGrid/gridData';
import type { HedgeGrid } from './HedgeGrid';
import { hedgeChanges } from './hedgeGridData';

/**
 * Records on a page when the request gives no limit, or one that is 0 or not a number.
 */
const PAGE = 10;

/** Requests of a user about a hedge grid. */
export const hedgeGridCalls = (bot: HedgeGrid): BotCalls => ({
  'POST margin_transfer_check': ({ body }) => byHalves(marginCheck(bot, body)),
  'POST profit_transfer_check': ({ body }) => {
    // The profit is taken off a copy of the outlook, so the check leaves the bot's money as it is.
    // Asking for 50 where 40 can be withdrawn answers false with a maximum of 40, and still tells
    // the prices.
    const profit = decimal(body, 'profit');
    const most = bot.undrawn();
    const outlook = bot.outlook();
    const prices = pricesBeforeAndAfter(bot, { ...outlook, money: outlook.money.sub(profit) });
    return byHalves({ check_result: profit.lte(most), max_amount: written(most), ...prices });
  },
  'POST transfer': ({ body }) => moveMoney(bot, body),
  'POST trigger_price': (call) => {
    // The answer is put together after all items are set. Stops of the whole bot come first and
    // without a trend, then those of the running halves with theirs.
    for (const item of itemsOf(call)) setStop(bot, item);
    return [
      ...stopItems(bot.stops),
      ...bot.running.flatMap(({ trend, grid }) => stopItems(grid.plan).map((item) => ({ ...item, trend }))),
    ];
  },
  'GET adjust_record_pages': ({ query }) =>
    tokenPage(hedgeChanges(bot), query.page_token, Number(query.limit) || PAGE, (record) => record),
  'GET income': ({ query }) => incomePage(bot, query),
  'GET closed_exchange_orders': () => ({
    results: bot.grids.flatMap(({ positionOrders }) => positionOrders.map(botOrderRecord)),
  }),
});

/** Names the liquidation prices by half: a falling price liquidates the long half, a rising one the short half. */
function byHalves({
  estimate_liquidation_price_down: down,
  estimate_liquidation_price_up: up,
  estimate_liquidation_price_down_after: downAfter,
  estimate_liquidation_price_up_after: upAfter,
  ...check
}: ReturnType<typeof pricesBeforeAndAfter> & { check_result: boolean; max_amount: string }): WireHedgeCheck {
  return {
    ...check,
    long_estimate_liquidation_price: down,
    long_estimate_liquidation_price_after: downAfter,
    short_estimate_liquidation_price: up,
    short_estimate_liquidation_price_after: upAfter,
  };
}

/**
 * The items may be the body itself or its `list` field. Entries that aren't records are dropped,
 * and with none left the request just answers the present stops.
 */
const itemsOf = ({ list, body }: Call): readonly Body[] =>
  (list.length > 0 ? list : Array.isArray(body.list) ? body.list : []).filter(isRecord);

/** Sets a stop of the half that the item names, or of the whole bot. */
function setStop(bot: HedgeGrid, item: Body): void {
  const trend = text(item, 'trend');
  const price = bot.priceInSteps;
  // `readStops` gets the contract beside the stops here, while the plan of a half brings its own.
  if (!trend) {
    bot.setStops(readStops({ ...bot.stops, contract: bot.contract }, [item], price));
    return;
  }
  // `no_trend` names no half, so it is sorted out before the lookup. A half that has ended is
  // refused like one that doesn't exist.
  const half = trend === GridFuturesTrend.no_trend ? undefined : bot.half(trend);
  if (!half || half.ending) throw new Refusal(UNKNOWN_BOT, `The bot has no ${trend} grid`);
  half.grid.setStops(readStops(half.grid.plan, [item], price));
}
