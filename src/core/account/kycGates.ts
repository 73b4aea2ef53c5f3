import { getTradeDependencyInstance, PRODUCT_TYPE } from '@/lib/common/dependency';
import { type AccountInfo, AccountRiskLevel, KYCStatus } from './accountInfo';

/** Whether deposits, withdrawals and trading are open to a user. */
export function enableDW_Trade({ kycStatus, riskLevel }: Partial<AccountInfo>, forceLevel2 = false): boolean {
  const isUsEdition = getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.ZORVIK_US;
  if (isUsEdition || forceLevel2 || riskLevel !== AccountRiskLevel.low) return kycStatus === KYCStatus.level_2;
  return kycStatus !== undefined && kycStatus !== KYCStatus.loading && kycStatus !== KYCStatus.no_KYC;
}

export const enableDWTradeNeedKYCLevel = ({ riskLevel }: Partial<AccountInfo>): 1 | 2 =>
  riskLevel === AccountRiskLevel.low ? 1 : 2;

/** Other editions ask for an identity check here. In this one each page has a gate of its own. */
export const checkEnableDWTShowNeedKYCAlert = (): boolean => true;
