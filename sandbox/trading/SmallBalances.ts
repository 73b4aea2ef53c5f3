/*
 * Prices a user's free balances in USDT and books their sale to `HOUSE`. `offer` moves nothing: it
 * works out a deal for each coin from the free balance, the price and the fee. `change` carries
 * out the deals it is given with the amounts in them, without pricing them again, and keeps them
 * for `of`.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SMALL_BALANCE_FEE } from '@/lib/trade/wireOneStep';
import type { Clock } from '../clock';
import type { Deal } from './deals';
import type { Ledger } from './ledger';
import { HOUSE } from './matching';

export const TARGET = 'USDT';
const DECIMALS = 8;

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly dollarPrice: (coin: string) => SafeDecimal;
}

/** Converts balances of any size into USDT together, each to its last digit. */
export class SmallBalances {
  /** Conversions by user id, newest first. */
  private readonly deals = new Map<string, readonly Deal[]>();

  constructor(private readonly books: Books) {}

  of(userId: string): readonly Deal[] {
    return this.deals.get(userId) ?? [];
  }

  /** The user's balance of each coin, with the USDT that it would bring now. */
  offer(userId: string, coins: readonly string[]): Deal[] {
    const { clock, ledger, dollarPrice } = this.books;
    return coins.map((coin) => {
      const amount = ledger.free(userId, coin);
      const worth = amount.mul(dollarPrice(coin));
      // Rounded down, so that the user never gets more than the worth less the fee; the fee takes
      // up the rest. At a fee of 0.02, a worth of 1.00000001 brings 0.98 and costs 0.02000001.
      const received = worth.mul(new SafeDecimal(1).sub(SMALL_BALANCE_FEE)).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
      return {
        at: clock.now(),
        type: 'small balance',
        given: { coin, amount },
        received: { coin: TARGET, amount: received },
        fee: { coin: TARGET, amount: worth.sub(received).toDP(DECIMALS) },
      };
    });
  }

  change(userId: string, deals: readonly Deal[]): void {
    const { ledger } = this.books;
    for (const { given, received } of deals) {
      ledger.move(userId, HOUSE, given.coin, given.amount);
      ledger.move(HOUSE, userId, received.coin, received.amount);
    }
    this.deals.set(userId, [...deals, ...this.of(userId)]);
  }
}
