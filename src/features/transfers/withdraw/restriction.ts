import { useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { map } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import type { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { hosts } from '@/lib/common/dependency';
import { DAY } from '@/lib/common/durations';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, flag, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { now } from '@/lib/common/serverTime';
import type { MessageKey } from '@/locales/en';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

const readRestriction = recordOf(
  { restrict_withdraw: flag, restrict_reason: text, restrict_expired_on: number },
  'restrict_withdraw',
);
/** Whether withdrawals are stopped for a while, since somebody else could be at work. The end is in seconds. */
export type WithdrawRestrictData = ReadBy<typeof readRestriction>;

/** What can have been the reason, in the service's words. */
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

/** Why withdrawals are stopped, and until when; nothing for a reason that only support can tell. */
export function parseWithdrawContent(
  { restrict_reason = '', restrict_expired_on }: WithdrawRestrictData,
  $st: Translate,
  dates: DateFormatter,
): string | undefined {
  const reason = Object.hasOwn(REASONS, restrict_reason) && REASONS[restrict_reason];
  if (!reason) return undefined;
  const end = restrict_expired_on === undefined ? now() + DAY : restrict_expired_on * 1000;
  return `${$st(reason)} ${$st('withdraw_forbidden_content_suffix', { time: dates.year_minute(end) })}`;
}

/** Explains a restriction. Answers whether the user may try nevertheless: it can have ended since the page was opened. */
export function tellRestriction(
  restriction: WithdrawRestrictData,
  $st: Translate,
  dates: DateFormatter,
): Observable<boolean> {
  const content = parseWithdrawContent(restriction, $st, dates);
  const title = $st('withdraw_restricted_title');
  if (content) {
    const sheet = { title, content, singleButton: true, confirmTitle: $st('trade_got_it') };
    return commonAlertShowObserve(sheet).pipe(map(() => true));
  }
  return commonAlertShowObserve({
    title,
    content: $st('withdraw_forbidden_content_default'),
    cancelTitle: $st('button_not_now'),
    confirmTitle: $st('dw_warning_contact'),
  }).pipe(
    map((answer) => {
      if (answer === '1') navigate(MainRouterName.SupportPage);
      return false;
    }),
  );
}

/** The restriction of the user's withdrawals, read once for each visit. Without an answer the exchange has the last word. */
export function useWithdrawRestriction(): WithdrawRestrictData | undefined {
  const { userId } = useAccountInfo();
  const [restriction, setRestriction] = useState<WithdrawRestrictData>();
  useEffect(() => {
    if (!userId) return;
    const reading = checkWithdrawLimitData().subscribe({
      next: (answer) => setRestriction(answer.restrict_withdraw ? answer : undefined),
      error: () => {},
    });
    return () => reading.unsubscribe();
  }, [userId]);
  return restriction;
}
