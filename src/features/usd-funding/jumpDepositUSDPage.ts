import { type AccountInfo, KYCStatus } from '@/core/account/accountInfo';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';

/** Leads to the deposit by wire: whoever isn't verified yet first goes through that. */
export function jumpDepositUSDPage({ kycStatus }: Partial<AccountInfo>): void {
  if (kycStatus === KYCStatus.level_2) navigate(MainRouterName.DepositUSDPage);
  else navigate(MainRouterName.KycResultPage, { autoStart: true });
}
