/*
 * Gathers a user's deals, coin moves and dollar payments into one common line shape, then cuts
 * them to the time range, sorts them and writes them as CSV text. Coin moves and dollar
 * withdrawals are taken only once they have gone through. The range is applied in one place, after
 * all sources are merged.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DepositRecordStatus, WithdrawRecordStatus } from '@/lib/trade/wireFunds';
import type { CoinMove } from './coinWallet';
import { dealsOf, type Sum } from './deals';
import type { Trading } from './trading';

interface Line {
  readonly at: number;
  readonly type: string;
  readonly given?: Sum;
  readonly received?: Sum;
  readonly fee: Sum;
}

const HEAD = ['Time (UTC)', 'Type', 'Out', 'Coin out', 'In', 'Coin in', 'Fee (included)', 'Fee coin'];

/** Whether a deposit or withdrawal has changed a balance: one that is under way, refused or canceled hasn't. */
const hasMoved = ({ status }: CoinMove): boolean =>
  status === DepositRecordStatus.CONFIRMED || status === WithdrawRecordStatus.FINISHED;

/**
 * A missing sum still fills two cells, so that later columns stay under their headings: a deposit
 * has both "Out" cells empty.
 */
const cellsOf = (sum: Sum | undefined): readonly string[] => (sum ? [String(sum.amount), sum.coin] : ['', '']);

const dollars = (amount: SafeDecimal | string): Sum => ({ coin: 'USD', amount: new SafeDecimal(amount) });

/** Everything that a user has traded, changed, deposited and withdrawn between two times (ms), as CSV, oldest first. */
export function transactionFile(trading: Trading, userId: string, from: number, until: number): string {
  const own = (each: { readonly userId: string }) => each.userId === userId;
  const { arrivals, withdrawals } = trading.dollars;
  // A dollar arrival of 100 with a fee of 2 is listed as 98 received and 2 fee; withdrawals and
  // coin moves show their amount undiminished.
  const lines: Line[] = [
    ...dealsOf(trading, userId),
    ...trading.wallet
      .movesOf(userId)
      .filter(hasMoved)
      .map(({ type, chain: { coin }, amount, fee, at }): Line => {
        const [sum, cost] = [amount, fee].map((each) => ({ coin, amount: each })) as [Sum, Sum];
        return type === 'deposit'
          ? { at, type, received: sum, fee: cost }
          : { at, type: 'withdrawal', given: sum, fee: cost };
      }),
    ...arrivals
      .filter(own)
      .map(({ at, amount, fee }) => ({ at, type: 'deposit', received: dollars(amount.sub(fee)), fee: dollars(fee) })),
    ...withdrawals
      .filter((each) => own(each) && each.status === 'success')
      .map(({ update_time: at, amount, fee }) => ({
        at,
        type: 'withdrawal',
        given: dollars(amount),
        fee: dollars(fee),
      })),
  ];
  // Both ends of the range count. The sort is stable, so lines of the same millisecond keep the
  // order in which the sources are listed above.
  const fitting = lines.filter(({ at }) => at >= from && at <= until).sort((one, other) => one.at - other.at);
  const rows = fitting.map(({ at, type, given, received, fee }) => [
    new Date(at).toISOString(),
    type,
    ...cellsOf(given),
    ...cellsOf(received),
    ...cellsOf(fee.amount.gt(0) ? fee : undefined),
  ]);
  // With nothing in the range, the heading row alone is returned.
  return [HEAD, ...rows].map((row) => `${row.join(',')}\n`).join('');
}
