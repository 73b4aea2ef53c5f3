import { BehaviorSubject, interval, map } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { AppState } from '@/core/store/AppState';
import { HOUR } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { AuthorizationText } from './parts/AuthorizationText';

const RENEWED_EVERY = 120_000;

/** "12/30/2026 13:05:09 (EST)": the processor's time, which is five hours behind UTC all year. */
function easternTime(time: number): string {
  const [day = '', clock = ''] = new Date(time - 5 * HOUR).toISOString().split('T');
  const [year, month, date] = day.split('-');
  return `${month}/${date}/${year} ${clock.slice(0, 8)} (EST)`;
}

/** Name and IP address of the user who signs. The name comes from the identity check. */
export function signer() {
  const { accountInfo, ipLocale } = AppState.getState();
  const { firstName, middleName, lastName } = accountInfo.kycData?.kycInfo?.userInfo ?? {};
  return { name: [firstName, middleName, lastName].filter(Boolean).join(' ') || '--', ip: ipLocale.data?.ip || '--' };
}

/** `confirmMoney` for a text that the user signs. The time in the text is renewed while they read. */
export async function confirmSigned(ask: (signedAt: number) => MoneyQuestion): Promise<boolean> {
  const time = new BehaviorSubject(now());
  const renewing = interval(RENEWED_EVERY).pipe(map(now)).subscribe(time);
  try {
    return await confirmMoney(ask, time);
  } finally {
    renewing.unsubscribe();
  }
}

/**
 * Lets the user authorize a payment from their bank. `send` then tells the bank to pay. Answers whether the bank was
 * told.
 */
export function askForAuthorization(amount: string, send: () => Promise<unknown>): Promise<boolean> {
  const { name, ip } = signer();
  const dollars = amountText(amount, 'USD', { exact: true });
  return confirmSigned((signedAt) => ({
    title: $st('stripe_authorize_title'),
    leaves: dollars,
    from: $st('stripe_authorize_from'),
    facts: [
      { name: 'fee', title: $st('stripe_authorize_fee'), value: '0 USD' },
      { name: 'get', title: $st('stripe_authorize_get'), value: dollars },
      { name: 'hold', title: $st('stripe_authorize_hold'), value: $st('stripe_authorize_hold_time') },
      { name: 'purpose', title: $st('stripe_authorize_purpose'), value: $st('stripe_authorize_purpose_text') },
      { name: 'name', title: $st('stripe_authorize_name'), value: name },
      { name: 'time', title: $st('stripe_authorize_time'), value: easternTime(signedAt) },
      { name: 'ip', title: $st('stripe_authorize_ip'), value: ip },
    ],
    warnings: [$st('stripe_authorize_warning')],
    children: <AuthorizationText />,
    action: $st('stripe_authorize_action'),
    send: async () => {
      await send();
      return true;
    },
  }));
}
