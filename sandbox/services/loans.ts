/*
 * Answers questions about borrowed money in grid bots: the daily rates and the liquidation bar
 * from the trading rules, an amount left to borrow that is always zero, and the loans of a single
 * bot, which the bot itself reports.
 */
import { servicePath } from '@/lib/common/wireHosts';
import type { WireLoanRecords, WireLoanTerms } from '@/lib/trade/wireAdvice';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Service } from '../service';
import { DAILY_RATES, LIQUIDATION_BAR } from '../trading/bots/borrowingGrids/loan';
import { tradingOf } from '../trading/current';

/** No pair is offered with borrowed money any more, but some older bots still have theirs. */
export const loans: Service = (routes, exchange) => {
  const service = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;
  routes.get(
    service + ORDER_SERVICE_PATHS.loanTerms,
    (): WireLoanTerms => ({
      base_debt_rate: DAILY_RATES.base,
      quote_debt_rate: DAILY_RATES.quote,
      liquidation_bar: LIQUIDATION_BAR,
    }),
    access,
  );
  routes.get(service + ORDER_SERVICE_PATHS.loanLeft, () => ({ amount: '0' }), access);
  routes.get(
    service + ORDER_SERVICE_PATHS.loanRecords,
    (call) => {
      const { calls } = tradingOf(exchange).botOf(call.account.userId, call.query.qv_order_id);
      const none: WireLoanRecords = { total_interest: '0', loan_amount: '0', records: [] };
      // A bot answers this only if it has a handler under that name. One without it gets zero
      // totals and an empty list instead of an error.
      return calls['GET loans']?.(call) ?? none;
    },
    access,
  );
  routes.get(`${servicePath('tradingBotApiHost')}/leverage_grid/pair_config`, () => ({}));
};
