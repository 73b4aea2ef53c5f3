/*
 * Collects codes for an operation, runs `networkRequest` with them, and then leaves or asks again.
 * The account's addresses and `isMustOtp` decide which kinds are asked for. `useTypedCodes` keeps
 * what is typed and knows whether the codes are sent; `confirm` reads from it, and tells it when
 * the codes are refused.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { catchError, of } from 'rxjs';
import { accountDataOf, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import type { AskedCode } from '../codes/CodeField';
import { CodesPage } from '../codes/CodesPage';
import { EditVerifyCodeItem } from '../codes/SentCodeField';
import { useTypedCodes } from '../codes/useTypedCodes';
import { maskEmail } from '../maskEmail';

const INVALID = {
  sms_code: 'withdraw_sms_code_invalid',
  email_code: 'withdraw_email_code_invalid',
  verify_otp: 'withdraw_google_code_invalid',
} as const;

/**
 * Keeps the first six characters and the last four: +12025550187 becomes +12025****0187.
 */
const maskPhone = (phone: string): string => `${phone.slice(0, 6)}****${phone.slice(-4)}`;

/**
 * Page on which a signed-in user confirms an operation: with a code for each address of the account, and usually with
 * an authenticator's code.
 */
export default function VerifyCodePage() {
  const { action = '', networkRequest, onResult, isMustOtp = true } = useRouteParams<'VerifyCode'>();
  const navigation = useNavigation();
  const $st = useStr();
  const { accounts } = useAccountInfo();
  const [email, phone] = accountDataOf({ accounts: accounts?.slice(0, 2) });
  const kinds: AskedCode[] = [];
  if (phone) kinds.push('sms_code');
  if (email) kinds.push('email_code');
  if (isMustOtp) kinds.push('verify_otp');
  const typed = useTypedCodes(kinds);
  // Keeps the `focus` of the first render, so the effect can run once and later renders don't pull
  // the focus back.
  const first = useRef(typed.focus);
  useEffect(() => first.current(), []);

  const confirm = () => {
    // The keyboard's submit key leads here too, perhaps while the codes are still on their way.
    if (!typed.areSent) return;
    // Gives nothing if a code is malformed, such as one of five digits; the user then reads the
    // text for its kind.
    const codes = typed.checked((kind) => $st(INVALID[kind]));
    if (!codes || !networkRequest) return;
    Keyboard.dismiss();
    // `otp_code` stands before the spread, so the request has it even if no authenticator is asked
    // for, and a typed code replaces it.
    ProgressHud.during(networkRequest({ otp_code: '', ...codes }))
      .pipe(catchError(() => of(false)))
      .subscribe((isDone) => {
        // A thrown error arrives here as false too. All kinds are refused, since the result
        // doesn't say which code was wrong.
        if (!isDone) typed.refuse(kinds);
        else if (onResult) onResult();
        else if (navigation.canGoBack()) navigation.goBack();
      });
  };

  return (
    <CodesPage
      title={$st('verify_user_title')}
      kinds={kinds}
      typed={typed}
      action={action}
      addresses={{ email: email && maskEmail(email), phone: phone && maskPhone(phone) }}
      renderSent={(props) => <EditVerifyCodeItem {...props} autoSend />}
      onSubmit={confirm}
      isReady={typed.isFilled && typed.areSent}
    />
  );
}
