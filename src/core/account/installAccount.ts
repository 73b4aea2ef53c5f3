import { QVAccountConfig } from '@/lib/account/config';
import { HostConfigInitManager } from '../host/HostConfigInitManager';
import { reportAccount } from '../reports/ReportManager';
import { ACCOUNT_RSA_PUBLIC_KEY } from '../settings';
import { AccountManager } from './AccountManager';
import { followAccount } from './accountFollowers';

/** Gives the account client what it needs of the app, and lets those follow the user who always do. */
export function installAccount(): void {
  QVAccountConfig.RSAPublicKey = ACCOUNT_RSA_PUBLIC_KEY;
  HostConfigInitManager.share.setAccountClientInstaller(() => AccountManager.shared.setQvAccount());
  followAccount(AccountManager.shared, reportAccount);
}
