import { onSignOut, signedInUserId } from '@/core/account/signedInUser';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppDeviceInfo } from '@/core/native/deviceInfo';
import { isBeingProcessed, isWithdrawalForbidden, withdrawErrorText } from '@/core/wallet/walletErrors';
import { offerSupport } from '@/features/support';
import { useAccountSession } from '@/features/verification';
import { type AccountSessionParams, NO_MEANS } from '@/lib/account/AccountSession';
import type { DeviceInfo } from '@/lib/account/steps';
import type { BaseWithdrawSession } from '@/lib/account/transactionSessions';
import type { RequestFailure } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

interface Withdrawal<Result> {
  /** The service's word for what the user confirms. */
  action: string;
  /** Amount with its currency, such as "50 USDT". */
  leaves: string;
  begin: (params: AccountSessionParams<Result>, deviceInfo: DeviceInfo) => BaseWithdrawSession<Result>;
  /**
   * Called when the money is on its way, or may be after a lost answer. The form is emptied then, so that the user
   * doesn't send anything twice by mistake.
   */
  onGone: (isSure: boolean) => void;
  /** Called when the money is on its way and the user is still on the form's page. */
  onSent: () => void;
  openHistory: () => void;
}

/**
 * Sends a withdrawal, with everything that the exchange wants confirmed, and tells the user how it went. The promise
 * ends when the form's question can close: the first page of the confirmation is open, or all is over. Screens that use
 * this have to load the texts of "walletErrors" and "verification".
 */
export function useWithdrawSession() {
  const $st = useStr();
  const dates = useDateFormatter();
  const deviceInfo = useAppDeviceInfo();
  const { isRunning, run, closePages } = useAccountSession();

  const reasonOf = (error: RequestFailure): string => {
    const end = isRecord(error.data) ? Number(error.data.restrict_expired_on) : 0;
    return end > 0
      ? $st('withdraw_error_cause_high_risk_after', { time: dates.year_minute(end * 1000) })
      : withdrawErrorText(error, $st);
  };

  /** Offers support to users who can't confirm a withdrawal: another try would end the same way. */
  const tellOtherWays = () =>
    offerSupport({ title: $st('withdraw_no_means_title'), content: $st('withdraw_no_means_text') }).subscribe();

  const send = <Result>({ action, leaves, begin, onGone, onSent, openHistory }: Withdrawal<Result>) =>
    new Promise<void>((resolve) => {
      const user = signedInUserId();
      // The withdrawal can end after a sign-out. The next user shouldn't hear of it.
      const isTheirs = () => signedInUserId() === user;
      let session: BaseWithdrawSession<Result> | undefined;
      // Closes the questions at a sign-out. A user who signs in again could answer them, but nothing would come of it.
      const stopWaiting = onSignOut(closePages);
      const end = () => {
        stopWaiting();
        resolve();
      };
      run<Result>({
        action,
        begin: (params) => {
          const requestVerifyData: typeof params.requestVerifyData = (question) => {
            resolve();
            params.requestVerifyData(question);
          };
          session = begin({ ...params, requestVerifyData }, deviceInfo);
          return session;
        },
        onSuccess: () => {
          end();
          if (!isTheirs()) return;
          onGone(true);
          if (closePages()) onSent();
          else toast($st('withdraw_on_its_way', { amount: leaves }));
        },
        onError: (error, { isUnknown }) => {
          end();
          if (!isTheirs()) return;
          // The wallet can also say so before the withdrawal is sent: then nothing has left.
          const isProcessed = session?.isSent && isBeingProcessed(error);
          if (!isUnknown && !isProcessed) {
            if (error.code === NO_MEANS) tellOtherWays();
            else if (isWithdrawalForbidden(error)) {
              offerSupport({ title: $st('withdraw_restricted_title'), content: reasonOf(error) }).subscribe();
            } else toast(reasonOf(error));
            return;
          }
          onGone(false);
          tellOutcomeUnknown({
            title: $st('withdraw_unknown_title'),
            text: $st(isProcessed ? 'processing_error' : 'withdraw_unknown_text'),
            check: { text: $st('withdraw_success_btn'), open: openHistory },
          });
        },
        onCancel: end,
      });
    });
  return { isSending: isRunning, send };
}
