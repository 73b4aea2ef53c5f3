import { defer, first, from, map, type Observable, throwError, timeout } from 'rxjs';
import { getTradeDependencyInstance, PRODUCT_TYPE } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { $st } from '../i18n/translate';
import { AppState, type AppStore, type RootState } from '../store/AppState';
import { type AccountInfo, AccountRiskLevel, KYCStatus } from './accountInfo';
import { refreshKycData } from './kycData';
import { knownKycData } from './kycStatus';

/** Whether deposits, withdrawals and trading are open to a user. */
export function enableDW_Trade({ kycStatus, riskLevel }: Partial<AccountInfo>, forceLevel2 = false): boolean {
  const isUsEdition = getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.ZORVIK_US;
  if (isUsEdition || forceLevel2 || riskLevel !== AccountRiskLevel.low) return kycStatus === KYCStatus.level_2;
  return kycStatus !== undefined && kycStatus !== KYCStatus.loading && kycStatus !== KYCStatus.no_KYC;
}

/** The same for the signed-in user, `undefined` while their identity level isn't known: that is not "too low". */
export function isTradeEnabled(account: Partial<AccountInfo>): boolean | undefined {
  if (enableDW_Trade(account)) return true;
  return account.userId && !knownKycData(account) ? undefined : false;
}

const LONGEST_WAIT = 10_000;

const states = (store: AppStore | undefined): Observable<RootState> => from(store as unknown as Observable<RootState>);

/**
 * One answer, for the check before an order or a bot is created: it waits for the identity level, and fails when the
 * service doesn't tell it in time.
 */
export const whenTradeEnabledIsKnown = (): Observable<boolean> =>
  defer(() => {
    if (isTradeEnabled(AppState.getState().accountInfo) === undefined) refreshKycData();
    return states(AppState.store);
  }).pipe(
    map(({ accountInfo }) => isTradeEnabled(accountInfo)),
    first((isEnabled) => isEnabled !== undefined),
    timeout({
      first: LONGEST_WAIT,
      with: () =>
        throwError(() =>
          ErrorGenerate.generateError(-1, 'no identity level in time', { message: $st('KYC_loading_please_wait') }),
        ),
    }),
  );

export const enableDWTradeNeedKYCLevel = ({ riskLevel }: Partial<AccountInfo>): 1 | 2 =>
  riskLevel === AccountRiskLevel.low ? 1 : 2;

/** Other editions ask for an identity check here. In this one each page has a gate of its own. */
export const checkEnableDWTShowNeedKYCAlert = (): boolean => true;
