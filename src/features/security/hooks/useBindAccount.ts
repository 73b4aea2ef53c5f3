import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_REFRESH_INFO, TYPE_ACCOUNT_UNBIND } from '@/core/account/accountActions';
import { parseErrorTips } from '@/core/account/accountErrors';
import type { AccountInfo } from '@/core/account/accountInfo';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useAccountSession } from '@/features/verification';
import { AccountInfoTag, type AccountType, type SignInName } from '@/lib/account/accountVocabulary';
import { AccountUnBindSession, BindAccountSession } from '@/lib/account/sessions';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

/**
 * Takes an email address or phone number out of the user's record after its removal. The service's `fresh` record
 * counts, or else the names that are left.
 */
function forgetName(userId: string, left: SignInName[], fresh?: AccountInfo): void {
  if (fresh?.userId !== userId) {
    dispatchAccount(TYPE_ACCOUNT_REFRESH_INFO, { userId, accounts: left });
    return;
  }
  // The sign-in page shall not offer an address that no longer signs anybody in.
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { ...fresh, isSavedPrevious: false });
  AccountManager.shared.refreshAccountInfo(fresh);
}

interface Options {
  type: AccountType;
  /** Called with what is wrong with the email address or phone number that the user has typed. */
  onRefused: (message: string) => void;
}

/** Adds an email address or phone number with which the user signs in, or removes one of two. */
export function useBindAccount({ type, onRefused }: Options) {
  const $st = useStr();
  const { userId = '', accounts = [] } = useAccountInfo();
  const { isRunning, run, closePages } = useAccountSession();
  const fail = (error: RequestFailure, isUnknown: boolean, tell: (message: string) => void) => {
    // The user knows that their sign-in has ended, and the page can still be open after the next one.
    if (signedInUserId() !== userId) return;
    if (isUnknown) tellOutcomeUnknown({ text: $st('account_names_unknown') });
    else tell(parseErrorTips($st, error));
    // The service may have made the change all the same, so the user's record is read again.
    AccountManager.shared.refreshInfo();
  };
  return {
    isRunning,
    bind: (account: string) =>
      run({
        account,
        password: '',
        action: VerifyCodeAction.accountBind,
        begin: (params) => new BindAccountSession(params).start({ account, account_type: type }),
        onError: (error, { isAway, isUnknown }) => fail(error, isUnknown, isAway ? toast : onRefused),
        onSuccess: () => {
          // If somebody else has signed in meanwhile, the new name must not get into their record.
          if (signedInUserId() !== userId) return;
          const name = { account, account_type: type, account_info_tag: AccountInfoTag.bind };
          dispatchAccount(TYPE_ACCOUNT_REFRESH_INFO, { userId, accounts: [...accounts, name] });
          AccountManager.shared.refreshInfo();
          toast($st('account_bind_success'));
          closePages();
        },
      }),
    unbind: (account: string) =>
      run({
        account,
        password: '',
        action: VerifyCodeAction.account_unbind,
        begin: (params) => new AccountUnBindSession(params).start(account, type),
        onError: (error, { isUnknown }) => fail(error, isUnknown, toast),
        onSuccess: async () => {
          const fresh = await firstValueFrom(AccountManager.shared.requestAccountInfo()).catch(() => undefined);
          if (signedInUserId() !== userId) return;
          const left = accounts.filter((each) => each.account !== account);
          forgetName(userId, left, fresh);
          toast($st('account_unbind_success'));
          closePages();
        },
      }),
  };
}
