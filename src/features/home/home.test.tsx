/*
 * Tests the logic behind the home page: whether a user ever had money, how a pull to refresh ends,
 * and the font size of the total. The first group renders a small component against a mocked
 * balance stream and the real storage manager, the second runs `usePull` on fake timers, and the
 * third calls `totalSize` directly.
 */
import { act, renderHook, screen } from '@testing-library/react-native';
import { BehaviorSubject, EMPTY, NEVER, Subject, throwError } from 'rxjs';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { FullBalance } from '@/lib/balances/balanceRecords';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { useHomeUserHadDeposit } from './hooks/useHomeUserHadDeposit';
import { usePull } from './hooks/usePull';
import { totalSize } from './parts/HomeBalanceCard';

/**
 * Prints the hook's answer as text, so that undefined can be told from false.
 */
const Answer = () => <Text testID="answer">{String(useHomeUserHadDeposit())}</Text>;

describe('whether a user ever had money', () => {
  const balanceOf = (totalInUSD: string) => ({ exchangeBalances: [], total: { totalInUSD } }) as unknown as FullBalance;
  const asked = jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable');
  const answer = () => screen.getByTestId('answer').props.children;

  // Opens the page afresh for one user. Without `total` the balance stays unanswered. The reset
  // also clears the recorded calls, so a later check on `asked` covers this opening alone.
  async function open(userId: string, total?: string): Promise<void> {
    asked.mockReset();
    asked.mockReturnValue(total === undefined ? NEVER : new BehaviorSubject(balanceOf(total)));
    const apiKey = userId ? { key_id: `key-${userId}`, alias: '' } : undefined;
    openPage(Answer, {}, { accountInfo: { isInitialized: true, userId, apiKey } });
    // Lets pending promises, such as the read from storage, settle before the answer is checked.
    await act(async () => {});
  }

  test('nobody had any, and nobody is asked about', async () => {
    await open('');
    expect(answer()).toBe('false');
    expect(asked).not.toHaveBeenCalled();
  });

  // The order of the steps matters, since each opening finds what the one before has stored. Once
  // 'ann_1' is written, ann's answer is true without a balance request, while bob doesn't match
  // that entry and is unknown again.
  test('it is unknown until the balance comes, and remembered for that user alone', async () => {
    await open('ann');
    expect(answer()).toBe('undefined');
    await open('ann', '0');
    expect(answer()).toBe('false');
    await open('ann', '0.5');
    expect(answer()).toBe('true');
    expect(await LocalStorageManager.readItem('KEY_USER_HAVE_DEPOSIT_HISTORY_NEW')).toBe('ann_1');
    await open('ann');
    expect(answer()).toBe('true');
    expect(asked).not.toHaveBeenCalled();
    await open('bob');
    expect(answer()).toBe('undefined');
  });

  // A key without a `key_id` settles the answer as false, whereas a missing key leaves it open.
  test.each([
    [{ alias: '' }, 'false'],
    [undefined, 'undefined'],
  ])('with %j for a trading key, the answer is %s', async (apiKey, had) => {
    openPage(Answer, {}, { accountInfo: { isInitialized: true, userId: 'cat', apiKey } });
    await act(async () => {});
    expect(answer()).toBe(had);
  });
});

describe('a pull', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // The second `refresh` comes while `slow` is still open, so it must not load again. The empty
  // and the failing load don't end the pull by themselves.
  test('ends when everything has loaded or failed, and is one however often it is made', () => {
    const slow = new Subject<void>();
    const load = jest.fn(() => slow);
    const { result } = renderHook(() => usePull([load, () => EMPTY, () => throwError(() => new Error('down'))]));
    const [, refresh] = result.current;
    act(refresh);
    act(refresh);
    expect(load).toHaveBeenCalledTimes(1);
    expect(result.current[0]).toBe(true);
    act(() => slow.complete());
    expect(result.current[0]).toBe(false);
  });

  // The limit is 10,000 ms: at 9,999 the pull still runs, and one more millisecond ends it.
  test('does not wait for an answer that never comes', () => {
    const { result } = renderHook(() => usePull([() => NEVER]));
    act(result.current[1]);
    act(() => jest.advanceTimersByTime(9999));
    expect(result.current[0]).toBe(true);
    act(() => jest.advanceTimersByTime(1));
    expect(result.current[0]).toBe(false);
  });
});

// The last row shows the limit set by a narrow window. Sizes are compared to within 0.05.
test.each([
  ['0', 390, 32],
  ['9999999.99', 390, 32],
  ['100000000', 390, 12.35],
  ['100000000000', 390, 13.75],
  ['124272.63', 320, 24.36],
])('a total of %s in a window of %s stands at %s', (total, width, size) => {
  expect(totalSize(total, width)).toBeCloseTo(size, 1);
});
