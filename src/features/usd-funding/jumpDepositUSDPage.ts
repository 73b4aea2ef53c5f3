import { type AccountInfo, KYCStatus } from '@/core/account/accountInfo';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';

/** Opens the deposit by wire. Users who aren't verified yet get to the identity check first. */
export function jumpDepositUSDPage({ kycStatus }: Partial<AccountInfo>): void {
  if (kycStatus === KYCStatus.level_2) navigate(MainRouterName.DepositUSDPage);
  else navigate(MainRouterName.KycResultPage, { autoStart: true });
}
