import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_IN } from '@/core/account/accountActions';
import type { AccountInfo } from '@/core/account/accountInfo';
import { isCodeRefused } from '@/core/account/referrals';
import { rememberSignIn, type SignedIn, signInByToken } from '@/core/account/signInByToken';
import { storeAccount } from '@/core/account/storedAccount';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import type { Translate } from '@/core/i18n/translate';
import { type WayOn, wayOnOf } from '@/core/navigation/wayOn';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { ErrorGenerate } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { askForRealEmail } from './appleEmail';
import { report } from './report';
import type { SignAttempt } from './signAttempt';

const wait = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

/** Exchanges the short-lived token, and reports when that fails. */
async function exchangeToken(result: SignInResult, attempt: SignAttempt, isSignUp: boolean): Promise<SignedIn> {
  try {
    return await firstValueFrom(signInByToken(result));
  } catch (error) {
    const { code, message } = ErrorGenerate.formatterError(error);
    const cause = { error_msg: message, [isSignUp ? 'error_code' : 'code']: code };
    report('login_with_temp_token_fail', { t_spent: attempt.t_spent, ...cause, is_register: isSignUp });
    throw error;
  }
}

/**
 * Asks for another email address if Apple's relay address has changed: now, or after the restart that an account of the
 * other edition needs.
 */
function noteAppleEmail(isChanged: boolean, isVersionChanged: boolean): void {
  void LocalStorageManager.set(LocalStorageKey.APPLE_EMAIL_CHANGED, String(isChanged && isVersionChanged));
  if (isChanged && !isVersionChanged) askForRealEmail();
}

interface SignInChoice extends WayOn {
  /** Whether the sign-in page remembers the account. */
  isSavedPrevious: boolean;
  phoneAreaCode: string;
}

/**
 * Signs the user in on this device, once the service has accepted them. An account of the other edition restarts the
 * app.
 */
export async function completeSignIn(result: SignInResult, attempt: SignAttempt, choice: SignInChoice): Promise<void> {
  const { isSavedPrevious, phoneAreaCode } = choice;
  const { provider } = attempt;
  report(provider ? `account_login_final_success_by_${provider}` : 'account_login_final_success', {
    t_spent: attempt.t_spent,
  });
  const [account, isVersionChanged, isAppleEmailChanged] = await exchangeToken(result, attempt, false);
  const remembered = await rememberSignIn(account, isSavedPrevious, phoneAreaCode);
  const record: AccountInfo = { ...account, ...remembered, isInitialized: true };
  report('login_with_temp_token_success', {
    t_spent: attempt.t_spent,
    is_register: false,
    user_id: account.userId,
  });
  noteAppleEmail(isAppleEmailChanged, isVersionChanged);
  if (isVersionChanged) {
    await HostConfigInitManager.share.keepVersion(account.app);
    await storeAccount(record);
    await wait(300);
    await HostConfigInitManager.share.setHostConfig(account.app, wayOnOf(choice));
    return;
  }
  AccountManager.shared.refreshAccountInfo(record);
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, record);
  ReportUtils.reportUserSignIn();
}

/**
 * Binds the referral code that was typed at sign-up. The account works without it: if it is refused, the user only gets
 * a message. After a lost answer, the app sends it again by itself.
 */
async function bindReferralCode(code: string, attempt: SignAttempt, translate: Translate): Promise<boolean> {
  if (!code) return false;
  try {
    await firstValueFrom(AccountManager.zorvikInviteObservable(code));
    return true;
  } catch (error) {
    if (isCodeRefused(error)) toast(AccountManager.parseInviteError(translate, error));
    const { code: error_code, message: error_msg } = ErrorGenerate.formatterError(error);
    const cause = { t_spent: attempt.t_spent, error_msg, error_code, referral_code: code };
    report('temp_bind_referral_code_failed', cause);
    return false;
  }
}

interface SignUpChoice extends WayOn {
  /** Name of this success in the reports. */
  successEvent: 'register_with_temp_token_success' | 'login_with_temp_token_success';
  referralCode: string;
  translate: Translate;
}

/** Signs a new user in on this device, once the service has created their account. */
export async function completeSignUp(result: SignInResult, attempt: SignAttempt, choice: SignUpChoice): Promise<void> {
  const { successEvent, referralCode, translate } = choice;
  const [account, isVersionChanged, isAppleEmailChanged] = await exchangeToken(result, attempt, true);
  const isBound = await bindReferralCode(referralCode, attempt, translate);
  if (referralCode && !isBound) {
    ReportUtils.reportEvent('referral_bind_error', Object.values(DATA_REPORT_CHANNEL), { from_app: referralCode });
  }
  ReportUtils.reportUserSignUp(account, referralCode || undefined);
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, account);
  const facts = {
    t_spent: attempt.t_spent,
    is_register: true,
    user_id: account.userId,
    referral_code: referralCode || undefined,
  };
  // Waits until the services have counted the new user.
  const reported = wait(1000).then(() => report(successEvent, facts));
  if (isBound) report('temp_bind_referral_code_success', facts);
  noteAppleEmail(isAppleEmailChanged, isVersionChanged);
  void LocalStorageManager.set(LocalStorageKey.ONCE_LOGIN_SUCCESSFULLY, '1');
  if (isVersionChanged) {
    await reported;
    await HostConfigInitManager.share.setHostConfig(account.app, wayOnOf(choice));
    return;
  }
  AccountManager.shared.refreshAccountInfo(account, true);
}
