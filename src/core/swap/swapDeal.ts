import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { isRecord } from '@/lib/common/isRecord';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import type { ConvertOrderMode, ConvertOrderRequest } from '@/lib/trade/wireOneStep';
import type { Translate } from '../i18n/translate';
import type { SwapEstimate } from './estimate';
import type { SwapLimits } from './swapLimits';

/** Contents of the form that converts coins, at current prices. */
export interface SwapDeal {
  from: string;
  to: string;
  symbol: SymbolRecord;
  isBuy: boolean;
  /** Amount of the coin `from`, as the user typed it. */
  amount: string;
  /** The part of the amount that the exchange keeps. */
  spread: number;
  /** What the user gets; nothing while there is no price. */
  estimate?: SwapEstimate;
  /** Text that says what is wrong with the amount. */
  error?: string;
}

/**
 * The largest amount that the user can give at once, with the decimals that the coin takes; nothing while the balance
 * isn't known.
 */
export function mostToGive(available: string | undefined, max: DecimalInput, decimals: number): string | undefined {
  if (available === undefined) return undefined;
  return SafeDecimal.min(available, max).toDecimalPlaces(decimals, SafeDecimal.ROUND_DOWN).toString();
}

interface Bounds {
  coin: string;
  /** The user's balance of the coin; nothing while it isn't known. */
  available?: string;
  limits?: SwapLimits;
}

/** Text that says what is wrong with an amount. An empty amount isn't wrong yet. */
export function swapError(amount: string, { coin, available, limits }: Bounds, $st: Translate): string | undefined {
  if (amount === '') return undefined;
  const given = new SafeDecimal(amount);
  const { min = 0, max = Number.POSITIVE_INFINITY } = limits ?? {};
  const text = (bound: DecimalInput) => amountText(bound, parseBaseDisplay(coin), { exact: true });
  if (given.lt(min)) return $st('convert_error_least', { min: text(min) });
  if (available !== undefined && given.gt(available)) return $st('convert_error_balance');
  if (given.gt(max)) return $st('convert_error_most', { max: text(max) });
  return undefined;
}

interface SwapFact {
  name: string;
  title: string;
  value: string;
}

/**
 * Lines that say what the user gets and pays. The form and the question before the order show the same lines, except
 * for the price.
 */
export function swapFacts(
  { from, to, symbol, amount, spread, estimate }: SwapDeal,
  $st: Translate,
  price = estimate?.price,
): SwapFact[] {
  const { base, quote } = symbol;
  const fee = percentText(SafeDecimal.mul(spread, 100));
  return [
    {
      name: 'get',
      title: $st('convert_get'),
      value: amountText(estimate?.quantityDisplay, parseBaseDisplay(to), { exact: true }),
    },
    {
      name: 'price',
      title: $st('convert_price', { coin: parseBaseDisplay(base) }),
      value: priceWithCoin(price, quote, symbol),
    },
    {
      name: 'fee',
      title: $st('convert_fee', { fee }),
      value: amountText(amount && SafeDecimal.mul(amount, spread), parseBaseDisplay(from)),
    },
  ];
}

/** Request for an order: the amount that the user typed, and the amount that they were shown for it. */
export function swapRequest(deal: SwapDeal, { quantity }: SwapEstimate, mode: ConvertOrderMode): ConvertOrderRequest {
  const { symbol, isBuy, amount } = deal;
  return {
    side: isBuy ? 'buy' : 'sell',
    base_coin: symbol.base,
    quote_coin: symbol.quote,
    base_amount: isBuy ? quantity : amount,
    quote_amount: isBuy ? amount : quantity,
    mode,
  };
}

const REASONS = {
  'CreateTradeOrder err': 'swap_history_fail_tips_create_trade_order_err',
  'balance not enough': 'swap_history_fail_tips_balance_not_enough',
} as const;

function innerReason(failReason: string | undefined): unknown {
  try {
    const reason: unknown = JSON.parse(failReason || '{}');
    return isRecord(reason) ? reason.innerReason : undefined;
  } catch {
    return undefined;
  }
}

/** Text that tells the user why an order failed. The service names its reasons in a JSON text. */
export function convertOrdersFailReason($st: Translate, failReason?: string): string {
  const known = Object.entries(REASONS).find(([word]) => word === innerReason(failReason));
  return $st(known ? known[1] : 'convert_order_failed');
}
