import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';

const FUNDINGS_A_DAY = 3;

export interface Income {
  readonly type: FSAIncomeType;
  readonly at: number;
  readonly coin: string;
  /** Amount of the entry; negative for what the bot has paid. */
  readonly amount: SafeDecimal;
  readonly rate?: number;
  /** Investment of the bot at that time. */
  readonly investment: SafeDecimal;
  /** Id that entries of the same operation share. */
  readonly operation?: string;
}

/** Everything that a bot was paid and has paid. */
export class Incomes {
  /** Entries, the oldest first. */
  readonly list: Income[] = [];

  add(income: Income): void {
    if (!income.amount.isZero() || income.type === FSAIncomeType.fundingFee) this.list.push(income);
  }

  get fundings(): Income[] {
    return this.list.filter(({ type }) => type === FSAIncomeType.fundingFee);
  }

  /** Average funding fee of the last days, as a fraction of the investment at the time of each fee. */
  averageFunding(days = Number.POSITIVE_INFINITY): SafeDecimal {
    const latest = this.fundings.slice(-days * FUNDINGS_A_DAY);
    const sum = SafeDecimal.sum(latest.map(({ amount, investment }) => amount.div(investment)));
    return latest.length === 0 ? sum : sum.div(latest.length);
  }
}
