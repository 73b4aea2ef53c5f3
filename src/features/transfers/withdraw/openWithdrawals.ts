import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { TransactionRouterName } from '../routes';

/** The part of the history where people follow what they have sent and can call it off. */
export const WITHDRAWALS: RouteParams['dwHistory'] = {
  screen: TransactionRouterName.withdrawRecord,
  subScreenActivity: TransactionRouterName.withdrawCryptoRecord,
};

export const openWithdrawals = (): void => navigate(MainRouterName.dwHistory, WITHDRAWALS);
