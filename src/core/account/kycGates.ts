import { defer, first, from, map, type Observable, throwError, timeout } from 'rxjs';
import { getTradeDependencyInstance, PRODUCT_TYPE } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { $st } from '../i18n/translate';
import { AppState, type AppStore, type RootState } from '../store/AppState';
import { type AccountInfo, AccountRiskLevel, KYCStatus, OtpState } from './accountInfo';
import { refreshKycData } from './kycData';
import { knownKycData } from './kycStatus';

/** Whether a user may deposit, withdraw and trade. */
export function enableDW_Trade({ kycStatus, riskLevel }: Partial<AccountInfo>, forceLevel2 = false): boolean {
  const isUsEdition = getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.ZORVIK_US;
  if (isUsEdition || forceLevel2 || riskLevel !== AccountRiskLevel.low) return kycStatus === KYCStatus.level_2;
  return kycStatus !== undefined && kycStatus !== KYCStatus.loading && kycStatus !== KYCStatus.no_KYC;
}

/**
 * Whether the user may deposit, withdraw and trade. `undefined` while their identity level isn't known, which doesn't
 * mean "too low".
 */
export function isTradeEnabled(account: Partial<AccountInfo>): boolean | undefined {
  if (enableDW_Trade(account)) return true;
  return account.userId && !knownKycData(account) ? undefined : false;
}

const LONGEST_WAIT = 10_000;

const states = (store: AppStore | undefined): Observable<RootState> => from(store as unknown as Observable<RootState>);

/** Answers once, as soon as the store knows the value. Fails when the service doesn't send it in time. */
const whenKnown = <T>(read: (account: AccountInfo) => T | undefined, ask: () => void): Observable<T> =>
  defer(() => {
    if (read(AppState.getState().accountInfo) === undefined) ask();
    return states(AppState.store);
  }).pipe(
    map(({ accountInfo }) => read(accountInfo)),
    first((known) => known !== undefined),
    timeout({
      first: LONGEST_WAIT,
      with: () =>
        throwError(() =>
          ErrorGenerate.generateError(-1, 'no account state in time', { message: $st('KYC_loading_please_wait') }),
        ),
    }),
  );

/** Whether the user may trade, for the check before an order or a bot is created. Waits until it is known. */
export const whenTradeEnabledIsKnown = (): Observable<boolean> => whenKnown(isTradeEnabled, refreshKycData);

/** Whether the user has an authenticator, for actions that need one. Waits until it is known. */
export const whenAuthenticatorIsKnown = (): Observable<boolean> =>
  whenKnown(
    ({ otpState }) => otpState && otpState === OtpState.BOUND,
    () => {},
  );

export const enableDWTradeNeedKYCLevel = ({ riskLevel }: Partial<AccountInfo>): 1 | 2 =>
  riskLevel === AccountRiskLevel.low ? 1 : 2;

/**
 * Always true: in this edition each page has its own check of the identity. Other editions ask for a verification here.
 */
export const checkEnableDWTShowNeedKYCAlert = (): boolean => true;
