/*
 * Lists the interest records of one coin and, while the coin has a balance, a row on top for the
 * interest that comes next. That top row is worked out from the clock and the records, while the
 * others show the records in the order in which they are passed in.
 */
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText, percentText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { type FundCoin, type FundRecords, GetFMIncomeInterestExpect, yearlyRate } from '@/lib/earn/fundFigures';
import { isFundClosed, midnightBefore } from '@/lib/earn/fundHours';
import { EventRow } from '@/ui/rows/EventRow';
import { fundIds } from '../testIds';

interface Props {
  item: FundCoin;
  records: FundRecords;
}

/**
 * As a component of its own, it keeps the hook that runs every second out of the list, and coins
 * without a balance don't run it at all.
 */
function NextInterest({ item, records }: Props) {
  const $st = useStr();
  const dates = useDateFormatter();
  // The next interest changes at midnight in UTC, and when the fund closes or opens.
  useEverySecond(() => `${midnightBefore(now())} ${isFundClosed(now())}`);
  const { state, time, amount } = GetFMIncomeInterestExpect(item, records, now());
  // Has an entry for each state, so a new state needs one here too. While the interest is starting
  // there is no value, only a title and a time.
  const texts = {
    starting: undefined,
    settling: $st('fund_action_settling'),
    expected: amountText(amount, item.coin, { sign: true, exact: true }),
  };
  return (
    <EventRow
      testID={fundIds.next}
      title={$st(state === 'starting' ? 'fm_arbitrage_expect_profit_desc' : 'fm_arbitrage_next_interest')}
      text={dates.year_minute(time)}
      value={texts[state]}
      note={state === 'expected' ? $st('fm_arbitrage_annualized', { rate: percentText(yearlyRate(item)) }) : undefined}
    />
  );
}

/** List of the interest that a coin has earned in the fund, the newest first, below the next interest. */
export function FMOrderIncome({ item, records }: Props) {
  const $st = useStr();
  const dates = useDateFormatter();
  return (
    <>
      {Number(item.total) > 0 && <NextInterest item={item} records={records} />}
      {records.interests.map(({ action, amount, timestamp }, index) => {
        // Any action but GRANT is shown as collected, with a minus and no tone. Action and time
        // together make the key, so a grant and a collection may share a time.
        const isGrant = action === 'GRANT';
        return (
          <EventRow
            key={`${action} ${timestamp}`}
            testID={fundIds.row(index)}
            title={$st(isGrant ? 'fm_arbitrage_grant_interest' : 'fm_arbitrage_collect_interest')}
            text={dates.year_second(timestamp)}
            value={`${isGrant ? '+' : '-'}${amountText(amount, item.coin, { exact: true })}`}
            tone={isGrant ? 'gain' : undefined}
          />
        );
      })}
    </>
  );
}
