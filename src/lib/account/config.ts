import { getTradeDependencyInstance, LogLevel } from '../common/dependency';

/** Settings of the account client. */
export const QVAccountConfig = {
  DEBUG: false,
  /** The service's key for new passwords, for steps that name none of their own. The app fills it in at its start. */
  RSAPublicKey: '',
  log(text: string): void {
    if (QVAccountConfig.DEBUG) getTradeDependencyInstance().log(LogLevel.LEVEL_DEBUG, 'account', text);
  },
};
