import { useMemo } from 'react';
import { useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { SendReceiveSheet } from './SendReceiveSheet';

const REPORTS = {
  account: {
    open: AppReportEventName.account_send_receive,
    receive: AppReportEventName.account_sr_receive,
    send: AppReportEventName.account_sr_send,
  },
  home: {
    open: AppReportEventName.home_send_receive,
    receive: AppReportEventName.home_sr_receive,
    send: AppReportEventName.home_sr_send,
  },
} as const;

/** Opens the sheet for sending and receiving crypto. Users who aren't signed in are asked to sign in. */
export function useSendReceiveSheet(from: keyof typeof REPORTS) {
  const { userId } = useAccountInfo();
  const goToSignIn = useGotoSignInOrSignUp();
  const { open } = useSheetWithUI();
  const $st = useStr();
  return useMemo(
    () => ({
      showSendReceiveSheet: () => {
        if (!userId) {
          goToSignIn({ params: { lastScreen: 'wallet' } });
          return;
        }
        void ReportManager.report(REPORTS[from].open);
        const report = (what: 'receive' | 'send') => {
          void ReportManager.report(REPORTS[from][what]);
          void ReportManager.report('usapp_visit_crypto', undefined, [DATA_REPORT_CHANNEL.enumMixpanel]);
        };
        open({
          title: $st('balance_send_and_receive'),
          getContent: ({ onClose }) => (
            <SendReceiveSheet
              onClose={onClose}
              onReceive={() => {
                onClose();
                navigate(MainRouterName.Deposit);
                report('receive');
              }}
              onSend={() => {
                onClose();
                navigate(MainRouterName.withdraw);
                report('send');
              }}
            />
          ),
          onClose: ({ onClose }) => onClose(),
        });
      },
    }),
    [userId, from, goToSignIn, open, $st],
  );
}
