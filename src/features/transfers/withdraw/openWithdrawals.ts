import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { TransactionRouterName } from '../routes';

/** List of withdrawals in the history, where the user can follow and cancel them. */
export const WITHDRAWALS: RouteParams['dwHistory'] = {
  screen: TransactionRouterName.withdrawRecord,
  subScreenActivity: TransactionRouterName.withdrawCryptoRecord,
};

export const openWithdrawals = (): void => navigate(MainRouterName.dwHistory, WITHDRAWALS);
