import { of, throwError, toArray } from 'rxjs';
import type { RestoreCheck } from '@/lib/bot-trading/retryParams';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { toastBottom } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { restoreOrder } from './restoreOrder';

jest.mock('@/ui/overlays/toast', () => ({ toastBottom: jest.fn() }));
jest.mock('@/ui/sheets/commonAlertShow', () => ({ commonAlertShowObserve: jest.fn() }));

const recoverGridOrder = jest.fn((_id: string) => of(true));

function outcomeOf(check: RestoreCheck, answer = ''): unknown[] {
  jest.mocked(commonAlertShowObserve).mockReturnValue(of(answer) as never);
  const desk = { api: { recoverGridOrder }, $st: (key: string) => key };
  let outcomes: unknown[] = [];
  restoreOrder({ id: '7' } as never, () => of(check), desk as never)
    .pipe(toArray())
    .subscribe((all) => {
      outcomes = all;
    });
  return outcomes;
}

beforeEach(() => jest.clearAllMocks());

it.each([
  ['at once', { result: true }, ''],
  ['after its owner has agreed', { result: true, msg: 'sells 1 BTC' }, '1'],
])('a stopped bot runs again %s', (_, check, answer) => {
  expect(outcomeOf(check, answer)).toEqual(['runs']);
  expect(recoverGridOrder).toHaveBeenCalledWith('7');
});

it('ends without a word when its owner cancels', () => {
  expect(outcomeOf({ result: true, msg: 'sells 1 BTC' }, '0')).toEqual([]);
  expect(recoverGridOrder).not.toHaveBeenCalled();
});

it('says once why it may not run', () => {
  expect(outcomeOf({ result: false, msg: 'too little USDT' })).toEqual(['told']);
  expect(toastBottom).toHaveBeenCalledWith('too little USDT');
  expect(recoverGridOrder).not.toHaveBeenCalled();
});

it.each([
  ['was refused', of(false), 'refused'],
  ['got no answer', throwError(() => ErrorGenerate.generateError(NO_ANSWER, 'lost')), 'unknown'],
])('a start that %s is %s', (_, answer, end) => {
  recoverGridOrder.mockReturnValueOnce(answer);
  expect(outcomeOf({ result: true })).toEqual([end]);
});
