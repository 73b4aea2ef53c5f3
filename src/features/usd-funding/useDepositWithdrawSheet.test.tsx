import { act, fireEvent, screen } from '@testing-library/react-native';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { useDepositWithdrawSheet } from './useDepositWithdrawSheet';

function Page() {
  const { showDepositSheet } = useDepositWithdrawSheet();
  return <PButton text="Pay in" onPress={showDepositSheet} />;
}

it.each([
  [2, 'level_2', 'Deposit USD'],
  [1, 'level_1', 'Verify your identity'],
] as const)('opens for level %i what is next', async (kycLevel, kycStatus, title) => {
  openPage(Page, {}, { accountInfo: { userId: 'ann', kycStatus, kycData: { ...UNKNOWN_KYC, kycLevel } } });
  await act(async () => fireEvent.press(screen.getByText('Pay in')));
  expect(screen.getByText(title)).toBeTruthy();
});
