import { ErrorGenerate, isPlainlyTold, NO_ANSWER, NOT_SENT, type RequestFailure, TIME_OUT } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { ACCESS_REFUSED, ANSWER_REFUSED, WALLET_CODE_REFUSED } from '@/lib/common/wireRefusals';
import type { MessageKey } from '@/locales/en';
import { type MessageValues, type Translate, tellRefusal } from '../i18n/translate';

const LOCK_SECONDS = 1800;

const dataOf = ({ data }: RequestFailure): Record<string, unknown> => (isRecord(data) ? data : {});

/** Whole minutes until a locked account can be used again. */
const lockMinutes = (failure: RequestFailure): MessageValues => {
  const seconds = Number(dataOf(failure).incr_ex ?? LOCK_SECONDS);
  return { time: Math.max(1, Math.ceil(seconds / 60)) };
};

const CODE_KINDS: [word: string, key: MessageKey][] = [
  ['type=otp', 'withdraw_code_verify_failed_google'],
  ['type=sms', 'sms_verify_code_error'],
  ['type=email', 'email_verify_code_error'],
  ['type=voice', 'voice_verify_code_error'],
];

/** Text that names the wrong one of several codes. The service tells which one it is by a word in its message. */
export function parseVerifyCodeErrorMsg(message: string, translate: Translate): string {
  const kind = CODE_KINDS.find(([word]) => message.includes(word));
  return translate(kind?.[1] ?? 'verification_code_error');
}

const CODE_TEXTS: Record<number, MessageKey> = {
  [-4209]: 'verification_code_error',
  [-102000]: 'verification_code_error',
  [-5203]: 'verification_code_error',
  [-109903]: 'verification_code_error',
  [-4210]: 'verification_code_expired',
};

/** Text for a refusal that can only mean a verification code, whichever service tells it. */
export function codeRefusalText({ code, serverMessage }: RequestFailure, translate: Translate): string | undefined {
  const isNamed = Number(code) === -4212 || WALLET_CODE_REFUSED.includes(Number(code));
  if (isNamed) return parseVerifyCodeErrorMsg(serverMessage, translate);
  const key = CODE_TEXTS[Number(code)];
  return key && translate(key);
}

const TEXTS: Record<number, MessageKey> = {
  [ACCESS_REFUSED]: 'account_sign_expired',
  [-16202]: 'account_sign_expired',
  [-20202]: 'account_sign_expired',
  [-109916]: 'account_sign_expired',
  [-109917]: 'account_sign_expired',
  [-3210]: 'verification_code_send_too_quick',
  [-2003]: 'account_already_exists',
  [-24004]: 'account_already_exists',
  [-1203]: 'sign_in_account_not_exists',
  [-1204]: 'sign_in_account_not_exists',
  [-99999]: 'account_too_many_requests',
  [-2]: 'account_session_timeout',
  [-3]: 'account_session_timeout',
  [-9206]: 'account_session_timeout',
  [-11206]: 'account_session_timeout',
  [-13100]: 'account_bind_error_bound',
  [-30207]: 'error_using_exist_or_unbound_account',
  [-10207]: 'error_using_exist_or_unbound_account',
  [-99998]: 'network_error',
  [-23003]: 'account_invalid_user_migrating',
  [-46210]: 'ga_unbind_too_quick_error',
  [-3300]: 'sign_up_invalid_email_address',
  [-32003]: 'account_user_not_exists',
  [-3301]: 'account_signUp_bind_3301_error',
  [-109902]: 'withdraw_verify_code_sent_error',
};

const UNKNOWN = 'Unknown error';

/** Text that tells the user why an account call failed. `isSms` is true if the call was to send a text message. */
export function parseErrorTips(translate: Translate, error: unknown, isSms = false): string {
  if (!error) return UNKNOWN;
  if (typeof error === 'string') return error;
  const failure = ErrorGenerate.formatterError(error);
  const { code, message, serverMessage } = failure;
  switch (Number(code)) {
    case -109907:
      return translate('account_locked_error_signIn', lockMinutes(failure));
    case -8209: {
      const { lock_start, un_used } = dataOf(failure);
      return lock_start === 0
        ? translate('account_verify_error', { times: Number(un_used ?? 0) })
        : translate('account_locked_error_signIn', lockMinutes(failure));
    }
    case -1009:
      return translate('account_locked_error', { minutes: '30' });
    case -3210:
      if (isSms) return translate('account_sms_code_error_limit');
  }
  const refusedCode = codeRefusalText(failure, translate);
  if (refusedCode) return refusedCode;
  const text = TEXTS[Number(code)];
  if (text) return translate(text);
  if (code === TIME_OUT || code === NO_ANSWER || code === NOT_SENT) return translate('network_error');
  if (serverMessage === 'Network request failed') return `${translate('network_error')}.`;
  if (code === -99900 && serverMessage.includes('Network Error')) return `${translate('network_error')}.`;
  return isPlainlyTold(failure) ? message : `${code}: ${message}`;
}

/** Text below a field for a code. Refusals that can also mean a password or a passkey mean the code there. */
export function parseCodeErrorTips(translate: Translate, failure: RequestFailure): string {
  if (!ANSWER_REFUSED.includes(Number(failure.code))) return parseErrorTips(translate, failure);
  return codeRefusalText(failure, translate) ?? translate('verification_code_error');
}

const INVITE_TEXTS: Record<number, MessageKey> = {
  [-99002]: 'fill_referrals_error_not_found',
  [-20002]: 'fill_referrals_error_had_bound',
  [-30009]: 'fill_referrals_error_had_order',
  [-30015]: 'fill_referrals_error_order_timeout',
  [-30008]: 'fill_referrals_error_expired',
  [-30007]: 'fill_referrals_error_had_circle',
  [-30016]: 'fill_referrals_error_other_site',
};

/** Text that says why a referral code couldn't be used. */
export function parseInviteError(translate: Translate, error: unknown): string {
  if (!error) return UNKNOWN;
  if (typeof error === 'string') return error;
  const failure = ErrorGenerate.formatterError(error);
  const { code, message } = failure;
  const text = INVITE_TEXTS[Number(code)];
  if (text) return translate(text);
  return isPlainlyTold(failure) ? message : tellRefusal(code, message);
}

/** Text that says why the sign-in to the website by its QR code failed. */
export const parseQRLoginError = (translate: Translate, error: unknown): string => parseErrorTips(translate, error);
