/*
 * Checks both guards together on a small page: one button goes through `onItemPressProxy`, the
 * other through `kycSheetLogicProxy`, and both lead to the same mock. A test opens the page with a
 * prepared account, presses, and reads the guard's decision from the text on screen or from the
 * mock's call count.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import * as gates from '@/core/account/kycGates';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { useDWKycStatus, useKycSheetLogicProxy } from './guards';

/**
 * Shared by both tests, so calls add up within a test, and the second test clears it before it
 * counts.
 */
const withdraw = jest.fn();

function Page() {
  const { needKyc, isKYCReviewing, onItemPressProxy } = useDWKycStatus({ toastText: 'Not yet' });
  const { kycSheetLogicProxy } = useKycSheetLogicProxy({ showGuide: needKyc, isReviewing: isKYCReviewing });
  return (
    <>
      <PButton text="Withdraw" onPress={onItemPressProxy(withdraw)} />
      <PButton text="Deposit" onPress={() => kycSheetLogicProxy(withdraw)} />
    </>
  );
}

/**
 * The async `act` lets promises and state updates that the press sets off settle before the test
 * goes on.
 */
const press = async (text: string) => {
  const button = await screen.findByText(text);
  await act(async () => fireEvent.press(button));
};
const known = (kycLevel: number, result: 'REVIEWING' | 'NOT_STARTED' = 'NOT_STARTED') => ({
  accountInfo: {
    userId: 'ann',
    kycData: { ...UNKNOWN_KYC, kycLevel, kycInfo: { levelInfo: [{ level: 2, result }] } },
    kycStatus: kycLevel === 2 ? ('level_2' as const) : ('level_1' as const),
  },
});

it('lets verified users through, and tells the others why not', async () => {
  openPage(Page, {}, known(2));
  await press('Withdraw');
  await press('Deposit');
  // One call from each button.
  expect(withdraw).toHaveBeenCalledTimes(2);
  screen.unmount();

  openPage(Page, {}, known(1));
  await press('Withdraw');
  expect(screen.getByText('Not yet')).toBeTruthy();
  await press('Deposit');
  expect(screen.getByText('Verify your identity')).toBeTruthy();
  await press('Not now');
  await screen.findByText('Deposit');
  screen.unmount();

  openPage(Page, {}, known(1, 'REVIEWING'));
  await press('Deposit');
  expect(screen.getByText(/checking your documents/)).toBeTruthy();
  // Still the two calls of the verified user: no press at level 1 got through.
  expect(withdraw).toHaveBeenCalledTimes(2);
});

it('waits for what is not known yet', async () => {
  // Answers at once that trading is enabled, so the press made while the status is "loading" ends
  // in the handler.
  jest.spyOn(gates, 'whenTradeEnabledIsKnown').mockReturnValue(of(true));
  openPage(Page, {}, { accountInfo: { userId: 'ann', kycData: UNKNOWN_KYC, kycStatus: 'loading' } });
  withdraw.mockClear();
  await press('Withdraw');
  expect(withdraw).toHaveBeenCalledTimes(1);
});
