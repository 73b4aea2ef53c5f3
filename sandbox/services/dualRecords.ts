/*
 * Reads back the investments held in `trading().dual` as lists, single records, a wallet and a
 * line of daily profits. Apart from claiming the profit of a trial, the routes change nothing. The
 * wallet and the line both start from `earned`, which turns ended investments into profits by
 * coin, and `sums`, which adds these up.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  DUAL_PATHS,
  DUAL_REFUSALS,
  DualOrderFilterType,
  DualSettlementStatus,
  type WireDualOrderPage,
} from '@/lib/earn/wireDual';
import { DUAL_AUTO_PATHS } from '@/lib/earn/wireDualAuto';
import { dayStart } from '../days';
import { tokenPage, wholeNumberOf } from '../pages';
import { Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { BASE_DECIMALS, coinOf, type Investment, isOpen, isTrial, recordOf } from '../trading/dual/investments';
import { isBaseSide } from '../trading/dual/shelf';
import { investmentOf, trialOf, VERIFIED } from '../trading/dual/trial';

/**
 * Rows of a page when the query names no limit, or a limit of 0.
 */
const LIMIT = 20;

/** Dual investments of users, running and ended, and what they earned. */
export const dualRecords: Service = (routes, exchange) => {
  const service = servicePath('FMHost');
  const tokens = { tokens: 'accessAndSpot' } as const;
  const trading = () => tradingOf(exchange);

  routes.get(
    service + DUAL_PATHS.invest,
    (call) => {
      // Only lists tell the decimals of the amounts.
      const { base_precision, currency_precision, ...record } = recordOf(investmentOf(trading(), call));
      return record;
    },
    tokens,
  );
  routes.get(
    service + DUAL_PATHS.records,
    ({ account, query }): WireDualOrderPage => {
      // The bound is inclusive, and without one everything up to now fits. `next_token` stays
      // empty in this list, so a caller gets to older rows by sending an earlier `end_time`.
      const until = Number(query.end_time) || Number.POSITIVE_INFINITY;
      // `CLOSE` keeps the ended ones and `ALL` keeps both kinds; any other filter, or none, keeps
      // the open ones.
      const fits = (investment: Investment) =>
        query.filter === DualOrderFilterType.ALL || isOpen(investment) === (query.filter !== DualOrderFilterType.CLOSE);
      const found = trading()
        .dual.of(account.userId)
        .filter((investment) => investment.at <= until && fits(investment));
      const limit = wholeNumberOf(query.limit) || LIMIT;
      return { records: found.slice(0, limit).map(recordOf), has_more: found.length > limit, next_token: '' };
    },
    tokens,
  );
  // There are no plans that invest by themselves: no screen makes any.
  routes.get(service + DUAL_AUTO_PATHS.records, () => ({ list: [], has_more: false, next_token: '' }), tokens);
  // Two routes from one body. The flag separates trials from the rest, so no investment stands in
  // both lists.
  for (const [name, wantsTrials] of [
    ['history', false],
    ['activityHistory', true],
  ] as const) {
    routes.get(
      service + DUAL_PATHS[name],
      ({ account, query }): WireDualOrderPage => {
        const ended = trading()
          .dual.of(account.userId)
          // Trials stand in their own list from their first day on.
          .filter((investment) => isTrial(investment) === wantsTrials && (wantsTrials || !isOpen(investment)));
        const page = tokenPage(ended, query.page_token, wholeNumberOf(query.limit) || LIMIT, recordOf);
        return { records: page.results, has_more: page.next_page_token !== '', next_token: page.next_page_token };
      },
      tokens,
    );
  }

  routes.get(service + DUAL_PATHS.activity, ({ account }) => trialOf(trading(), account), tokens);
  routes.post(
    service + DUAL_PATHS.endActivity,
    (call) => {
      if (call.account.kycLevel !== VERIFIED) {
        throw new Refusal(DUAL_REFUSALS.unverified, 'Verify your identity first');
      }
      const investment = investmentOf(trading(), call);
      // The order matters: `collect` acts as well as answers, and the test before it keeps this
      // route from collecting an investment that is no trial.
      if (!isTrial(investment) || !trading().dual.collect(investment)) {
        throw new Refusal(-1, 'There is no profit to claim');
      }
      return { client_dual_id: investment.id };
    },
    tokens,
  );

  // Profit is what came back less what was put in, both in the coin that came back. One without an
  // outcome is still running and gives no row.
  const earned = (userId: string) =>
    trading()
      .dual.of(userId)
      .flatMap((investment) => {
        const { outcome, product, amount, settlement } = investment;
        // A profit that wasn't collected in time doesn't count as earned.
        if (!outcome || settlement === DualSettlementStatus.ABANDONED) return [];
        const isChanged = outcome.coin !== coinOf(investment);
        // The amount put in, turned into the other coin at the strike. If 0.1 of the base went in
        // at 60,000 and 6,030 of the currency comes back, 6,000 is the fund and 30 the profit.
        // Moves of the market price therefore don't count as gain or loss.
        const own = isBaseSide(product) ? amount.mul(product.strike) : amount.div(product.strike);
        const fund = isChanged ? own : amount;
        return [{ coin: outcome.coin, amount: outcome.amount.sub(fund), at: outcome.at }];
      });
  // Adds up first and cuts the decimals off last, so that small profits are not lost one by one.
  // Coins without a row are missing from the result.
  const sums = (rows: readonly { coin: string; amount: SafeDecimal }[]) => {
    const byCoin = new Map<string, SafeDecimal>();
    for (const { coin, amount } of rows) byCoin.set(coin, amount.add(byCoin.get(coin) ?? 0));
    return [...byCoin].map(([coin, amount]) => ({
      coin,
      amount: amount.toFixed(BASE_DECIMALS, SafeDecimal.ROUND_DOWN),
    }));
  };

  routes.get(
    service + DUAL_PATHS.wallet,
    ({ account: { userId } }) => {
      const profits = earned(userId);
      // The last 24 hours, not the calendar day that `profitLine` goes by.
      const today = profits.filter(({ at }) => at > exchange.clock.now() - DAY);
      return {
        balance: trading()
          .pocket(userId, 'dual')
          .map(({ coin, free, frozen }) => ({ coin, free: String(free), frozen: String(frozen) })),
        day_profit_list: sums(today).map((sum) => ({ ...sum, delivery: String(trading().dollarPrice(sum.coin)) })),
        all_profit_list: sums(profits),
      };
    },
    tokens,
  );
  routes.get(
    service + DUAL_PATHS.profitLine,
    (call) => {
      // Reads the leading number, so `30d` gives 30. Nothing readable, or 0, gives a week.
      const days = Number.parseInt(call.query.interval ?? '', 10) || 7;
      const profits = earned(call.account.userId);
      const midnight = dayStart(call, exchange.clock.now());
      // Taken from the profits of all time, so a coin that earned nothing within the days asked
      // for still gets a line, made of zeros.
      const coins = [...new Set(profits.map(({ coin }) => coin))];
      const line = (coin: string) =>
        Array.from({ length: days }, (_, index) => {
          // End of the day at this index. With 7 days, index 0 ends five days before the last
          // midnight and index 6 ends at the coming one, so the line closes with today. A profit
          // made exactly at midnight belongs to the day that begins.
          const end = midnight - (days - 2 - index) * DAY;
          const day = profits.filter((profit) => profit.coin === coin && profit.at < end && profit.at >= end - DAY);
          // The start of the day, in seconds, while the clock here counts milliseconds.
          return { timestamp: (end - DAY) / 1000, amount: sums(day)[0]?.amount ?? '0' };
        });
      return { list: Object.fromEntries(coins.map((coin) => [coin, line(coin)])) };
    },
    tokens,
  );
};
