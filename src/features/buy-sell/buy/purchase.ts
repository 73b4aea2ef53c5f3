import { $st } from '@/core/i18n/translate';
import type { SwapEstimate } from '@/core/swap/estimate';
import type { CardAccount } from '@/features/cards';
import { amountText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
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
  /** Nothing while there is no price. */
  estimate?: SwapEstimate;
  limits: PurchaseLimits;
  /** What is wrong with the amount. */
  error?: string;
}

/** The dollars come first, and the coin at the price of then: figures of now are only a hint. */
const isPaidFirst = (channel: PaymentMethodChannel | undefined): boolean =>
  channel === PaymentMethodChannel.BALANCE_ACH_STRIPE || channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;

/** What a purchase brings and costs. The form and the question before the order tell the same. */
export function purchaseFacts({ symbol, channel, amount, fee, estimate }: Purchase): MoneyFact[] {
  const coin = symbol.base;
  return [
    {
      name: 'get',
      title: $st(isPaidFirst(channel) ? 'buy_crypto_get_about' : 'buy_crypto_get'),
      value: amountText(amount && estimate?.quantityDisplay, coin, { exact: true }),
    },
    { name: 'price', title: $st('buy_crypto_price', { coin }), value: `${priceText(estimate?.price, symbol)} USD` },
    {
      name: 'fee',
      title: $st('buy_crypto_fee_row', { fee: feeRateText(fee) }),
      value: amountText(amount && SafeDecimal.mul(amount, fee), 'USD'),
    },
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
