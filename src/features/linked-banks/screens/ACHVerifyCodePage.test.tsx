/*
 * Plays through a payment whose automatic request for a code is refused. The user types an earlier
 * code, which mustn't be sent or judged, then asks for a new one and pays. Sending codes and
 * paying are mocked; the form between them is real.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, of, throwError } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { verificationIds } from '@/features/verification/testIds';
import { ErrorGenerate } from '@/lib/common/failure';
import { payFromLinkedBank } from '@/lib/trade/api/linkedBankCalls';
import { openPage } from '@/ui/testing';
import { linkedBankIds } from '../testIds';
import ACHVerifyCodePage from './ACHVerifyCodePage';

jest.mock('@/core/account/verifyCodes', () => ({ sendVerifyCode: jest.fn() }));
// Other exports stay real, so that just the payment call is replaced.
jest.mock('@/lib/trade/api/linkedBankCalls', () => ({
  ...jest.requireActual('@/lib/trade/api/linkedBankCalls'),
  payFromLinkedBank: jest.fn(),
}));

const payment = { amount: '25' };
/**
 * The asynchronous `act` lets promises and state updates settle before the next step.
 */
const press = (testID: string) => act(async () => void fireEvent.press(screen.getByTestId(testID)));

it('an earlier code waits until one was sent for this payment, and nobody reads that it is too short', async () => {
  const tooSoon = ErrorGenerate.envelopeError({ code: -100501, message: 'too soon' }, '');
  // This one answer is used up by the request on opening; later requests get the id 'sent'.
  jest.mocked(sendVerifyCode).mockReturnValueOnce(throwError(() => tooSoon));
  jest.mocked(sendVerifyCode).mockReturnValue(of({ code: 0, data: { email_code_id: 'sent' } }));
  // The payment stays open, so the test ends at the call and no result page follows.
  jest.mocked(payFromLinkedBank).mockReturnValue(NEVER);
  openPage(ACHVerifyCodePage, { payment }, { accountInfo: { userId: 'ann' } });
  await act(async () => {});
  fireEvent.changeText(screen.getByTestId(verificationIds.code('email_code')), '123456');
  await press(linkedBankIds.pay);
  // `submit` returns for want of an id before it checks the code.
  expect(screen.queryByText('The code has 6 digits.')).toBeNull();
  expect(payFromLinkedBank).not.toHaveBeenCalled();

  await press(verificationIds.sendCode('email_code'));
  await press(linkedBankIds.pay);
  // The digits typed earlier are still in the field and now go out with the new id.
  expect(payFromLinkedBank).toHaveBeenCalledWith(payment, { email_code: '123456', email_code_id: 'sent' });
});
