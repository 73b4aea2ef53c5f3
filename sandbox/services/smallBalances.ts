import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { LEAST_PART, SMALL_BALANCE_FEE, SMALL_BALANCE_PATHS, type WireSwapRecord } from '@/lib/trade/wireOneStep';
import type { Account } from '../accounts';
import { UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { HOUSE } from '../trading/matching';

const PRICE_MOVED = 40_020_303;
const DECIMALS = 8;
const TARGET = 'USDT';

/** Balances of any size that are changed into USDT together, each to its last digit. */
export const smallBalances: Service = (routes, exchange) => {
  const host = servicePath('zorvikSpotApiHost');
  const records = new WeakMap<Account, WireSwapRecord[]>();

  routes.post(
    host + SMALL_BALANCE_PATHS.convert,
    ({ account, body }) => {
      refuseUnverified(account);
      const { userId } = account;
      const trading = tradingOf(exchange);
      const coins = Array.isArray(body.coins) ? [...new Set(body.coins.map(String))] : [];
      if (coins.length === 0 || coins.includes(TARGET)) throw new UnfitField('coins', `coins other than ${TARGET}`);
      const timestamp = exchange.clock.now();
      const swaps = coins.map((coin) => {
        const amount = trading.ledger.free(userId, coin);
        const dollars = amount.mul(trading.dollarPrice(coin)).mul(new SafeDecimal(1).sub(SMALL_BALANCE_FEE));
        return { coin, amount, dollars: dollars.toDP(DECIMALS, SafeDecimal.ROUND_DOWN) };
      });
      const sum = swaps.reduce((total, { dollars }) => total.add(dollars), new SafeDecimal(0));
      if (!sum.gt(0) || sum.lt(decimal(body, 'expected').mul(LEAST_PART))) {
        throw new Refusal(PRICE_MOVED, 'The prices have moved');
      }
      for (const { coin, amount, dollars } of swaps) {
        trading.ledger.move(userId, HOUSE, coin, amount);
        trading.ledger.move(HOUSE, userId, TARGET, dollars);
      }
      const made = swaps.map(({ coin, amount, dollars }) => ({
        timestamp,
        source_coin: coin,
        source_amount: amount.toString(),
        target_coin: TARGET,
        target_amount: dollars.toString(),
      }));
      records.set(account, [...made, ...(records.get(account) ?? [])]);
      return made;
    },
    { signed: true },
  );
  routes.get(
    host + SMALL_BALANCE_PATHS.records,
    ({ account, query }) =>
      (records.get(account) ?? []).filter(
        ({ timestamp }) =>
          timestamp >= Number(query.start_time ?? 0) && timestamp <= Number(query.end_time ?? timestamp),
      ),
    { signed: true },
  );
};
