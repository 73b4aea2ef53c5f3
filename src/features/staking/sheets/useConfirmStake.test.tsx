/*
 * Presses through the real question that comes before staking, with the calls to the service
 * replaced by spies. A small page asks about an amount of '1' under given terms. The first group
 * lets the terms differ between opening and confirming, and expects a second question before
 * anything is sent. The other groups only read what the question says and leave it through its
 * first action.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { of } from 'rxjs';
import { dateFormatterOf } from '@/core/i18n/DateFormatter';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { DAY, MINUTE } from '@/lib/common/durations';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireStakingProductDetail } from '@/lib/earn/wireStaking';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { useConfirmStake } from './useConfirmStake';

/**
 * A term product without a bonus or a first day. The cases add just what they are about, and an
 * `apr` of '0.05' is shown as 5%.
 */
const terms: WireStakingProductDetail = {
  ...{ product_id: 5, coin: 'SOL', lock_days: 30, apr: '0.05', min_penalty: '0.0001' },
  ...{ min_amount: '0.1', max_amount: '100', user_quota: '100', product_quota: '100' },
};
const startingAt = (start: number): WireStakingProductDetail => ({
  ...terms,
  profit_info: { profit_effective_time: start, profit_estimate_issue_time: start + DAY },
});

function Page({ known }: { known: WireStakingProductDetail }) {
  const confirm = useConfirmStake();
  return <PButton testID="stake" text="Stake" onPress={() => confirm('1', known)} />;
}

beforeAll(() => jest.useFakeTimers());
afterEach(() => {
  settle();
  // The cases spy on the same methods, and each expects exactly one call of its own.
  jest.clearAllMocks();
});

// Each row holds the terms on screen, the terms that the service gives on confirming, and the rate
// expected afterwards. The last row changes only the first day, so it has no rate to look for.
test.each([
  ['another rate', terms, { ...terms, apr: '0.04' }, '4%'],
  ['another bonus', terms, { ...terms, extra_apr: '0.01' }, '5% +1% bonus'],
  ['a first day that has begun meanwhile', startingAt(Date.now() - MINUTE), startingAt(Date.now() + DAY), undefined],
])('%s is shown before anything is staked', async (_, shown, current, rate) => {
  jest.spyOn(StakingApi, 'getUserQuota').mockReturnValue(of([]));
  // Every read gives the same terms, so the second press finds nothing new and goes through.
  jest.spyOn(StakingApi, 'getProductDetail').mockReturnValue(of(current));
  const send = jest.spyOn(StakingApi, 'doStake').mockReturnValue(of({}));
  const readBalances = jest.spyOn(BalanceProvider.instance, 'notifyRefreshBalance');
  openPage(() => <Page known={shown} />);
  fireEvent.press(screen.getByTestId('stake'));
  const question = within(await screen.findByTestId(overlayIds.money));
  expect(question.queryByTestId(overlayIds.warnings)).toBeNull();
  // This press only reads the terms again. They differ, so the question stays open with a warning.
  fireEvent.press(question.getByTestId(overlayIds.action(1)));
  expect(await question.findByTestId(overlayIds.warnings)).toBeTruthy();
  if (rate) expect(question.getByText(rate)).toBeTruthy();
  expect(send).not.toHaveBeenCalled();
  expect(readBalances).not.toHaveBeenCalled();
  // The question now holds the current terms, and the same button stakes.
  fireEvent.press(question.getByTestId(overlayIds.action(1)));
  await waitFor(() => expect(screen.queryByTestId(overlayIds.money)).toBeNull());
  expect(send).toHaveBeenCalledTimes(1);
  // Balances are read again only after the service has accepted the stake, hence not after the
  // first press.
  expect(readBalances).toHaveBeenCalledTimes(1);
});

// `count` is how often the note about the last day appears. A bonus without `promoted_duration`
// has no last day to name, and one that ended yesterday also drops out of the rate, which leaves
// 5%.
test.each([
  ['ends', { from_ts: 0, to_ts: Date.now() + 9 * DAY }, 1, '5% +1% bonus'],
  ['stays', undefined, 0, '5% +1% bonus'],
  ['is over', { from_ts: 0, to_ts: Date.now() - DAY }, 0, '5%'],
])(
  'a bonus that %s: the question names its last day only if it has one to come',
  async (_, promoted_duration, count, rate) => {
    openPage(() => <Page known={{ ...terms, extra_apr: '0.01', promoted_duration }} />);
    fireEvent.press(screen.getByTestId('stake'));
    const question = within(await screen.findByTestId(overlayIds.money));
    expect(question.queryAllByText(/The bonus is paid until/)).toHaveLength(count);
    expect(question.getByText(rate)).toBeTruthy();
    fireEvent.press(question.getByTestId(overlayIds.action(0)));
  },
);

// Hour 24 rolls over to 0:00 of the next day, and `setUTCHours` returns that as a timestamp.
test.each([
  ['a flexible stake names the next midnight in UTC', 0, new Date().setUTCHours(24, 0, 0, 0)],
  ['a term without a first day names none', 30, undefined],
])('%s', async (_, lock_days, start) => {
  // A first day of 0 stands for none. The flexible stake doesn't use it at all and works out its
  // start from the clock.
  openPage(() => <Page known={{ ...startingAt(0), lock_days }} />);
  fireEvent.press(screen.getByTestId('stake'));
  const question = within(await screen.findByTestId(overlayIds.money));
  const fact = question.queryByTestId(overlayIds.fact('start'));
  if (start === undefined) expect(fact).toBeNull();
  else expect(fact).toHaveTextContent(dateFormatterOf('en').year_minute(start), { exact: false });
  fireEvent.press(question.getByTestId(overlayIds.action(0)));
});
