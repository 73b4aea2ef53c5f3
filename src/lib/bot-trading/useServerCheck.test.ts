/*
 * Drives `useServerCheck` with a small form under fake timers. Each question is kept with its own
 * Subject, so a test decides when, and in which order, the exchange answers or fails. `type`
 * renders new input, `wait` moves the clock, and the answering helpers settle the latest question
 * unless told otherwise. `texts` shows what was asked, and at which price.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of, Subject } from 'rxjs';
import { type ServerCheck, useServerCheck } from './useServerCheck';

interface Check {
  check_result: boolean;
  max: string;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** A form whose amount and price change. `asked` lists its questions as "AMOUNT at PRICE". */
function startForm(options: Pick<ServerCheck<{ amount: string }, Check>, 'clearsOnRefresh'> = {}) {
  const asked: { text: string; answer: Subject<Check> }[] = [];
  const { result, rerender } = renderHook(
    ({ amount, price }: { amount: string; price: string }) =>
      useServerCheck<{ amount: string }, Check>({
        params: { amount },
        price,
        ask: (params, at) => {
          const answer = new Subject<Check>();
          asked.push({ text: `${params.amount} at ${at}`, answer });
          return answer;
        },
        // With this, a failed question is followed by a second one for amount 0, so a complete
        // failure takes two calls of `refuse`.
        withoutAmount: () => ({ amount: '0' }),
        ...options,
      }),
    { initialProps: { amount: '1', price: '100' } },
  );
  return {
    result,
    type: (amount: string, price = '100') => rerender({ amount, price }),
    wait: (time: number) => act(() => jest.advanceTimersByTime(time)),
    answer: (max: string, index = asked.length - 1) =>
      act(() => asked[index]?.answer.next({ check_result: true, max })),
    // Not wrapped in `act`, unlike its neighbours: the caller does that.
    refuseWith: (max: string) => asked.at(-1)?.answer.next({ check_result: false, max }),
    refuse: () => act(() => asked.at(-1)?.answer.error({ code: 1, message: 'no' })),
    texts: () => asked.map(({ text }) => text),
  };
}

it('asks once people have stopped typing, and an answer to what stood there before doesn’t count', async () => {
  const form = startForm();
  form.wait(400);
  // The new amount restarts the 500 ms, so nothing is asked at 500, only at 900.
  form.type('12');
  form.wait(499);
  expect(form.texts()).toEqual([]);
  expect(form.result.current.loading).toBe(true);
  form.wait(1);
  form.type('123');
  // Index 0 is the question about 12, which typing 123 has already dropped.
  form.answer('too late', 0);
  expect([form.result.current.loading, form.result.current.checkInfo]).toEqual([true, undefined]);
  form.wait(500);
  form.answer('5');
  expect(form.texts()).toEqual(['12 at 100', '123 at 100']);
  expect(form.result.current).toMatchObject({ loading: false, checkInfo: { max: '5' } });
});

it('asks for the limits alone when the amount is refused', () => {
  const form = startForm();
  form.wait(500);
  form.refuse();
  // The error has led to a second question, so this answers the one for amount 0.
  form.answer('7');
  expect(form.texts()).toEqual(['1 at 100', '0 at 100']);
  expect(form.result.current.checkInfo).toMatchObject({ max: '7' });
});

it('asks again as the price moves, every five seconds at most', () => {
  const form = startForm();
  form.wait(500);
  form.answer('5');
  // 101 is asked about at once; 102 and 103 fall into the five seconds that follow, and only the
  // later of them is kept.
  for (const price of ['101', '102', '103']) form.type('1', price);
  // Without this answer the question at 101 would still be open when the turn of 103 comes, and
  // 103 would be skipped.
  form.answer('6');
  form.wait(5000);
  expect(form.texts()).toEqual(['1 at 100', '1 at 101', '1 at 103']);
  // The question at 103 has no answer yet, so 6 stays; a refresh doesn't set `loading`.
  expect(form.result.current).toMatchObject({ loading: false, checkInfo: { max: '6' } });
});

it.each([
  ['stays', {}, '5', undefined],
  ['goes, and the reason is told', { clearsOnRefresh: true }, undefined, 'no'],
])('an answer %s when the exchange gives none at a new price', (_name, options, max, reason) => {
  const form = startForm(options);
  form.wait(500);
  form.answer('5');
  form.type('1', '101');
  form.refuse();
  // The first refusal leads to the question for amount 0; only this second one makes the refresh
  // fail.
  form.refuse();
  const { checkInfo, failure } = form.result.current;
  expect([checkInfo?.max, failure?.message]).toEqual([max, reason]);
});

it('asks at once, with another amount, before money moves', () => {
  const form = startForm();
  const heard: Check[] = [];
  act(() => void form.result.current.queryCheckInfo({ amount: '250' }).subscribe((check) => heard.push(check)));
  form.answer('9');
  expect(form.texts()).toEqual(['250 at 100']);
  expect(heard).toEqual([{ check_result: true, max: '9' }]);
});

it('does just what the exchange has consented to, whatever is typed meanwhile, and nothing that it refuses', () => {
  const form = startForm();
  const done: string[] = [];
  const submit = (amount: string) =>
    form.result.current
      .submit({
        params: { amount },
        price: '100',
        send: (params, price) => of(`sent ${params.amount} at ${price}`),
        refusal: ({ max }) => `only ${max}`,
      })
      .subscribe({ next: (sent) => done.push(sent), error: (text) => done.push(text) });
  act(() => void submit('8'));
  // No time passes after this, so typing asks nothing, and the change under way keeps 8 at 100.
  form.type('80', '90');
  form.answer('9');
  act(() => void submit('80'));
  act(() => form.refuseWith('9'));
  expect(form.texts()).toEqual(['8 at 100', '80 at 100']);
  expect(done).toEqual(['sent 8 at 100', 'only 9']);
});
