import { SECOND } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** Buys that come again and again. */
export interface DueBuys {
  /** What each buy costs, in the quote coin. */
  cost: DecimalInput;
  /** Seconds between two of them. */
  interval: number;
  /** When the next one comes, in milliseconds. */
  nextAt: number;
  /** When their bot was made: of two that are due at once, the older one buys first. */
  since: number;
}

const inTheirOrder = (a: DueBuys, b: DueBuys): number => a.nextAt - b.nextAt || a.since - b.since;

const buysUntil = ({ interval, nextAt }: DueBuys, end: number): number =>
  nextAt > end ? 0 : Math.floor((end - nextAt) / (interval * SECOND)) + 1;

/**
 * What other bots leave of a balance for a bot's next buy, and those that can still buy then. A buy that the rest doesn't
 * cover is skipped and costs nothing.
 */
function leftFor(buys: DueBuys, balance: string, others: readonly DueBuys[]): [SafeDecimal, DueBuys[]] {
  let left = new SafeDecimal(balance);
  let able = others.map((each) => ({ ...each }));
  while (true) {
    able = able.filter(({ cost }) => left.gte(cost)).sort(inTheirOrder);
    const [next] = able;
    if (!next || inTheirOrder(next, buys) > 0) return [left, able];
    left = left.sub(next.cost);
    next.nextAt += next.interval * SECOND;
  }
}

/** For how many buys a balance lasts that pays for other bots, too; nothing while one of the sums isn't known. */
export function buysPaidBy(
  balance: string | undefined,
  buys: DueBuys,
  others: readonly DueBuys[] | undefined,
): number | undefined {
  const cost = new SafeDecimal(buys.cost);
  if (balance === undefined || !others || !cost.gt(0)) return undefined;
  const [left, able] = leftFor(buys, balance, others);
  if (left.lt(cost)) return 0;
  const isPaid = (times: number) => {
    const end = buys.nextAt + (times - 1) * buys.interval * SECOND;
    const sums = able.map((each) => SafeDecimal.mul(each.cost, buysUntil(each, end)));
    return sums.reduce((sum, each) => sum.add(each), cost.mul(times)).lte(left);
  };
  let paid = 1;
  let tooMany = left.div(cost).floor().toNumber() + 1;
  while (tooMany - paid > 1) {
    const times = Math.floor((paid + tooMany) / 2);
    if (isPaid(times)) paid = times;
    else tooMany = times;
  }
  return paid;
}
