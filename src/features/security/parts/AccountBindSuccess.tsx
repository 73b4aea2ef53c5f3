import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { AccountType } from '@/lib/account/accountVocabulary';
import { ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';
import { BoundView } from './BoundView';

interface Props {
  successTip: string;
  /** Whether the page is about an email address or a phone number. */
  accountType: AccountType;
  /** Number of email addresses and phone numbers with which the user signs in. */
  accountCount: number;
  otpBound: boolean;
  isBusy: boolean;
  unbindConfirm: () => void;
}

/**
 * Shows the phone number or email address with which the user signs in. They can remove it if the other one and an
 * authenticator guard the account.
 */
export function AccountBindSuccess({ accountType, accountCount, otpBound, unbindConfirm, ...props }: Props) {
  const $st = useStr();
  const theme = useTheme();
  const isEmail = accountType === AccountType.email;
  const releaseText = $st(isEmail ? 'account_unbind_email' : 'account_unbind_phone');
  const askToUnbind = () => {
    const missing = [
      accountCount < 2 &&
        $st(isEmail ? 'account_bind_phone_before_unbind_email' : 'account_bind_email_before_unbind_phone'),
      !otpBound && $st('account_bind_2fa_before_unbind'),
    ].filter(Boolean);
    if (missing.length > 0) {
      ShowRootSheetSingleAlert({
        title: $st('safe__hint_tip_title'),
        content: missing.join(' '),
        actions: [{ text: $st('trade_got_it') }],
      });
      return;
    }
    ShowRootSheetSingleAlert({
      title: $st('important_hint_tip_title'),
      content: $st('account_unbind_hint_content'),
      // The safe answer is the one that stands out.
      actions: [
        {
          text: $st('account_unbind_keep'),
          style: { backgroundColor: theme.colorPrimary },
          textStyle: { color: '#FFFFFF' },
        },
        {
          text: releaseText,
          onPress: unbindConfirm,
          style: { backgroundColor: theme.c_FFF1EA_26282C },
          textStyle: { color: theme.c_FF7028_FFFFFF },
        },
      ],
    });
  };
  return (
    <BoundView
      title={$st(isEmail ? 'account_email_added' : 'account_phone_added')}
      tip={props.successTip}
      releaseText={releaseText}
      isBusy={props.isBusy}
      onRelease={askToUnbind}
    />
  );
}
