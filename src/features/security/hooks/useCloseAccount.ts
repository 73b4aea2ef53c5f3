import { useNavigation } from '@react-navigation/native';
import { firstValueFrom } from 'rxjs';
import { AccountManager, isSignInEnded } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_OUT } from '@/core/account/accountActions';
import { parseErrorTips } from '@/core/account/accountErrors';
import { forgetUser } from '@/core/account/forgetUser';
import { useKycData } from '@/core/account/kycData';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountData, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { useAccountSession } from '@/features/verification';
import { AccountCloseSession } from '@/lib/account/sessions';
import { VerifyCodeAction, VerifyType } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useLeftovers } from './useLeftovers';

const WRONG_DOCUMENT = -14400;

/**
 * Closes the user's account for good, once no more than a few dollars are left in it and they have shown that it is
 * theirs.
 */
export function useCloseAccount() {
  const $st = useStr();
  const navigation = useNavigation();
  const [, , account] = useAccountData();
  const info = useAccountInfo();
  const userInfo = useKycData()?.kycInfo?.userInfo;
  const findLeftovers = useLeftovers();
  const { isRunning, run } = useAccountSession();
  const [isLooking, look] = useOneAttempt();

  const reasonOf = (error: RequestFailure) =>
    error.code === WRONG_DOCUMENT ? $st('verify_kyc_close_user_error') : parseErrorTips($st, error);
  const leave = () => {
    const userId = signedInUserId();
    // Somebody else has signed in meanwhile.
    if (userId && userId !== info.userId) return;
    forgetUser();
    dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
    AccountManager.shared.refreshFavoriteSymbols();
    toast($st('close_account_success'));
    navigate(MainRouterName.main);
  };
  /** Finds out after a lost answer whether the account is closed: the service renews no token of a closed account. */
  const findOutcome = async () => {
    const renewal = firstValueFrom(AccountManager.shared.getAccessToken(true, false));
    if (await renewal.then(() => false, isSignInEnded)) {
      leave();
      return;
    }
    tellOutcomeUnknown({ text: $st('close_account_unknown') });
    // The account may turn out to be closed later, so the device forgets the user's data now.
    if (signedInUserId() === info.userId) forgetUser();
  };
  const close = () => {
    run({
      action: VerifyCodeAction.close_user,
      begin: (params) => new AccountCloseSession(params).start(account),
      pageFor: ({ verifyTypes, callback }, cancel) => {
        if (!verifyTypes.includes(VerifyType.verify_kyc)) return undefined;
        const params: RouteParams['AccountKycVerifyPage'] = { userInfo, verify: callback, cancel };
        return { name: MainRouterName.AccountKycVerifyPage, params };
      },
      onSuccess: leave,
      onError: (error, { isUnknown }) => (isUnknown ? look(findOutcome) : toast(reasonOf(error))),
    });
  };

  const start = async () => {
    // Checks first that the user is still signed in. If their sign-in had ended earlier, the app would take the account
    // for closed after a lost answer.
    const renewal = firstValueFrom(AccountManager.shared.getAccessToken(true));
    const leftovers = await renewal.then(findLeftovers).catch(() => undefined);
    // A user who has left the page meanwhile no longer wants to close the account.
    if (!navigation.isFocused()) return;
    if (!leftovers) toast($st('close_account_check_failed'));
    else if (leftovers.length > 0) navigate(MainRouterName.CloseAccountCheckAssetPage, { rejectCloseList: leftovers });
    else close();
  };

  return {
    isBusy: isLooking || isRunning,
    start: () => {
      if (isLooking) toast($st('close_account_searching_asset'));
      else look(start);
    },
  };
}
