import type { GlobalConfig } from '@/core/config/configFiles';
import type { Translate } from '@/core/i18n/translate';
import { convertOrdersFailReason } from '@/core/swap/swapDeal';
import { amountText } from '@/lib/common/figures';
import { isRecord } from '@/lib/common/isRecord';
import type { ConvertOrderRecord } from '@/lib/trade/api/oneStepOrders';
import { EOrderStatus } from '@/lib/trade/dollarMoves';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PaymentMethodChannel, TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { PAYMENT_NAMES } from '../buy/payments';
import { conversionDeal, type Deal, purchaseDeal } from '../dealCost';
import type { PaidPurchase } from './cardPayments';

/** Purchase, sale or conversion, as the history shows it. */
export interface HistoryOrder {
  id: string;
  status: string;
  /** Coin that the user gives, such as "USD". `to` is the one that they get. */
  from: string;
  to: string;
  given: string;
  /** Fee of a payment by card that is complete. `arrived` is what the payment has brought in dollars. */
  cardFee?: string;
  arrived?: string;
  /** Amount that the user gets. Until the order has ended, it is the expected one. */
  received: string;
  /** What the order has cost and brought, once it is done. */
  deal?: Deal;
  /** Why the order failed. */
  reason?: string;
  isRefusedByBank?: boolean;
  createdAt?: number;
  endedAt?: number;
  /** Way in which a purchase was paid. This field and the next ones are absent for sales and conversions. */
  payment?: string;
  freeAt?: number;
  account?: string;
}

const exact = (amount: string | undefined, coin: string): string =>
  amountText(amount, parseBaseDisplay(coin), { exact: true });
/**
 * Text for the amount that an order brings. Until the order is done, the services repeat the app's own estimate, with
 * dozens of decimals.
 */
const receivedText = (status: string, amount: string | undefined, coin: string): string =>
  amountText(amount, parseBaseDisplay(coin), { exact: status === TBuyCryptoOrderStatus.SUCCESS });
const endOf = (status: string, time: number | undefined) =>
  status === TBuyCryptoOrderStatus.PENDING ? undefined : time;

export function saleOrConversion(order: ConvertOrderRecord, $st: Translate): HistoryOrder {
  const { order_id: id, status, create_time: createdAt } = order;
  const base = { coin: order.base_coin, amount: order.base_amount };
  const quote = { coin: order.quote_coin, amount: order.quote_amount };
  const [from, to] = order.side === 'buy' ? [quote, base] : [base, quote];
  return {
    id,
    status,
    from: from.coin,
    to: to.coin,
    given: exact(from.amount, from.coin),
    received: receivedText(status, to.amount, to.coin),
    deal: status === TBuyCryptoOrderStatus.SUCCESS ? conversionDeal(order) : undefined,
    reason: status === TBuyCryptoOrderStatus.FAIL ? convertOrdersFailReason($st, order.fail_reason) : undefined,
    createdAt,
    endedAt: endOf(status, order.update_time),
  };
}

type AchTexts = NonNullable<NonNullable<GlobalConfig['errorMap']>['ach']>;

function achCause(failReason: string | undefined): string {
  try {
    const reason: unknown = JSON.parse(failReason || '{}');
    const ach = isRecord(reason) && isRecord(reason.ACH) ? reason.ACH : {};
    return typeof ach.failReason === 'string' ? ach.failReason : '';
  } catch {
    return '';
  }
}

/** Explains a bank's answer about a payment, in the configuration's words if it has some. */
function achErrorMsg(cause: string, texts: AchTexts, $st: Translate): string {
  if (!cause) return $st('swap_history_fail_tips');
  const known = texts.cardAsyncFailReason?.[cause];
  if (known) return known;
  const words = { ...texts.depOrderStatusTip, ...texts.depOrderFailReason };
  return $st('convert_history_bank_cause', { cause: words[cause] ?? cause });
}

const NAMES: Partial<Record<string, (typeof PAYMENT_NAMES)[keyof typeof PAYMENT_NAMES]>> = PAYMENT_NAMES;
const { BALANCE, ACH, BALANCE_ACH_STRIPE, BALANCE_CARD_CHECKOUT, WIRE_TRANSFER } = PaymentMethodChannel;
/** Ways to pay that bring the dollars to the balance first. If the purchase fails, the dollars stay there. */
const PAID_OUTSIDE: readonly (string | undefined)[] = [BALANCE_ACH_STRIPE, BALANCE_CARD_CHECKOUT];
/** Ways to pay inside the app. Such purchases name no bank account. */
const OWN_WAYS: readonly (string | undefined)[] = [BALANCE, ...PAID_OUTSIDE];

export function purchase(order: PaidPurchase, texts: AchTexts, $st: Translate): HistoryOrder {
  const { order_id: id, status, buy_coin: to, channel, fail_reason, cardPayment } = order;
  const isBank = channel === ACH;
  const name = NAMES[channel ?? ''];
  const hasFailed = status === TBuyCryptoOrderStatus.FAIL;
  const paid = cardPayment?.status === EOrderStatus.Complete ? cardPayment : undefined;
  const reason = () => {
    if (isBank) return achErrorMsg(achCause(fail_reason), texts, $st);
    return PAID_OUTSIDE.includes(channel) ? $st('buy_history_dollars_stay') : convertOrdersFailReason($st, fail_reason);
  };
  return {
    id,
    status,
    from: 'USD',
    to,
    given: exact(cardPayment?.amount ?? order.fiat_amount, 'USD'),
    cardFee: paid && exact(paid.fees, 'USD'),
    arrived: paid && exact(paid.arrives, 'USD'),
    received: receivedText(status, order.buy_amount, to),
    deal:
      status === TBuyCryptoOrderStatus.SUCCESS
        ? purchaseDeal({ ...order, fiat_amount: cardPayment?.arrives ?? order.fiat_amount })
        : undefined,
    reason: hasFailed ? reason() : undefined,
    isRefusedByBank: hasFailed && isBank,
    createdAt: order.create_time,
    endedAt: endOf(status, order.update_time),
    payment: name && $st(name),
    ...(OWN_WAYS.includes(channel) ? {} : { freeAt: order.withdrawable_time, account: order.account_number }),
    ...(channel === WIRE_TRANSFER && !order.account_number ? { account: '--' } : {}),
  };
}
