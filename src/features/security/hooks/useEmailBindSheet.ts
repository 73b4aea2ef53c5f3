import { useCallback } from 'react';
import { CloudStats } from '@/core/config/CloudStats';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AccountType } from '@/lib/account/accountVocabulary';
import { CommonAlertSheet } from '@/ui/sheets/CommonAlertSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Texts that tell why the user needs an email address, for purposes other than trading. */
const REASONS = {
  taxReport: 'phone_account_bind_email_report_desc',
  bankPayment: 'phone_account_bind_email_payment_desc',
} as const;

/** Asks users who sign in by phone alone to add an email address before they go on. */
export function useEmailBindSheet(purpose?: keyof typeof REASONS): (onCancel?: () => void) => void {
  const $st = useStr();
  const appSheet = useAppSheet();
  return useCallback(
    (onCancel) => {
      const toTrade = CloudStats.shared.showTradeAlert
        ? 'phone_account_bind_email_desc'
        : 'phone_account_bind_email_forced_desc';
      CommonAlertSheet({
        appSheet,
        snapPoints: [337],
        title: $st('phone_account_bind_email_title'),
        content: $st(purpose ? REASONS[purpose] : toTrade),
        cancelTitle: $st('button_not_now'),
        confirmTitle: $st('phone_account_bind_email_btn'),
      }).subscribe((answer) => {
        if (answer === '0') onCancel?.();
        else navigate(MainRouterName.AccountBind, { bindType: AccountType.email });
      });
    },
    [$st, appSheet, purpose],
  );
}
