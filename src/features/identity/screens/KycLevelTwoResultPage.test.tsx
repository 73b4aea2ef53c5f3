import { act, screen } from '@testing-library/react-native';
import { BehaviorSubject } from 'rxjs';
import * as account from '@/core/account/useAccount';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AccountService } from '@/lib/account/AccountService';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { openStack } from '@/ui/testing';
import { identityIds } from '../testIds';
import KycLevelTwoResultPage from './KycLevelTwoResultPage';

it('tells nobody else that their documents are being checked', async () => {
  const answers = new BehaviorSubject({ ...UNKNOWN_KYC, kycLevel: 1 });
  jest.spyOn(AccountService, 'getKycData').mockReturnValue(answers);
  let userId = 'ann';
  jest
    .spyOn(account, 'useAccountInfo')
    .mockImplementation(() => ({ userId, isInitialized: true, kycStatus: 'loading' }));
  openStack({ KYCLevelTwoResult: KycLevelTwoResultPage }, { accountInfo: { userId } });
  await act(async () => navigate(MainRouterName.KYCLevelTwoResult));
  await screen.findByText('We are checking your documents');

  userId = 'bob';
  await act(async () => answers.next({ ...UNKNOWN_KYC, kycLevel: 2 }));
  expect(screen.queryByTestId(identityIds.progress)).toBeNull();
});
