import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS, type WireCardDeposit } from '@/lib/trade/wireDollars';
import { ACH_DEPOSIT_USAGE, ACH_PAYMENT_REFUSALS } from '@/lib/trade/wireLinkedBanks';
import { CODE_EXPIRED } from '../codes';
import type { Exchange } from '../exchange';
import { optionalText, textField, UnfitField } from '../fields';
import globalConfig from '../files/global_config.json';
import { type Call, Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { HELD_FOR_MS } from '../trading/dollarBooks';
import { linkedBankOf, refuseLink } from './linkedBanks';

/** Duration of a payment: banks are slow. */
const PAYMENT_MS = 3 * 86_400_000;
const PLAIN_AMOUNT = /^\d+(\.\d{1,2})?$/;
const DATE = /^\d{2}\/\d{2}\/\d{4}$/;
/** Number of fields in the agreement that users have signed. */
const SIGNED_FIELDS = 9;
/** Fee and limits of a payment, as the app tells them. */
const { fee: FEE, limit: LIMIT } = globalConfig.dw.d.cir_ach;

/** US dollars that a user's linked accounts may pay in ten days. */
const MOST = new SafeDecimal(10_000);
const MOST_WITHIN_MS = 10 * 86_400_000;

type Payment = WireCardDeposit & { readonly userId: string };
const paymentsOf = new WeakMap<Exchange, readonly Payment[]>();

/** US dollars that a user's linked accounts may still pay. */
export function leftFromLinkedBanks(exchange: Exchange, userId: string): SafeDecimal {
  const since = exchange.clock.now() - MOST_WITHIN_MS;
  return (paymentsOf.get(exchange) ?? [])
    .filter((each) => each.userId === userId && each.create_time > since && each.status !== 'FAILED')
    .reduce((left, { payment_info: { amount } }) => left.sub(amount), MOST);
}

/** Payments of US dollars from linked bank accounts. They arrive after some days, unless the bank returns them. */
export const linkedBankPayments: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const books = () => tradingOf(exchange).dollars;
  const payments: Payment[] = [];
  paymentsOf.set(exchange, payments);
  const usedCodes = new Set<string>();
  const refusals = new Map<string, string>();
  exchange.onReset(() => {
    payments.length = 0;
    usedCodes.clear();
    refusals.clear();
  });

  const tell = ({ userId, id, status, payment_info: { amount } }: Payment) => {
    const at = exchange.clock.now();
    for (const each of books().listeners) {
      each({ userId, id, type: 'DEPOSIT', amount, isDone: status === 'SUCCESS', at });
    }
  };
  const end = (payment: Payment) => {
    const { userId, payment_info: paid } = payment;
    const isReturned = books().paymentEnds.get(userId) === 'bounces';
    books().paymentEnds.delete(userId);
    const now = exchange.clock.now();
    payment.update_time = now;
    if (isReturned) Object.assign(payment, { status: 'FAILED', fail_reason: 'PAYMENT_RETURNED' });
    else {
      Object.assign(payment, { status: 'SUCCESS', withdrawable_time: now + HELD_FOR_MS.bank });
      books().bringIn(userId, new SafeDecimal(paid.amount), new SafeDecimal(paid.fee_amount ?? 0), 'bank');
    }
    tell(payment);
  };

  routes.get(
    host + DOLLAR_PATHS.achDeposits,
    ({ account }) => ({
      records: payments.filter(({ userId }) => userId === account.userId).map(({ userId, ...record }) => record),
    }),
    { signed: true },
  );
  routes.post(
    host + DOLLAR_PATHS.achDeposits,
    ({ account, body }) => {
      const bank = linkedBankOf(exchange, account, body.ach_account_id);
      if (bank.status === 'REAUTHENTICATION') throw refuseLink('CIRCLE_ACH_RE_AUTHENTICATION');
      if (bank.status !== 'SUCCESS' || bank.channel !== body.channel) throw refuseLink('CIRCLE_ACH_ACCOUNT_INVALID');
      const amount = amountIn(body);
      if (amount.gt(leftFromLinkedBanks(exchange, account.userId))) throw refuseLink('CIRCLE_PARAMETER_ERROR');
      useCode(exchange, usedCodes, account.email, body);
      const refusal = refusals.get(account.userId);
      refusals.delete(account.userId);
      if (refusal) throw refuseLink(refusal);

      const now = exchange.clock.now();
      const payment: Payment = {
        userId: account.userId,
        id: `achlink${payments.length + 1}`,
        create_time: now,
        update_time: now,
        status: 'PENDING',
        payment_info: {
          account_no: bank.account_number,
          amount: amount.toString(),
          fee_amount: String(FEE.default),
          currency: 'USD',
        },
      };
      payments.unshift(payment);
      tell(payment);
      exchange.clock.after(PAYMENT_MS, () => end(payment));
      return {};
    },
    { tokens: 'spot' },
  );

  /** Refuses a user's next payment from a linked account. The command `payments` sets how one ends at the bank. */
  exchange.command('linkedBankPayments', (body) => {
    const refusal = ACH_PAYMENT_REFUSALS.find((each) => each === body.refuse);
    if (!refusal) throw new UnfitField('refuse', ACH_PAYMENT_REFUSALS.join(', '));
    refusals.set(exchange.accountFor(body).userId, refusal);
    return {};
  });
};

/** Amount of a payment, which the app must offer and the user must have signed. */
function amountIn(body: Call['body']): SafeDecimal {
  const text = textField(body, 'amount');
  const amount = new SafeDecimal(PLAIN_AMOUNT.test(text) ? text : 0);
  const signed: unknown = JSON.parse(textField(body, 'agreement'));
  const isSigned =
    Array.isArray(signed) && signed.length === SIGNED_FIELDS && DATE.test(optionalText(body, 'authorization_date'));
  if (!isSigned || amount.lt(LIMIT.min) || amount.gt(LIMIT.max)) throw refuseLink('CIRCLE_PARAMETER_ERROR');
  return amount;
}

/** Checks the code of a payment. Each code confirms only one. */
function useCode({ codes }: Exchange, used: Set<string>, email: string, body: Call['body']): void {
  const id = textField(body, 'email_code_id');
  if (used.has(id)) throw new Refusal(CODE_EXPIRED, 'The verification code has been used');
  codes.check(id, email, ACH_DEPOSIT_USAGE, optionalText(body, 'email_code'));
  used.add(id);
}
