import { useEffect, useRef, useState } from 'react';
import { catchError, firstValueFrom, map, type Observable, of } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { type DateFormatter, useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { offerSupport } from '@/features/support';
import { hosts } from '@/lib/common/dependency';
import { DAY } from '@/lib/common/durations';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, flag, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { now } from '@/lib/common/serverTime';
import type { MessageKey } from '@/locales/en';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

const readRestriction = recordOf(
  { restrict_withdraw: flag, restrict_reason: text, restrict_expired_on: number },
  'restrict_withdraw',
);
/** Whether withdrawals are stopped for a while, since somebody else may be using the account. The end is in seconds. */
export type WithdrawRestrictData = ReadBy<typeof readRestriction>;

/** Texts for the reasons why withdrawals are stopped, by the service's word for each reason. */
const REASONS: Readonly<Record<string, MessageKey>> = {
  change_password: 'withdraw_forbidden_content_reset_password',
  confirm_otp: 'withdraw_forbidden_content_bind_otp',
  unbind_otp: 'withdraw_forbidden_content_unbind_otp',
  admin_unbind_otp: 'withdraw_forbidden_content_reset_otp',
  admin_unbind_acct: 'withdraw_forbidden_content_reset_account',
  remote_login: 'withdraw_forbidden_content_remote_login',
};

const checkWithdrawLimitData = (): Observable<WithdrawRestrictData> =>
  requestWithRetry(
    () =>
      ObservableUtils.getV2(`${hosts().accountHost}/user/has_high_risk`, undefined, undefined, true).pipe(
        map(expecting(readRestriction)),
      ),
    { name: 'checkWithdrawLimitData', maxRetryCount: 2 },
  );

/** Tells why withdrawals are stopped, and until when. Undefined for a reason that only support can tell. */
export function parseWithdrawContent(
  { restrict_reason = '', restrict_expired_on }: WithdrawRestrictData,
  $st: Translate,
  dates: DateFormatter,
): string | undefined {
  const reason = Object.hasOwn(REASONS, restrict_reason) && REASONS[restrict_reason];
  if (!reason) return undefined;
  const end = restrict_expired_on ? restrict_expired_on * 1000 : now() + DAY;
  return `${$st(reason)} ${$st('withdraw_forbidden_content_suffix', { time: dates.year_minute(end) })}`;
}

/**
 * Explains why withdrawals are stopped, or leads to support if only that can tell the reason. Completes when the user
 * has answered.
 */
export function tellRestriction(
  restriction: WithdrawRestrictData,
  $st: Translate,
  dates: DateFormatter,
): Observable<unknown> {
  const content = parseWithdrawContent(restriction, $st, dates);
  const title = $st('withdraw_restricted_title');
  if (content) {
    return commonAlertShowObserve({ title, content, singleButton: true, confirmTitle: $st('trade_got_it') });
  }
  return offerSupport({ title, content: $st('withdraw_forbidden_content_default') });
}

/**
 * Tells the user once for each visit if withdrawals are stopped, before they fill in a form. Returns a function that
 * the form calls before money is sent: it answers whether the user may go on, and first asks again if withdrawals were
 * stopped. Without an answer, the exchange decides.
 */
export function useWithdrawRestriction(): () => Promise<boolean> {
  const { userId } = useAccountInfo();
  const isFocused = usePageFocused();
  const $st = useStr();
  const dates = useDateFormatter();
  const [restriction, setRestriction] = useState<WithdrawRestrictData>();
  const isTold = useRef(false);
  useEffect(() => {
    if (!userId) return;
    const reading = checkWithdrawLimitData().subscribe({ next: setRestriction, error: () => {} });
    return () => reading.unsubscribe();
  }, [userId]);
  useEffect(() => {
    if (!restriction?.restrict_withdraw || !isFocused || isTold.current) return;
    isTold.current = true;
    tellRestriction(restriction, $st, dates).subscribe();
  }, [restriction, isFocused, $st, dates]);

  return async () => {
    if (!restriction?.restrict_withdraw) return true;
    const asking = ProgressHud.during(checkWithdrawLimitData()).pipe(
      catchError(() => of({ restrict_withdraw: false })),
      untilSignOut(),
    );
    // Undefined after a sign-out, so that the next user isn't asked the question that follows.
    const latest = await firstValueFrom(asking, { defaultValue: undefined });
    if (latest?.restrict_withdraw) await firstValueFrom(tellRestriction(latest, $st, dates));
    return latest?.restrict_withdraw === false;
  };
}
