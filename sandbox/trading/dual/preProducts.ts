/*
 * Builds the list of daily reinvesting plans from the coin pairs that the shelf has a market for.
 * The coin plans come first, then two dollar plans that both borrow the first pair.
 */
import { DualCoinType, type WireDualPreProduct } from '@/lib/earn/wireDual';
import type { Shelf } from './shelf';

const LEAST = { base_min: '0.001', currency_min: '10' };

/**
 * Products that invest again each day: one for each coin, one for dollars, and an old one that takes no new
 * investments.
 */
export function preProducts(shelf: Shelf): WireDualPreProduct[] {
  const pairs = shelf.pairs().map((market) => ({ base: market.base.code, currency: market.quote.code }));
  // Only the first pair gets dollar plans, since their ids are made from the currency alone: a
  // second pair in USDT would repeat `USDT-pre`. Without any pair the result is an empty list.
  const [first] = pairs;
  const plans = pairs.map(({ base, currency }) => ({
    ...LEAST,
    ...{ base, currency, dual_type: DualCoinType.base },
    product_id: `${base}-pre`,
    title: `${base} take-profit plan`,
    description: 'Invests again each day until you end it',
    enabled: true,
  }));
  if (!first) return plans;
  const dollars = { ...LEAST, ...first, dual_type: DualCoinType.currency };
  return [
    ...plans,
    {
      ...dollars,
      product_id: `${first.currency}-pre`,
      title: `${first.base} savings plan`,
      description: `Buys ${first.base} when its price is low enough`,
      enabled: true,
    },
    {
      ...dollars,
      product_id: `${first.currency}-old`,
      title: `${first.base} savings plan of 2025`,
      description: 'Takes no more investments',
      enabled: false,
    },
  ];
}
