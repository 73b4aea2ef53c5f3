/*
 * Checks which end `restoreOrder` reports for each course that a restart can take, and whether the
 * exchange is asked to start the bot at all. `outcomeOf` runs it with a given check result and
 * plays the owner's answer to the money question.
 */
import { of, throwError } from 'rxjs';
import type { RestoreCheck } from '@/lib/bot-trading/retryParams';
import { ErrorGenerate, NO_ANSWER, NOT_SENT } from '@/lib/common/failure';
import { toastBottom } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { restoreOrder } from './restoreOrder';

jest.mock('@/ui/overlays/toast', () => ({ toastBottom: jest.fn() }));
jest.mock('@/ui/sheets/confirmMoney', () => ({ confirmMoney: jest.fn() }));

const recoverGridOrder = jest.fn((_id: string) => of(true));

function outcomeOf(check: RestoreCheck, agrees = false) {
  // An owner who agrees calls `send`, which starts the bot. Otherwise `send` is never reached, so
  // the end stays undefined.
  const ask = async ({ send }: MoneyQuestion) => agrees && send();
  jest.mocked(confirmMoney as typeof ask).mockImplementation(ask);
  const desk = { api: { recoverGridOrder }, $st: (key: string) => key };
  return restoreOrder({ id: '7' }, () => of(check), desk as never);
}

// Clears the recorded calls but not the implementations: `recoverGridOrder` goes on answering
// true, while `not.toHaveBeenCalled` sees the calls of its own test only.
beforeEach(() => jest.clearAllMocks());

it.each([
  ['at once', { result: true }, false],
  ['after its owner has agreed', { result: true, msg: 'sells 1 BTC' }, true],
])('a stopped bot runs again %s', async (_, check, agrees) => {
  expect(await outcomeOf(check, agrees)).toBe('runs');
  expect(recoverGridOrder).toHaveBeenCalledWith('7');
});

it('ends without a word when its owner cancels', async () => {
  expect(await outcomeOf({ result: true, msg: 'sells 1 BTC' })).toBeUndefined();
  expect(recoverGridOrder).not.toHaveBeenCalled();
});

it('says once why it may not run', async () => {
  expect(await outcomeOf({ result: false, msg: 'too little USDT' })).toBe('told');
  expect(toastBottom).toHaveBeenCalledWith('too little USDT');
  expect(recoverGridOrder).not.toHaveBeenCalled();
});

// Only a request that surely never left counts as refused. After a lost answer the bot may be
// running, so that end has to stay apart.
it.each([
  ['was refused', of(false), 'refused'],
  ['has never left the phone', throwError(() => ErrorGenerate.generateError(NOT_SENT, 'offline')), 'refused'],
  ['got no answer', throwError(() => ErrorGenerate.generateError(NO_ANSWER, 'lost')), 'unknown'],
])('a start that %s is %s', async (_, answer, end) => {
  recoverGridOrder.mockReturnValueOnce(answer);
  expect(await outcomeOf({ result: true })).toBe(end);
});
