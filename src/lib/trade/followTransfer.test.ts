/*
 * Runs `transferAndFollow` against a fake service on a simulated clock and checks when it ends,
 * with which outcome, and that money is sent only once. `follow` subscribes at once and gives back
 * the two mocks with `after`, which moves the clock on and shows the outcomes only once the stream
 * has completed. The waits add up over several calls of `after` in one test.
 */
import { of, throwError } from 'rxjs';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import { type TransferOutcome, transferAndFollow, transferOutcomeText } from './followTransfer';
import type { WireBotTransfer, WireTransferAnswer, WireTransferRecord } from './wireBotAnswers';

const BOT = { orderType: 'grid_v4', orderId: '1' } as const;
const PROFIT: WireBotTransfer = { type: 'profit', direction: 'out', amount: '2', coin: 'USDT' };
const LOST = ErrorGenerate.generateError(TIME_OUT, 'timeout');
const REFUSED = ErrorGenerate.generateError(-30003, 'closed');

/**
 * The default id matches the answer `{ transfer_id: '7' }`; a record with another id must not end
 * the following.
 */
const record = (status: string, transfer_id = '7', error?: string): WireTransferRecord[] => [
  { ...PROFIT, transfer_id, status, create_time: 1, error },
];

beforeEach(() => {
  // The waits between questions are timers, so the fake clock has to be in place before `follow`
  // subscribes.
  jest.useFakeTimers();
  installTestDependency();
});
afterEach(() => jest.useRealTimers());

/**
 * Follows a transfer at a test service. Each question gets the next of the answers, and the last answer is repeated.
 */
function follow(answer: WireTransferAnswer | object | undefined, reads: (WireTransferRecord[] | object)[] = []) {
  // A value with a `path` field is thrown as a failure; anything else, also undefined, is emitted
  // as an answer.
  const speak = <T>(said: T | object | undefined) =>
    said && 'path' in (said as object) ? throwError(() => said) : of(said as T);
  const transferProfit = jest.fn(() => speak<WireTransferAnswer>(answer));
  // The last answer is read without being removed, so it serves all later questions. Without any
  // answers the service has no records.
  const queryTransferRecord = jest.fn(() =>
    speak<WireTransferRecord[]>((reads.length > 1 ? reads.shift() : reads[0]) ?? []),
  );
  const outcomes: TransferOutcome[] = [];
  let isOver = false;
  transferAndFollow({ transferProfit, queryTransferRecord }, BOT, PROFIT).subscribe({
    next: (outcome) => outcomes.push(outcome),
    complete: () => {
      isOver = true;
    },
  });
  const after = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    return isOver ? outcomes : 'waits';
  };
  return { after, transferProfit, queryTransferRecord };
}

it('is asked about until it has ended, over lost answers', async () => {
  // Another transfer's success and a lost answer both count as pending, so only the fourth
  // question ends it, after three waits that make 6 seconds.
  const { after, transferProfit } = follow({ transfer_id: '7' }, [
    record('success', '6'),
    LOST,
    record('pending'),
    record('success'),
  ]);
  expect(await after(5999)).toBe('waits');
  expect(await after(1)).toEqual([{ state: 'done', record: record('success')[0] }]);
  expect(transferProfit).toHaveBeenCalledTimes(1);
});

it('is still pending, not failed, when time is up', async () => {
  const { after, queryTransferRecord } = follow({ transfer_id: '7' }, [record('pending')]);
  expect(await after(104_999)).toBe('waits');
  expect(await after(1)).toEqual([{ state: 'pending' }]);
  // 16 questions have 15 waits between them: the last answer ends the stream without a further
  // wait.
  expect(queryTransferRecord).toHaveBeenCalledTimes(16);
});

it.each([
  ['refused with a word', { status: 'error', error: 'too_much_amount' }, 'Error_too_much_amount_profit_withDrawn'],
  ['refused with a code', REFUSED, 'transfer_profit_error_30003'],
  ['refused later', { transfer_id: '7' }, 'transfer_refused'],
  ['refused later with a word', { transfer_id: '8' }, 'not_enough_balance'],
  ['accepted without data', undefined, 'transfer_still_pending'],
  ['lost', LOST, 'unknown'],
])('%s is sent once, and its text says what is known', async (_name, answer, text) => {
  const { after, transferProfit } = follow(answer, [
    [...record('error'), ...record('error', '8', 'not_enough_balance')],
  ]);
  const [outcome] = (await after(0)) as TransferOutcome[];
  const isTold = outcome?.state === 'refused' || outcome?.state === 'pending';
  // The lookup returns the key itself, so the table names text keys. An unknown outcome has no
  // text here, and its state is compared instead.
  expect(isTold ? transferOutcomeText(outcome, PROFIT, (key) => key) : outcome?.state).toBe(text);
  // This goes well past the 105 seconds of questions, so a late second transfer would be counted
  // too.
  await after(200_000);
  expect(transferProfit).toHaveBeenCalledTimes(1);
});
