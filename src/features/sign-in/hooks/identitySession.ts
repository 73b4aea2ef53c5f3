import type { AccountSessionParams } from '@/lib/account/AccountSession';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { type ThirdAccount, ThirdAuthSession } from '@/lib/account/thirdAccount';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { ProgressHud } from '@/ui/overlays/ProgressHud';

/** While Apple or Google are asked the page has no button that could show the wait. */
export const coverPage = (): void => ProgressHud.show(ProgressHud.ProgressHUDMaskType.Black);

/** For an Apple or Google identity that belongs to an account. `token` is the service's own for it. */
export const identitySession = (token: string) => ({
  password: '',
  endsWhenLeft: true,
  action: VerifyCodeAction.third_login,
  begin: (params: AccountSessionParams<SignInResult, ThirdAccount>) =>
    new ThirdAuthSession(params).start(token, params.host),
});
