import type { Translate } from '@/core/i18n/translate';
import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ConvertOrderRecord } from '@/lib/trade/api/oneStepOrders';
import type { BuyCryptoOrderRecord } from '@/lib/trade/api/purchases';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';

/** Result of an order that has changed one coin into another. Amounts are decimal texts. */
export interface Deal {
  base: string;
  quote: string;
  baseAmount?: string;
  quoteAmount?: string;
  /** Whether the user has given the quote coin. */
  isBuy: boolean;
  /** Part of the given amount that the exchange has kept. Only the form that placed the order knows it. */
  feeRate?: string;
}

/** `shownRate` is the fee rate that the form has shown. */
export const purchaseDeal = (order: BuyCryptoOrderRecord, shownRate?: number): Deal => ({
  base: order.buy_coin,
  quote: 'USD',
  baseAmount: order.buy_amount,
  quoteAmount: order.fiat_amount,
  isBuy: true,
  feeRate: shownRate?.toString(),
});

export const conversionDeal = (order: ConvertOrderRecord, shownRate?: number): Deal => ({
  base: order.base_coin,
  quote: order.quote_coin,
  baseAmount: order.base_amount,
  quoteAmount: order.quote_amount,
  isBuy: order.side === 'buy',
  feeRate: shownRate?.toString(),
});

export const feeRateText = (rate: DecimalInput): string => percentText(SafeDecimal.mul(rate, 100));

interface CostFact {
  name: string;
  title: string;
  value: string;
}

/** Rows that tell what one coin has cost or brought, with all that the exchange has kept, and how much that was. */
export function dealCost({ base, quote, baseAmount, quoteAmount, isBuy, feeRate }: Deal, $st: Translate): CostFact[] {
  const amount = SafeDecimal.known(baseAmount);
  const price = amount?.gt(0) && quoteAmount !== undefined ? new SafeDecimal(quoteAmount).div(amount) : undefined;
  const [given, coin] = isBuy ? [quoteAmount, quote] : [baseAmount, base];
  const facts = [
    {
      name: 'price',
      title: $st('buy_crypto_price', { coin: parseBaseDisplay(base) }),
      value: priceWithCoin(price, quote, { base, quote }),
    },
  ];
  if (feeRate) {
    facts.push({
      name: 'fee',
      title: $st('buy_crypto_fee_row', { fee: feeRateText(feeRate) }),
      value: amountText(given && SafeDecimal.mul(given, feeRate), parseBaseDisplay(coin)),
    });
  }
  return facts;
}
