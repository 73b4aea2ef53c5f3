import { SECOND } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** Buys that come again and again. */
export interface DueBuys {
  /** Of each. */
  cost: DecimalInput;
  /** Seconds between two of them. */
  interval: number;
  /** When the next one comes, in milliseconds. */
  nextAt: number;
}

const buysUntil = ({ interval, nextAt }: DueBuys, end: number): number =>
  nextAt > end ? 0 : Math.floor((end - nextAt) / (interval * SECOND)) + 1;

/** For how many buys a balance lasts that pays for other bots, too; nothing while one of the sums isn't known. */
export function buysPaidBy(
  balance: string | undefined,
  buys: DueBuys,
  others: readonly DueBuys[] | undefined,
): number | undefined {
  const cost = new SafeDecimal(buys.cost);
  if (balance === undefined || !others || !cost.gt(0)) return undefined;
  const isPaid = (times: number) => {
    const end = buys.nextAt + (times - 1) * buys.interval * SECOND;
    const sums = others.map((each) => SafeDecimal.mul(each.cost, buysUntil(each, end)));
    return sums.reduce((sum, each) => sum.add(each), cost.mul(times)).lte(balance);
  };
  let paid = 0;
  let tooMany = new SafeDecimal(balance).div(cost).floor().toNumber() + 1;
  while (tooMany - paid > 1) {
    const times = Math.floor((paid + tooMany) / 2);
    if (isPaid(times)) paid = times;
    else tooMany = times;
  }
  return paid;
}
