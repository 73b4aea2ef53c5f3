import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ARBITRAGE_PATHS } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Account } from '../accounts';
import type { Service } from '../service';
import type { Bot } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';

/** In USDT. Who invests this much joins the plan by itself. */
const JOINS_AT = '10000';
/** What one user may invest in a coin other than the two large ones. */
const MOST_IN_COIN = 50_000;

const ARBITRAGE_TYPES: readonly ExchangeOrderType[] = [ExchangeOrderType.fsa, ExchangeOrderType.cm_fsa];

/** What holds for arbitrage bots before there is one: the plan that covers their risk, and how much may be invested. */
export const arbitrageTerms: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;
  const joined = new WeakSet<Account>();

  const invested = ({ userId }: Account, isMeant: (bot: Bot) => boolean) =>
    tradingOf(exchange)
      .botsOf(userId)
      .filter((bot) => ARBITRAGE_TYPES.includes(bot.origin.type) && isMeant(bot))
      .reduce((sum, bot) => sum.add(bot.invested()), new SafeDecimal(0));
  const planOf = (account: Account) => {
    const sum = invested(account, () => true);
    return {
      is_joined: joined.has(account) || sum.gte(JOINS_AT),
      accumulative_investment: sum.toString(),
      auto_join_investment: JOINS_AT,
    };
  };

  routes.get(trade + ARBITRAGE_PATHS.riskPlan, ({ account }) => planOf(account), access);
  routes.post(
    trade + ARBITRAGE_PATHS.riskPlan,
    ({ account }) => {
      joined.add(account);
      return planOf(account);
    },
    access,
  );
  routes.get(
    trade + ARBITRAGE_PATHS.quota,
    ({ account, query }) => {
      const sum = invested(account, ({ isRunning, market }) => isRunning && market.base.code === query.base);
      return { remain: SafeDecimal.max(0, new SafeDecimal(MOST_IN_COIN).sub(sum)).toString() };
    },
    access,
  );
};
