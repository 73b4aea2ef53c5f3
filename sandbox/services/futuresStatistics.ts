/*
 * Computes results of a futures account from its day book, which knows what the account was worth
 * at a moment and what was paid in or out during a span. One route tells the figures for today,
 * another a row of past days with profit and compounded yield, and two more look after play money.
 * Days begin where `dayStart` puts midnight for the call.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import {
  TRADER_STATISTICS_PATHS,
  type WireBalancesHistory,
  type WireBalancesStat,
} from '@/lib/futures/wireFuturesStatistics';
import { dayStart } from '../days';
import type { Call, Service } from '../service';
import { PLAY_MONEY } from '../trading/coins';
import { tradingOf } from '../trading/current';
import { pocketOf } from '../trading/trading';

const API = `${HOST_PATHS.balanceApiHost[0]}/v2`;
const PLAY = PLAY_MONEY.code;
const MOST_DAYS = 366;
const PLAY_GRANT = new SafeDecimal(10_000);
const NOTHING = new SafeDecimal(0);

/** Results of the account for contracts, in days of the phone's time zone, and play money to try it with. */
export const futuresStatistics: Service = (routes, exchange) => {
  const trading = () => tradingOf(exchange);
  const accountOf = ({ account }: Call) => trading().futures.accountOf(pocketOf(account.userId, 'futures'));
  const full = { tokens: 'full' } as const;

  routes.get(
    API + TRADER_STATISTICS_PATHS.today,
    (call): WireBalancesStat => {
      const now = exchange.clock.now();
      const start = dayStart(call, now);
      const { dayBook } = accountOf(call);
      return {
        withdraw_deposit: dayBook.paid(start, now + 1).toFixed(8),
        midnight_access: dayBook.worthAt(start).toFixed(8),
      };
    },
    full,
  );

  routes.get(
    API + TRADER_STATISTICS_PATHS.days,
    (call): WireBalancesHistory => {
      const { started_ts, ended_ts } = call.query;
      // Times in the query are in seconds, hence the factor 1000. The end is no later than now and
      // falls back to the start of its day, so the day still running is left out. Without
      // `ended_ts` the list is empty.
      const last = dayStart(call, Math.min(Number(ended_ts) * 1000 || 0, exchange.clock.now()));
      const first = Math.max(dayStart(call, Number(started_ts) * 1000 || 0), last - MOST_DAYS * DAY);
      const count = Math.max(0, Math.round((last - first) / DAY));
      const { dayBook } = accountOf(call);
      // Growth is kept as a factor and told less 1: two days of 10 percent make 1.1 × 1.1 = 1.21,
      // so the total is 0.21. The days must therefore be worked through from the oldest on.
      let total = new SafeDecimal(1);
      const days = Array.from({ length: count }, (_, index) => {
        const [start, end] = [first + index * DAY, first + (index + 1) * DAY];
        const [before, after] = [dayBook.worthAt(start), dayBook.worthAt(end)];
        const added = dayBook.paid(start, end);
        // Money paid in is no profit. From 1000 to 1300 with 200 added, the profit is 100, and the
        // rate is 100 / 1200. Money taken out doesn't lower the base: `added` is then negative and
        // counts as 0 in `invested`.
        const profit = after.sub(before).sub(added);
        const invested = before.add(SafeDecimal.max(0, added));
        // A day that began with nothing and got nothing has a rate of 0 instead of a division by
        // zero.
        const rate = invested.gt(0) ? profit.div(invested) : NOTHING;
        total = total.mul(rate.add(1));
        return { end, after, profit, rate, total: total.sub(1) };
      });
      return {
        yield_items: days.map((day) => ({
          timestamp: day.end,
          daily_pnl_yield: day.rate.toFixed(6),
          total_pnl_yield: day.total.toFixed(6),
        })),
        pnl_items: days.map(({ profit }) => ({ amount: profit.toFixed(8) })),
        assets_items: days.map(({ after }) => ({ amount: after.toFixed(8) })),
      };
    },
    full,
  );

  // Looks at the purse's history and not at its balance, so an account that has lost its play
  // money still counts as having had it, and applying again grants nothing more.
  const hasPlayMoney = (call: Call) => accountOf(call).purse.cashflows.some(({ coin }) => coin === PLAY);
  routes.get(API + TRADER_STATISTICS_PATHS.hasPlayMoney, (call) => ({ is_applied: hasPlayMoney(call) }), full);
  routes.post(
    API + TRADER_STATISTICS_PATHS.applyForPlayMoney,
    (call) => {
      if (!hasPlayMoney(call)) accountOf(call).purse.grant(PLAY, PLAY_GRANT);
      return {};
    },
    full,
  );
};
