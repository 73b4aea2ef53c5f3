import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AccountType } from '@/lib/account/accountVocabulary';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';

const HEIGHT = 332;

function bindEmail(): void {
  navigate(MainRouterName.KycResultPage);
  navigate(MainRouterName.AccountBind, { bindType: AccountType.email });
}

/** Asks the user for an email address of their own: Apple's relay address no longer reaches them. */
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
