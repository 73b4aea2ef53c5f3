import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireLoanRecords } from '@/lib/trade/wireAdvice';
import type { BorrowingGrid } from './BorrowingGrid';

/** Daily interest rates as fractions, by the coin that is borrowed. */
export const DAILY_RATES = { base: '0.0002', quote: '0.0003' } as const;
/** Value that a bot's coins must keep, as a multiple of its debt. */
export const LIQUIDATION_BAR = '1.05';
const DECIMALS = 8;

export interface Charge {
  readonly at: number;
  readonly amount: SafeDecimal;
}

/** Coins of the exchange that a bot has borrowed. */
export class Loan {
  /** Interest charges, the oldest first. */
  readonly interest: Charge[] = [];
  repaidAt = 0;

  constructor(
    readonly coin: string,
    readonly principal: SafeDecimal,
    readonly leverage: SafeDecimal,
    private readonly dailyRate: string,
    readonly borrowedAt: number,
  ) {}

  /** Charges the interest of one hour. */
  charge(at: number): void {
    const amount = this.principal.mul(this.dailyRate).div(24).toDP(DECIMALS, SafeDecimal.ROUND_UP);
    this.interest.push({ at, amount });
  }

  interestSum(): SafeDecimal {
    return SafeDecimal.sum(this.interest.map(({ amount }) => amount));
  }

  owed(): SafeDecimal {
    return this.principal.add(this.interestSum());
  }
}

/**
 * Price at which the bot's coins come down to the value that they must keep, after all orders on the way have filled.
 */
export function liquidationPrice({ loan, market, work, baseAmount, quoteAmount, margin, earnsBase }: BorrowingGrid) {
  const line = loan.owed().mul(LIQUIDATION_BAR);
  const isBaseOwed = loan.coin === market.base.code;
  let base = earnsBase ? baseAmount.add(margin) : baseAmount;
  let quote = earnsBase ? quoteAmount : quoteAmount.add(margin);
  const end = () => {
    const [above, below] = isBaseOwed ? [quote, line.sub(base)] : [line.sub(quote), base];
    return above.gt(0) && below.gt(0) ? above.div(below) : undefined;
  };
  const ahead = work
    .waiting()
    .filter(({ side }) => side === (isBaseOwed ? 'sell' : 'buy'))
    .sort((one, other) => ((one.price ?? 0) - (other.price ?? 0)) * (isBaseOwed ? 1 : -1));
  for (const { amount, price = 0 } of ahead) {
    const at = market.tick.mul(price);
    if (isBaseOwed ? end()?.lte(at) : end()?.gte(at)) break;
    const coins = market.lot.mul(amount).mul(isBaseOwed ? -1 : 1);
    [base, quote] = [base.add(coins), quote.sub(coins.mul(at))];
  }
  return end();
}

/** Records of a loan, with the latest interest first. */
export function loanRecords(loan: Loan, page: number, size: number): WireLoanRecords {
  const { coin, principal, interest, borrowedAt, repaidAt } = loan;
  const move = (timestamp: number) => ({ timestamp, principal: principal.toString(), coin });
  return {
    total_interest: loan.interestSum().toString(),
    coin,
    loan_amount: principal.toString(),
    borrow: move(borrowedAt),
    ...(repaidAt > 0 && { repay: move(repaidAt) }),
    records: interest
      .toReversed()
      .slice((page - 1) * size, page * size)
      .map(({ at, amount }) => ({ debt_type: 'interest', timestamp: at, interest: amount.toString(), coin })),
  };
}
