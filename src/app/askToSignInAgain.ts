import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { $st } from '@/core/i18n/translate';
import { ZorvikAlert } from '@/ui/alerts/ZorvikAlert';

/** Tells the user that the sign-in has ended, and leads to a new one. */
export function askToSignInAgain(): void {
  ZorvikAlert.show({
    title: $st('balance_tip_title'),
    content: $st('account_sign_expired'),
    ofApp: true,
    actions: [{ name: $st('button_ok'), callBack: () => gotoSignInOrSignUp() }],
  });
}
