/*
 * Checks what useCardPayment does when charging the card fails: which events it reports, and
 * whether it gives up waiting. The sheet, the sealing of the order and the card service are
 * mocked, so each row differs only in the failure that chargeCard throws.
 */
import { act } from '@testing-library/react-native';
import { throwError } from 'rxjs';
import { ReportManager } from '@/core/reports/ReportManager';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { chargeCard } from '@/lib/trade/cards';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { openPage } from '@/ui/testing';
import type { CardAccount } from '../cardAccount';
import { sealOrder } from './charge';
import { giveUpWaiting } from './followPayment';
import { useCardPayment } from './useCardPayment';

jest.mock('@/lib/trade/cards');
jest.mock('@/platform/cardEncryptor', () => ({ useCardEncryptor: () => ({}) }));
jest.mock('@/ui/sheets/confirmMoney');
jest.mock('./charge');
jest.mock('./followPayment');

const SENT = ['click_uscard_submitorder', 'deposit_fiat_submit_confirm'];
const refused = (data: object) => ErrorGenerate.generateError(5, 'refused', { data });

// The result event is reported only if the refusal has neither the service's own words nor the
// code for too many attempts. A lost answer is no result yet, so it reports none and hands the
// payment to giveUpWaiting.
it.each([
  ['is refused without a word', refused({}), [...SENT, 'deposit_fiat_result'], 0],
  ["is refused in the bank's words", refused({ fail_detail: 'No.' }), SENT, 0],
  ['is one too many', refused({ mcode: 'TOO_MUCH_ORDERS' }), SENT, 0],
  ['gets no answer', ErrorGenerate.generateError(NO_ANSWER, 'lost'), SENT, 1],
])('a payment that %s is reported, and given up only after a lost answer', async (_, failure, reported, givenUp) => {
  jest.useFakeTimers();
  jest.mocked(giveUpWaiting).mockClear();
  const report = jest.spyOn(ReportManager, 'report').mockClear().mockResolvedValue();
  jest.mocked(sealOrder).mockResolvedValue({} as never);
  jest.mocked(chargeCard).mockReturnValue(throwError(() => failure));
  // Stands in for a user who confirms at once: it builds the sheet's content with a CVV and calls
  // its `send`.
  jest.mocked(confirmMoney).mockImplementation(async (ask) => {
    await (ask as (cvv: string) => { send: () => Promise<boolean> })('123').send();
    return true;
  });
  let pay: ReturnType<typeof useCardPayment>['pay'] | undefined;
  // The hook runs only inside a component, so the page hands `pay` out to the test.
  openPage(() => {
    pay = useCardPayment(true).pay;
    return null;
  });
  // After a lost answer the hook waits 1000 ms. At 900 nothing may be given up yet, and the next
  // 200 pass the limit.
  await act(async () => {
    pay?.({ account: { card: { id: 'c1' }, name: 'Visa' } as CardAccount, amount: '100' });
    await jest.advanceTimersByTimeAsync(900);
  });
  // A page that is being left is gone by now, and its payment keeps its coin.
  expect(giveUpWaiting).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(200));
  expect(giveUpWaiting).toHaveBeenCalledTimes(givenUp);
  expect(report.mock.calls.map(([name]) => name)).toEqual(reported);
  jest.useRealTimers();
});
