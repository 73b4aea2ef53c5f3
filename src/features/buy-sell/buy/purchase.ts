import { $st } from '@/core/i18n/translate';
import type { SwapEstimate } from '@/core/swap/estimate';
import { type CardAccount, cardRateText } from '@/features/cards';
import { amountText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { feeRateText } from '../dealCost';
import type { PurchaseLimits } from './limits';

/** What the form holds, at the price of now. */
export interface Purchase {
  symbol: SymbolRecord;
  /** Nothing before people have chosen how to pay. */
  channel?: PaymentMethodChannel;
  /** The one that pays, if one does. */
  card?: CardAccount;
  /** Dollars, as typed. */
  amount: string;
  /** The part of it that the exchange keeps. */
  fee: number;
  /** The part that the card's last payment cost: this one will cost about the same. */
  cardFee?: string;
  /** Nothing while there is no price. */
  estimate?: SwapEstimate;
  limits: PurchaseLimits;
  /** What is wrong with the amount. */
  error?: string;
  /** What helps to choose one. */
  hint?: string;
}

/** The dollars come first, and the coin at the price of then: figures of now are only a hint. */
const isPaidFirst = (channel: PaymentMethodChannel | undefined): boolean =>
  channel === PaymentMethodChannel.BALANCE_ACH_STRIPE || channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;

/** The dollars that there will be to buy with. */
export const leftByCard = (amount: string, cardFee: string | undefined): string =>
  cardFee ? SafeDecimal.mul(amount, new SafeDecimal(1).sub(cardFee)).toString() : amount;

/** Only the payment itself tells what it costs. */
const cardFeeFact = (cardFee: string | undefined): MoneyFact => ({
  name: 'cardFee',
  title: $st('buy_crypto_card_fee'),
  value: cardFee ? $st('buy_crypto_card_fee_last', { fee: cardRateText(cardFee) }) : $st('buy_crypto_card_fee_later'),
});

/** What a purchase brings and costs. The form and the question before the order tell the same, but for the price. */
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
    { name: 'price', title: $st('buy_crypto_price', { coin }), value: `${priceText(price, symbol)} USD` },
    {
      name: 'fee',
      title: $st(isByCard ? 'buy_crypto_own_fee' : 'buy_crypto_fee_row', { fee: feeRateText(fee) }),
      value: amountText(amount && SafeDecimal.mul(leftByCard(amount, cardFee), fee), 'USD'),
    },
    ...(isByCard ? [cardFeeFact(cardFee)] : []),
  ];
}

/** What a purchase from the balance is sent as. */
export const balanceBuyCryptoSubmitDataFormat = (
  { symbol, amount, fee }: Purchase,
  { quantity, price }: SwapEstimate,
) => ({
  buy_amount: quantity,
  buy_coin: symbol.base,
  buy_price: price,
  channel: PaymentMethodChannel.BALANCE,
  channel_fee: String(fee),
  fiat_amount: amount,
});
