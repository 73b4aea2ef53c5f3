/*
 * Drives the deposit page the way a user would: key presses go in, and the tests look at the last
 * call of navigate or at the text on the screen. The request for linked banks and the navigation
 * are mocks, while the page with its form and hooks runs as it is. Each test sets the mocked list
 * before it opens the page, because the page reads it from then on.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { AccountInfoTag, AccountType } from '@/lib/account/accountVocabulary';
import { requestLinkedBanks } from '@/lib/trade/api/linkedBankCalls';
import { openPage } from '@/ui/testing';
import { linkedBankIds } from '../testIds';
import AddCashACHPage from './AddCashACHPage';

jest.mock('@/lib/trade/api/linkedBankCalls', () => ({
  ...jest.requireActual('@/lib/trade/api/linkedBankCalls'),
  requestLinkedBanks: jest.fn(),
}));
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

// Stands for a platform that can't link banks, so pressing the connect button has to end in a
// notice.
jest.mock('@/platform/bankLink', () => ({ canLinkBank: false }));

/**
 * The amount form appears only for an approved account, so the record needs a status that counts
 * as one.
 */
const bank = { id: 'a1', status: 'SUCCESS', channel: 'CIRCLE', account_number: '****6789' };
const press = async (testID: string) => {
  const target = await screen.findByTestId(testID);
  await act(async () => fireEvent.press(target));
};
const named = (account_type: AccountType, account: string) => ({
  account_type,
  account,
  account_info_tag: AccountInfoTag.master,
});

it.each([
  ['asks for an email address, where the code would go', named(AccountType.phoneNumber, '+12025550187'), undefined],
  [
    'hands on the amount as it can be sent',
    named(AccountType.email, 'ann@zorvik.test'),
    ['AddCashACHPreview', { amount: '25', bank }],
  ],
])('%s', async (_, account, opened) => {
  // The first case expects no call at all, so calls left from before must not show up in lastCall.
  jest.mocked(navigate).mockClear();
  jest.mocked(requestLinkedBanks).mockReturnValue(of([bank]));
  openPage(AddCashACHPage, {}, { accountInfo: { userId: 'ann', accounts: [account] } });
  // The last key is a bare decimal point, yet the page must hand on "25".
  for (const key of '25.') await press(bankPaymentIds.key(key));
  await press(linkedBankIds.preview);
  expect(jest.mocked(navigate).mock.lastCall).toEqual(opened);
  if (!opened) expect(await screen.findByText('Add your email')).toBeTruthy();
});

it('says where accounts can be linked before it asks for anything', async () => {
  jest.mocked(requestLinkedBanks).mockReturnValue(of([]));
  openPage(AddCashACHPage, {}, { accountInfo: { userId: 'ann', accounts: [] } });
  await press(linkedBankIds.connect);
  expect(await screen.findByText(/in the app on your phone/)).toBeTruthy();
  // The warning sheet would come later in the same flow, so its absence proves that the flow
  // stopped early.
  expect(screen.queryByText('Before you link your account')).toBeNull();
});
