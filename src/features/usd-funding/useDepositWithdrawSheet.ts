/*
 * Gives three functions that lead to one sheet, which receives nothing but a title. All go through
 * `show`: without a userId the user is sent to sign in, otherwise the opening is reported and the
 * sheet waits behind the identity gate. useMemo keeps the functions the same until a dependency
 * changes.
 */
import { useMemo } from 'react';
import { useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { useKycGate } from '@/features/identity';
import { useComingSoonSheet } from '@/ui/sheets/useComingSoonSheet';

const REPORTS = { account: AppReportEventName.account_deposit, home: AppReportEventName.home_deposit } as const;

/** Opens the ways to bring US dollars in and to take them out; people who aren't signed in are asked to sign in. */
export function useDepositWithdrawSheet(from?: keyof typeof REPORTS) {
  const { userId } = useAccountInfo();
  const goToSignIn = useGotoSignInOrSignUp();
  const open = useComingSoonSheet();
  const whenVerified = useKycGate();
  const $st = useStr();
  return useMemo(() => {
    const show = (withdraws: boolean) => {
      if (!userId) {
        goToSignIn({ params: { lastScreen: 'wallet' } });
        return;
      }
      // Reported before the gate, so it counts the attempt even if whenVerified never runs its
      // callback. Without `from`, nothing is reported.
      if (from) void ReportManager.report(REPORTS[from]);
      whenVerified(() => open($st(withdraws ? 'balance_withdraw_usd_title' : 'balance_deposit_usd_title')));
    };
    return {
      showDepositSheet: () => show(false),
      showWithdrawSheet: () => show(true),
      showDepositWithdrawSheet: (defaultWithdraw = false) => show(defaultWithdraw),
    };
  }, [userId, from, goToSignIn, open, whenVerified, $st]);
}
