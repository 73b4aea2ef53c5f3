/*
 * Lists what went into the fund and out of it, with a row for each record. The status decides how
 * a row looks: after success the amount has a sign and a tone and the note tells the fee;
 * otherwise the amount stands plain and the note tells the state.
 */
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DepositRecord } from '@/lib/trade/api/coinDeposits';
import { DepositStatus } from '@/lib/trade/wireDeposits';
import { EventRow } from '@/ui/rows/EventRow';
import { fundIds } from '../testIds';

function Move({ move, testID }: { move: DepositRecord; testID: string }) {
  const $st = useStr();
  const dates = useDateFormatter();
  const { coin, amount, fee, depositType, status, createTime } = move;
  const isIn = depositType === 'INVEST';
  const hasMoved = status === DepositStatus.SUCCESS;
  // The fee is taken off in both directions: an amount of 100 with a fee of 0.5 is shown as 99.5.
  const text = amountText(new SafeDecimal(amount).sub(fee), coin, { exact: true });
  // Any status but FAILED gives the text for processing. That includes SUCCESS, but the row then
  // shows the fee instead of this state.
  const state = $st(status === DepositStatus.FAILED ? 'fm_arbitrage_failed' : 'fm_arbitrage_processing');
  const feeText = new SafeDecimal(fee).gt(0)
    ? $st('fm_arbitrage_redeem_fee_tip', { fee: amountText(fee, coin, { exact: true }) })
    : undefined;
  return (
    <EventRow
      testID={testID}
      title={$st(isIn ? 'fm_arbitrage_invest_trade' : 'fm_arbitrage_redeem_trade')}
      text={dates.year_second(createTime)}
      value={hasMoved ? `${isIn ? '+' : '-'}${text}` : text}
      tone={hasMoved ? (isIn ? 'gain' : 'loss') : 'none'}
      note={hasMoved ? feeText : state}
    />
  );
}

/** List of what the user has put into the fund and taken out of it. */
export const FMInAndOut = ({ transactions }: { transactions: readonly DepositRecord[] }) => (
  <>
    {transactions.map((move, index) => (
      <Move key={move.clientDepositId} testID={fundIds.row(index)} move={move} />
    ))}
  </>
);
