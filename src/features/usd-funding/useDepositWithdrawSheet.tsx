/*
 * Gives three functions that open the same sheet with a different title, starting direction and
 * choice of sides. All go through `show`, which turns signed-out users towards sign-in before
 * anything else happens. Deposits then open at once, while withdrawals first pass the
 * questionnaire gate. useMemo keeps the functions stable until the user, the origin or one of the
 * helpers changes.
 */
import { useMemo } from 'react';
import { useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { QuotaDirection } from '@/core/wallet/dollarChannels';
import { useQuestionnaireGate } from '@/features/identity';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { type DepositOptions, DepositWithdrawSheet, type SheetOrigin } from './lazySheet';

const REPORTS = { account: AppReportEventName.account_deposit, home: AppReportEventName.home_deposit } as const;

/**
 * Opens the sheet with the ways to deposit and withdraw US dollars. Users who aren't signed in are asked to sign in.
 */
export function useDepositWithdrawSheet(from?: SheetOrigin) {
  const { userId } = useAccountInfo();
  const goToSignIn = useGotoSignInOrSignUp();
  const whenAllowed = useQuestionnaireGate();
  const { open } = useSheetWithUI();
  const $st = useStr();
  return useMemo(() => {
    const show = (title: string, direction: QuotaDirection, hasBoth: boolean, options?: DepositOptions) => {
      if (!userId) {
        goToSignIn({ params: { lastScreen: 'wallet' } });
        return;
      }
      const openSheet = () => {
        // Reported inside openSheet, so a withdrawal that the questionnaire holds back isn't
        // counted as an opening.
        if (from) void ReportManager.report(REPORTS[from]);
        open({
          title,
          getContent: ({ onClose }) => (
            <DepositWithdrawSheet
              successButton={options?.successButton}
              direction={direction}
              hasBoth={hasBoth}
              from={from}
              onClose={onClose}
            />
          ),
          onClose: ({ onClose }) => onClose(),
        });
      };
      // The gate looks at the starting direction alone. A sheet with both sides that starts on
      // 'deposit' opens without the question, even though the user can switch to withdrawals in
      // it.
      if (direction === 'withdraw') whenAllowed(openSheet);
      else openSheet();
    };
    return {
      // Options exist for this function only; for the other two, successButton reaches the sheet
      // as undefined.
      showDepositSheet: (options?: DepositOptions) => show($st('balance_deposit_usd_title'), 'deposit', false, options),
      showWithdrawSheet: () => show($st('balance_withdraw_usd_title'), 'withdraw', false),
      showDepositWithdrawSheet: (defaultWithdraw = false) =>
        show($st('balance_deposit_and_withdraw'), defaultWithdraw ? 'withdraw' : 'deposit', true),
    };
  }, [userId, from, goToSignIn, whenAllowed, open, $st]);
}
