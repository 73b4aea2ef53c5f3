import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { TransactionRouterName } from '../routes';

/** The history, where people follow what they have sent and can call it off. */
export const openWithdrawals = (): void =>
  navigate(MainRouterName.dwHistory, {
    screen: TransactionRouterName.withdrawRecord,
    subScreenActivity: TransactionRouterName.withdrawCryptoRecord,
  });
