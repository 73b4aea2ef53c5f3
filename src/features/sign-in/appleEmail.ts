import { accountDataOf } from '@/core/account/useAccount';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';
import { AccountType } from '@/lib/account/accountVocabulary';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';

const HEIGHT = 332;

function bindEmail(): void {
  const [email, , account, accountType] = accountDataOf(AppState.getState().accountInfo);
  const bindState = accountType === AccountType.email || email;
  navigate(MainRouterName.KycResultPage);
  navigate(MainRouterName.AccountBind, { account, accountType, bindType: AccountType.email, bindState });
}

/** Asks for an address of the user's own: Apple's relay no longer reaches them. */
export const askForRealEmail = () =>
  ShowRootSheetSingleAlert({
    snapPoints: [HEIGHT],
    dismissOnPanDown: false,
    title: $st('apple_email_need_change_title'),
    content: $st('apple_email_need_change'),
    actions: [
      { text: $st('apple_email_need_change_cancel') },
      { text: $st('apple_email_need_change_reset'), onPress: bindEmail },
    ],
  });

/** Tells a user whose identity can't sign in because its relay address has changed. */
export const tellOfChangedEmail = () =>
  ShowRootSheetSingleAlert({
    snapPoints: [HEIGHT],
    dismissOnPanDown: false,
    title: $st('waring'),
    content: $st('apple_email_change_title'),
    actions: [{ text: $st('apple_email_need_change_cancel') }],
  });
