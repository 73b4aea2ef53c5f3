import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { dealsOf, type Sum } from './deals';
import { isLeveraged } from './leveraged/tokens';
import type { Trading } from './trading';

interface Lot {
  readonly cost: SafeDecimal;
  left: SafeDecimal;
}

const NOTHING = new SafeDecimal(0);
/** Dollar coins: changing them brings neither a gain nor a loss. */
const DOLLARS: readonly string[] = ['USD', 'USDT', 'USDC', 'BUSD'];

const isDollar = (coin: string): boolean => DOLLARS.includes(coin);

interface Report {
  readonly userId: string;
  readonly year: number;
  /** Milliseconds by which the user's clocks are ahead of UTC. */
  readonly zone: number;
}

/**
 * Amount that the sales of a year have brought over what was paid for the coins, with all fees; nothing without a sale.
 */
export function taxGain(
  trading: Trading,
  { userId, year, zone }: Report,
  method: 'HIFO' | 'FIFO',
): SafeDecimal | undefined {
  const lots = new Map<string, Lot[]>();
  let gain: SafeDecimal | undefined;
  for (const { at, ...deal } of dealsOf(trading, userId)) {
    const second = Math.floor(at / 1000);
    const [given, received] = [merged(trading, deal.given, second), merged(trading, deal.received, second)];
    const dollars = ({ coin, amount }: Sum) => trading.dollarPrice(coin, second).mul(amount);
    const worth = dollars(isDollar(given.coin) ? given : received);
    // A coin that pays for another one is sold.
    if (!isDollar(given.coin)) {
      const held = lots.get(given.coin) ?? [];
      if (method === 'HIFO') held.sort((one, other) => other.cost.comparedTo(one.cost));
      const cost = takeLots(held, given.amount);
      const brought = worth.mul(cost.amount).div(given.amount);
      if (new Date(at + zone).getUTCFullYear() === year) gain = (gain ?? NOTHING).add(brought).sub(cost.dollars);
    }
    if (!isDollar(received.coin) && received.amount.gt(0)) {
      const lot = { cost: worth.div(received.amount), left: received.amount };
      lots.set(received.coin, [...(lots.get(received.coin) ?? []), lot]);
    }
  }
  return gain;
}

/** Converts leveraged tokens of an earlier second into those of today, as old prices count in those, too. */
function merged(trading: Trading, sum: Sum, second: number): Sum {
  const market = trading.market(`${sum.coin}/USDT`);
  if (!market || !isLeveraged(market)) return sum;
  return { ...sum, amount: sum.amount.div(market.course.mergedSince(second)) };
}

/**
 * Takes sold coins from what was bought earlier, with the cost. Coins that were never bought here, such as deposits,
 * have no known cost: they are left out.
 */
function takeLots(lots: Lot[], wanted: SafeDecimal): { amount: SafeDecimal; dollars: SafeDecimal } {
  let [amount, dollars] = [NOTHING, NOTHING];
  for (const lot of lots) {
    const part = SafeDecimal.min(lot.left, wanted.sub(amount));
    lot.left = lot.left.sub(part);
    amount = amount.add(part);
    dollars = dollars.add(part.mul(lot.cost));
  }
  return { amount, dollars };
}
