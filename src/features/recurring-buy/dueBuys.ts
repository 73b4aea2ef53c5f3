import { SECOND } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** Buys that a bot repeats at a fixed interval. */
export interface DueBuys {
  /** What each buy costs, in the quote coin. */
  cost: DecimalInput;
  /** Time between two buys, in seconds. */
  interval: number;
  /** Time of the next buy, in milliseconds. */
  nextAt: number;
  /** Time when the bot was made. Of two bots whose buys are due at once, the older one buys first. */
  since: number;
}

const inTheirOrder = (a: DueBuys, b: DueBuys): number => a.nextAt - b.nextAt || a.since - b.since;

const buysUntil = ({ interval, nextAt }: DueBuys, end: number): number =>
  nextAt > end ? 0 : Math.floor((end - nextAt) / (interval * SECOND)) + 1;

/**
 * What other bots leave of a balance for this bot's next buy, and the bots that can still buy then. A buy that costs
 * more than the rest is skipped and costs nothing.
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

/** Number of buys that a balance pays while other bots spend from it, too. Nothing while an amount isn't known. */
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
