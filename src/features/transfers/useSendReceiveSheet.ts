import { useMemo } from 'react';
import { useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { useKycGate } from '@/features/identity';
import { useComingSoonSheet } from '@/ui/sheets/useComingSoonSheet';

const REPORTS = {
  account: AppReportEventName.account_send_receive,
  home: AppReportEventName.home_send_receive,
} as const;

/** Opens the choice between sending and receiving crypto; people who aren't signed in are asked to sign in. */
export function useSendReceiveSheet(from: keyof typeof REPORTS) {
  const { userId } = useAccountInfo();
  const goToSignIn = useGotoSignInOrSignUp();
  const open = useComingSoonSheet();
  const whenVerified = useKycGate();
  const $st = useStr();
  return useMemo(
    () => ({
      showSendReceiveSheet: () => {
        if (!userId) {
          goToSignIn({ params: { lastScreen: 'wallet' } });
          return;
        }
        void ReportManager.report(REPORTS[from]);
        whenVerified(() => open($st('balance_send_and_receive')));
      },
    }),
    [userId, from, goToSignIn, open, whenVerified, $st],
  );
}
