import { $st } from '@/core/i18n/translate';
import type { SwapEstimate } from '@/core/swap/estimate';
import { type CardAccount, cardRateText } from '@/features/cards';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PaymentMethodChannel, PURCHASE_FEE } from '@/lib/trade/wireOneStep';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { feeRateText } from '../dealCost';
import type { PurchaseLimits } from './limits';

/** Content of the form for buying a coin, at the current price. */
export interface Purchase {
  symbol: SymbolRecord;
  /** Way to pay; undefined until there is one. */
  channel?: PaymentMethodChannel;
  /** The card that pays, if one does. */
  card?: CardAccount;
  /** Dollars, as typed. */
  amount: string;
  /** Part of the amount that the exchange keeps. */
  fee: number;
  /** Fee of the last payment by card, as a part of its amount. This payment will cost about the same. */
  cardFee?: string;
  /** What the amount brings; undefined while there is no price. */
  estimate?: SwapEstimate;
  limits: PurchaseLimits;
  /** What is wrong with the amount. */
  error?: string;
  /** Hint that helps the user to choose an amount. */
  hint?: string;
}

/**
 * Whether the dollars are paid first, and the coin is bought later at the price of that moment. Current figures are
 * then only a hint.
 */
const isPaidFirst = (channel: PaymentMethodChannel | undefined): boolean =>
  channel === PaymentMethodChannel.BALANCE_ACH_STRIPE || channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;

/** Dollars that are left to buy with, after the card's fee. */
export const leftByCard = (amount: string, cardFee: string | undefined): string =>
  cardFee ? SafeDecimal.mul(amount, new SafeDecimal(1).sub(cardFee)).toString() : amount;

/** Row for the fee of the card. Only the payment itself tells the fee, so the row shows that of the last payment. */
const cardFeeFact = (cardFee: string | undefined): MoneyFact => ({
  name: 'cardFee',
  title: $st('buy_crypto_card_fee'),
  value: cardFee ? $st('buy_crypto_card_fee_last', { fee: cardRateText(cardFee) }) : $st('buy_crypto_card_fee_later'),
});

/**
 * Rows that tell what a purchase brings and costs. The form and the question before the order show the same ones, but
 * for the price.
 */
export function purchaseFacts(
  { symbol, channel, amount, fee, cardFee, estimate }: Purchase,
  price = estimate?.price,
): MoneyFact[] {
  const coin = parseBaseDisplay(symbol.base);
  const isByCard = channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;
  return [
    {
      name: 'get',
      title: $st(isPaidFirst(channel) ? 'buy_crypto_get_about' : 'buy_crypto_get'),
      value: amountText(amount && estimate?.quantityDisplay, coin, { exact: true }),
    },
    { name: 'price', title: $st('buy_crypto_price', { coin }), value: priceWithCoin(price, 'USD', symbol) },
    {
      name: 'fee',
      title: $st(isByCard ? 'buy_crypto_own_fee' : 'buy_crypto_fee_row', { fee: feeRateText(fee) }),
      value: amountText(amount && SafeDecimal.mul(leftByCard(amount, cardFee), fee), 'USD'),
    },
    ...(isByCard ? [cardFeeFact(cardFee)] : []),
  ];
}

/** Request for a purchase that is paid from the balance. */
export const balanceBuyCryptoSubmitDataFormat = ({ symbol, amount }: Purchase, { quantity, price }: SwapEstimate) => ({
  buy_amount: quantity,
  buy_coin: symbol.base,
  buy_price: Number(price),
  channel: PaymentMethodChannel.BALANCE,
  // What the exchange really keeps differs by coin. The service wants this fee all the same.
  channel_fee: PURCHASE_FEE,
  fiat_amount: amount,
});
