import type { AccountSessionParams } from '@/lib/account/AccountSession';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { type ThirdAccount, ThirdAuthSession } from '@/lib/account/thirdAccount';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { ProgressHud } from '@/ui/overlays/ProgressHud';

/** Covers the page while the app asks Apple or Google who the user is: no button on the page could show the wait. */
export const coverPage = (): void => ProgressHud.show(ProgressHud.ProgressHUDMaskType.Black);

/**
 * Session for an Apple or Google identity that belongs to an account. `token` is the service's own token for the
 * identity.
 */
export const identitySession = (token: string) => ({
  password: '',
  endsWhenLeft: true,
  action: VerifyCodeAction.third_login,
  begin: (params: AccountSessionParams<SignInResult, ThirdAccount>) =>
    new ThirdAuthSession(params).start(token, params.host),
});
