import type { Translate } from '@/core/i18n/translate';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CardCharge } from '@/lib/trade/cards';

/** Amounts of a payment by card, in US dollars. Those that the service doesn't tell are absent. */
export interface CardReceipt {
  paid: string;
  fee?: string;
  arrived?: string;
}

/**
 * Collects the amounts of a payment from several answers, since not every answer names them. `ordered` is the amount
 * that the user has typed.
 */
export function receiptOf(ordered: string, answers: readonly CardCharge[]): CardReceipt {
  const told = (field: 'amount' | 'fee_amount') =>
    answers.map(({ payment_info }) => payment_info?.[field]).find((amount) => SafeDecimal.known(amount));
  const paid = told('amount') ?? ordered;
  const fee = told('fee_amount');
  return { paid, fee, arrived: fee && new SafeDecimal(paid).sub(fee).toString() };
}

const dollars = (amount: string | undefined) => amountText(amount, 'USD', { exact: true });

/** Text such as "97.50 USD arrived on your balance." */
export const arrivalText = ({ arrived }: CardReceipt, $st: Translate): string =>
  arrived ? $st('card_arrived', { amount: dollars(arrived) }) : $st('card_arrived_some');

/** Text such as "You paid 100 USD. The card's fee was 2.50 USD." */
export const costText = ({ paid, fee }: CardReceipt, $st: Translate): string =>
  [$st('card_paid', { paid: dollars(paid) }), fee && $st('card_fee_paid', { fee: dollars(fee) })]
    .filter(Boolean)
    .join(' ');
