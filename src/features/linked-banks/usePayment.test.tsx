/*
 * Checks where a user ends up after the service refuses a payment, and what they are told. A small
 * stack with empty pages stands in for the real screens, and the code page only exposes the
 * function that usePayment returns. Each case makes the request fail with one refusal, calls that
 * function, and compares the answer and the current page.
 */
import { act } from '@testing-library/react-native';
import { throwError } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { ErrorGenerate } from '@/lib/common/failure';
import { payFromLinkedBank, type SignedPayment } from '@/lib/trade/api/linkedBankCalls';
import { openStack } from '@/ui/testing';
import { usePayment } from './usePayment';

jest.mock('@/lib/trade/api/linkedBankCalls', () => ({
  ...jest.requireActual('@/lib/trade/api/linkedBankCalls'),
  payFromLinkedBank: jest.fn(),
}));

/**
 * Set anew on each render of CodePage, so it can be called only after that page has been opened.
 */
let pay: ReturnType<typeof usePayment>;
function CodePage() {
  pay = usePayment({ amount: '25' } as SignedPayment);
  return null;
}
const Empty = () => null;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The first and last rows have the same message and differ only in their code, which shows that
// the code decides. A refused code keeps the user on the page with a text; the other refusal
// answers nothing and opens the result page.
it.each([
  [-100501, 'refused', 'The verification code is wrong.', 'AddCashACHVerifyCode'],
  [-4210, 'too old', 'The verification code has expired. Ask for a new one.', 'AddCashACHVerifyCode'],
  [40320799, 'wrong, type=email', 'The code from the email is wrong.', 'AddCashACHVerifyCode'],
  [-100502, 'refused', undefined, 'ACHResult'],
])('after the refusal %s (%s) the user reads "%s" on the page %s', async (code, message, told, page) => {
  jest.mocked(payFromLinkedBank).mockReturnValue(throwError(() => ErrorGenerate.envelopeError({ code, message }, '')));
  openStack(
    { AddCashACH: Empty, AddCashACHVerifyCode: CodePage, ACHResult: Empty },
    { accountInfo: { userId: 'ann' } },
  );
  // The form has to lie beneath the code page, because usePayment goes back to it before it puts
  // the result in its place.
  act(() => navigate('AddCashACH'));
  act(() => navigate('AddCashACHVerifyCode', { payment: { amount: '25' } as SignedPayment }));
  expect(await act(() => pay('111111', 'id'))).toBe(told);
  expect(navigationRef.getCurrentRoute()?.name).toBe(page);
});
