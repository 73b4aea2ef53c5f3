/*
 * Answers what a user may ask before starting an arbitrage bot: membership in the risk plan, the
 * quota left in a coin, and which coins can move between accounts. Plan and quota are computed
 * from the user's bots at each call. Two things are kept in memory: the accounts that joined by
 * request, and the list of stopped coins, which a command replaces and a reset empties.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ARBITRAGE_PATHS } from '@/lib/trade/wireArbitrage';
import { CoinTransferStatus } from '@/lib/trade/wireFunds';
import type { WireCoinTransfers } from '@/lib/trade/wireMarketAnswers';
import type { Account } from '../../../accounts';
import { UnfitField } from '../../../fields';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import { ArbitrageBot } from './ArbitrageBot';
import { quotaLeft } from './quota';

/** Investment in USDT from which a user belongs to the plan without applying for it. */
const JOINS_AT = '10000';
const { enabled, disabled } = CoinTransferStatus;

/** Service for arbitrage before there is a bot: the plan that covers its risk, quotas, and coins that can't move. */
export const arbitrageTerms: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;
  // Keyed by the account object itself, so an entry doesn't keep an account alive.
  const joined = new WeakSet<Account>();
  const botsOf = ({ userId }: Account) => tradingOf(exchange).botsOf(userId);

  const planOf = (account: Account) => {
    const bots = botsOf(account).filter((bot) => bot instanceof ArbitrageBot);
    // Ended bots count too, as nothing here filters for running ones.
    const sum = SafeDecimal.sum(bots.map((bot) => bot.invested()));
    // Exactly 10000 is enough to belong. For others the value is undefined instead of false, so
    // the field drops out of the JSON.
    return {
      is_joined: joined.has(account) || sum.gte(JOINS_AT) || undefined,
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
    ({ account, query }) => ({ remain: quotaLeft(botsOf(account), query.base ?? '')?.toString() }),
    access,
  );

  let stopped: readonly string[] = [];
  exchange.onReset(() => {
    stopped = [];
  });
  /** Pairs ("BTC/USDT") and dollars ("USDT") that can't move between the spot and the futures account. */
  exchange.command('stopped-coins', ({ names }) => {
    if (!Array.isArray(names)) throw new UnfitField('names', 'a list like ["BTC/USDT", "USDT"]');
    // Each command replaces the whole list, so an empty one lets everything move again.
    stopped = names.map(String);
    return { names: stopped };
  });
  routes.get(`${servicePath('publicApiHost')}/spot_futures_coins/`, (): WireCoinTransfers => {
    const coins = tradingOf(exchange).instruments.contracts.map(({ base }) => base.code);
    // A name with a slash is a pair, any other a coin: after ["BTC/USDT", "USDT"], the pair is
    // disabled in the first list and USDT in the second. The set is needed because a coin can have
    // several contracts.
    return {
      spot_coins: stopped.filter((name) => name.includes('/')).map((symbol) => ({ symbol, state: disabled })),
      futures_coins: [...new Set([...coins, 'USDT'])].map((coin) => ({
        coin,
        futures_coin: enabled,
        futures_usdt: stopped.includes(coin) ? disabled : enabled,
      })),
    };
  });
};
