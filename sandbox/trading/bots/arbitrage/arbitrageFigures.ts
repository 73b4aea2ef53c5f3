/*
 * Answers three requests for totals over a user's arbitrage bots: investments with the last day's
 * funding fees, a line of fees by day, and sums by contract. Each request first picks the user's
 * bots of one order type, then computes its figures anew from them, so nothing is stored between
 * calls. Both fee figures come from one helper that sums the fees of a time span by coin.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ARBITRAGE_FINANCE_PATHS, ARBITRAGE_PATHS } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { dayStart } from '../../../days';
import type { Call, Service } from '../../../service';
import { tradingOf } from '../../current';
import { ArbitrageBot } from './ArbitrageBot';

/** Longest time, in days, with a figure for each day. For a longer time, one figure stands for two days. */
const MOST_SINGLE_DAYS = 90;
const NOTHING = new SafeDecimal(0);

/** Service with the figures of all arbitrage bots of a user together. */
export const arbitrageFigures: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const finance = servicePath('FMHost');
  const accessAndSpot = { tokens: 'accessAndSpot' } as const;

  // The type comes from the query unless the caller names one. A type that belongs to no arbitrage
  // bot gives an empty list, not an error.
  const botsOf = ({ account, query }: Call, type = query.qv_order_type) =>
    tradingOf(exchange)
      .botsOf(account.userId)
      .filter((bot) => bot instanceof ArbitrageBot)
      .filter(({ origin }) => origin.type === type);
  /** Funding fees by coin, from one time (ms) up to another. */
  const earned = (bots: readonly ArbitrageBot[], from: number, to: number) => {
    // Each bot's margin coin starts at zero, so a coin without fees in the span still appears,
    // with '0'.
    const sums = new Map(bots.map(({ marginCoin }) => [marginCoin, NOTHING]));
    for (const { at, coin, amount } of bots.flatMap(({ incomes }) => incomes.fundings)) {
      // The start belongs to the span and the end doesn't, so a fee exactly between two days is
      // counted once, in the later one.
      if (at >= from && at < to) sums.set(coin, amount.add(sums.get(coin) ?? 0));
    }
    return [...sums];
  };

  routes.get(
    finance + ARBITRAGE_FINANCE_PATHS.wallet,
    (call) => {
      const bots = botsOf(call);
      const now = exchange.clock.now();
      // Only running bots are listed, but the fees of ended bots still count. The end is now + 1
      // because the end itself is excluded, and a fee of this very millisecond must be in.
      return {
        invest_list: bots
          .filter(({ isRunning }) => isRunning)
          .map((bot) => ({ swap_base: contractOf(bot), investment: bot.invested().toString() })),
        day_profit_list: earned(bots, now - DAY, now + 1).map(([coin, sum]) => ({ coin, amounts: sum.toString() })),
      };
    },
    accessAndSpot,
  );

  routes.get(
    finance + ARBITRAGE_FINANCE_PATHS.profitLine,
    (call) => {
      // A missing, unreadable or zero interval means 7 days, and more than 365 are cut to 365.
      const days = Math.min(Number.parseInt(call.query.interval ?? '', 10) || 7, 365);
      const step = days > MOST_SINGLE_DAYS ? 2 * DAY : DAY;
      const bots = botsOf(call);
      const last = dayStart(call, exchange.clock.now());
      const list = [];
      // The last figure starts today. For 7 days the first starts 6 days earlier, which makes 7
      // figures; for 365 days the step is two days and there are 182.
      for (let from = last - Math.floor((days * DAY) / step - 1) * step; from <= last; from += step) {
        for (const [coin, sum] of earned(bots, from, from + step)) {
          list.push({ timestamp: from / 1000, coin, amount: sum.toString() });
        }
      }
      return { list };
    },
    accessAndSpot,
  );

  routes.get(
    trade + ARBITRAGE_PATHS.shares,
    (call) => {
      // The type is fixed here, whatever the query says.
      const running = botsOf(call, ExchangeOrderType.fsa).filter(({ isRunning }) => isRunning);
      return Object.entries(Object.groupBy(running, contractOf)).map(([swap_base, bots = []]) => {
        const sum = (read: (bot: ArbitrageBot) => SafeDecimal) => SafeDecimal.sum(bots.map(read)).toFixed(8);
        return { swap_base, investment: sum((bot) => bot.invested()), amount: sum((bot) => bot.profit()) };
      });
    },
    { tokens: 'access' },
  );
};

const contractOf = ({ contract }: ArbitrageBot): string => contract.symbol.split('/')[0] ?? '';
