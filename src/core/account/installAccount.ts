import { QVAccountConfig } from '@/lib/account/config';
import { HostConfigInitManager } from '../host/HostConfigInitManager';
import { reportAccount } from '../reports/ReportManager';
import { ACCOUNT_RSA_PUBLIC_KEY } from '../settings';
import { AccountManager } from './AccountManager';
import { followAccount } from './accountFollowers';

/** Sets up the account client, and connects the two parts of the app that always follow the user. */
export function installAccount(): void {
  QVAccountConfig.RSAPublicKey = ACCOUNT_RSA_PUBLIC_KEY;
  HostConfigInitManager.share.setAccountClientInstaller(() => AccountManager.shared.setQvAccount());
  followAccount(AccountManager.shared, reportAccount);
}
