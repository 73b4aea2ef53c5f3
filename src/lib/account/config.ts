import { getTradeDependencyInstance, LogLevel } from '../common/dependency';

/** Settings of the account client. */
export const QVAccountConfig = {
  DEBUG: false,
  /** Public key for new passwords, used in steps that name no key of their own. The app sets it at its start. */
  RSAPublicKey: '',
  log(text: string): void {
    if (QVAccountConfig.DEBUG) getTradeDependencyInstance().log(LogLevel.LEVEL_DEBUG, 'account', text);
  },
};
