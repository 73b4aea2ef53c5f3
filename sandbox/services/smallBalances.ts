/*
 * Converts a user's small balances into one target coin and lists past conversions. A conversion
 * is priced first, compared with the sum that the request expects, and booked only if it still
 * comes close enough. Both routes turn deals into wire records in the same way.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { LEAST_PART, SMALL_BALANCE_PATHS, type WireSwapRecord } from '@/lib/trade/wireOneStep';
import { UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import type { Deal } from '../trading/deals';
import { TARGET } from '../trading/SmallBalances';

const PRICE_MOVED = 40_020_303;
const LONGEST_PERIOD = 60 * DAY;

/** Conversions of several small balances at once, and their history. */
export const smallBalances: Service = (routes, exchange) => {
  const host = servicePath('zorvikSpotApiHost');
  const changes = () => tradingOf(exchange).smallBalances;

  routes.post(
    host + SMALL_BALANCE_PATHS.convert,
    ({ account, body }) => {
      refuseUnverified(account);
      // Repeated coins collapse, so A, A, B becomes A, B and no balance is offered twice. Anything
      // but an array counts as empty and is refused below.
      const coins = Array.isArray(body.coins) ? [...new Set(body.coins.map(String))] : [];
      if (coins.length === 0 || coins.includes(TARGET)) throw new UnfitField('coins', `coins other than ${TARGET}`);
      const offer = changes().offer(account.userId, coins);
      const sum = SafeDecimal.sum(offer.map(({ received }) => received.amount));
      // The sum may fall short of `expected` by the share that LEAST_PART allows. A sum of zero is
      // refused even if `expected` is zero.
      if (!sum.gt(0) || sum.lt(decimal(body, 'expected').mul(LEAST_PART))) {
        throw new Refusal(PRICE_MOVED, 'The prices have moved');
      }
      // Books the very offer that was checked, not one priced anew.
      changes().change(account.userId, offer);
      return offer.map(recordOf);
    },
    { signed: true },
  );
  routes.get(
    host + SMALL_BALANCE_PATHS.records,
    ({ account, query }) => {
      const [start, end] = [Number(query.start_time), Number(query.end_time)];
      // Written as a negated `<=` so that a missing or unreadable time is refused too: it becomes
      // NaN, for which the comparison is false.
      if (!(end - start <= LONGEST_PERIOD)) throw new UnfitField('start_time', 'at most 60 days before "end_time"');
      return changes()
        .of(account.userId)
        .filter(({ at }) => at >= start && at <= end)
        .map(recordOf);
    },
    { signed: true },
  );
};

const recordOf = ({ at, given, received }: Deal): WireSwapRecord => ({
  timestamp: at,
  source_coin: given.coin,
  source_amount: given.amount.toString(),
  target_coin: received.coin,
  target_amount: received.amount.toString(),
});
