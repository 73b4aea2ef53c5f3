import { servicePath } from '@/lib/common/wireHosts';
import type { WireLoanRecords, WireLoanTerms } from '@/lib/trade/wireAdvice';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';

/** The exchange has terms for loans but nothing to lend, so no pair is offered with borrowed money. */
export const loans: Service = (routes, exchange) => {
  const service = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;
  routes.get(
    service + ORDER_SERVICE_PATHS.loanTerms,
    (): WireLoanTerms => ({ base_debt_rate: '0.0002', quote_debt_rate: '0.0003', liquidation_bar: '1.05' }),
    access,
  );
  routes.get(service + ORDER_SERVICE_PATHS.loanLeft, () => ({ amount: '0' }), access);
  routes.get(
    service + ORDER_SERVICE_PATHS.loanRecords,
    ({ account, query }): WireLoanRecords => {
      const bot = tradingOf(exchange).botOf(account.userId, query.qv_order_id);
      return { total_interest: '0', coin: bot.market.quote.code, loan_amount: '0', records: [] };
    },
    access,
  );
  routes.get(`${servicePath('tradingBotApiHost')}/leverage_grid/pair_config`, () => ({}));
};
