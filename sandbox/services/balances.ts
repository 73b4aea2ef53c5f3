import type { WireBalanceGroup, WireBalanceStat, WireCoinPrice, WireFullBalance } from '@/lib/balances/wire';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireStrategyBalance } from '@/lib/trade/wireBotAnswers';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import type { BalanceRow, Trading } from '../trading/trading';
import { worthOf } from '../trading/worth';

const NONE: WireBalanceGroup = { currencies: {} };
const NOTHING = '0';
const STRATEGIES_PER_PAGE = 20;

/** What a user has: in the spot account, with the part that works in orders and bots. */
export const balances: Service = (routes, exchange) => {
  const api = servicePath('balanceApiHost');
  const spotApi = servicePath('zorvikSpotApiHost');
  const trading = () => tradingOf(exchange);

  routes.get(
    `${api}/full_balance/`,
    ({ account: { userId } }): WireFullBalance => {
      const rows = trading().balances(userId);
      const free = rows.map((row) => ({ ...row, frozen: trading().ledger.held(userId, row.coin) }));
      const total = worthOf(trading(), userId);
      const inBtc = total.div(trading().dollarPrice('BTC')).toFixed(8);
      return {
        trade: groupOf(rows),
        debt: NONE,
        swap: NONE,
        cm_swap: NONE,
        arbitrage_strategy: NONE,
        deposit: NONE,
        dual: NONE,
        dual_auto: NONE,
        module_finance: NONE,
        trader_account: NONE,
        asset_exclude_bot: groupOf(free),
        prices: Object.fromEntries(rows.map(({ coin }) => [coin, priceOf(trading(), coin)])),
        total: {
          total_in_usd: total.toFixed(8),
          total_in_btc: inBtc,
          trade_total_in_usd: total.toFixed(8),
          trade_total_in_btc: inBtc,
          finance_total_in_usd: NOTHING,
          finance_total_in_btc: NOTHING,
          manual_total_in_usd: NOTHING,
          manual_total_in_btc: NOTHING,
        },
      };
    },
    { tokens: 'access' },
  );
  routes.get(
    `${api}/balance_stat/`,
    ({ account: { userId } }): WireBalanceStat => {
      const start = trading().dayStarts.of(userId).toFixed(8);
      return {
        today_deposit_withdraw: { deposit_in_usd: NOTHING, withdraw_in_usd: NOTHING },
        today_init_balances: { total_in_usd: start, trade_total_in_usd: start, finance_total_in_usd: NOTHING },
      };
    },
    { tokens: 'access' },
  );
  routes.get(`${spotApi}/balance/`, ({ account }) => groupOf(trading().balances(account.userId)), { signed: true });
  routes.get(
    `${spotApi}/strategy_balance/`,
    ({ account, query }) => {
      const bots = trading()
        .botsOf(account.userId)
        .filter(({ isRunning }) => isRunning);
      const start = bots.findIndex(({ origin }) => origin.id === query.strategy_id) + 1;
      const limit = Number(query.limit) || STRATEGIES_PER_PAGE;
      const { ledger } = trading();
      return {
        strategies: bots.slice(start, start + limit).map(
          ({ origin: { id, type } }): WireStrategyBalance => ({
            strategy_id: id,
            strategy_tag: STRATEGY_TAGS[type] ?? 0,
            balances: ledger
              .coins(id)
              .map((coin) => ({ coin, free: String(ledger.free(id, coin)), frozen: String(ledger.held(id, coin)) })),
          }),
        ),
      };
    },
    { signed: true },
  );
};

const STRATEGY_TAGS: Readonly<Record<string, number>> = { grid_v3: 9, grid_v4: 10, martingale: 42, enhanced_aip: 44 };

function groupOf(rows: readonly BalanceRow[]): WireBalanceGroup {
  return {
    currencies: Object.fromEntries(
      rows.map(({ coin, free, frozen }) => [
        coin,
        { free: String(free), used: String(frozen), total: String(free.add(frozen)) },
      ]),
    ),
  };
}

function priceOf(trading: Trading, coin: string): WireCoinPrice {
  const market = trading.market(`${coin}/USDT`) ?? trading.market(`${coin}/USD`);
  const inBtc = trading.market('BTC/USDT');
  const change = (of = market) => new SafeDecimal(of ? trading.ticker(of).change : 0);
  const price = trading.dollarPrice(coin);
  const sinceBtc = change().add(1).div(change(inBtc).add(1)).sub(1);
  return {
    full_name: trading.coinName(coin),
    price_in_usd: String(price),
    change_24h_in_usd: String(change()),
    price_in_btc: price.div(trading.dollarPrice('BTC')).toFixed(12),
    change_24h_in_btc: sinceBtc.toFixed(6),
  };
}
