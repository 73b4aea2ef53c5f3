import { useGlobalConfig } from '@/core/config/configFiles';
import { useSwapLimitByOrderBook } from '@/core/swap/swapLimits';
import { useUserAchStripeLimitConfig } from '@/core/wallet/dollarLimits';
import type { CardLimits } from '@/features/cards';
import { amountText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';

/** Limits of a purchase, in dollars. A limit that isn't known doesn't count: the exchange checks the purchase too. */
export interface PurchaseLimits {
  min: string;
  /** Largest amount of one payment. */
  max?: string;
  /** Amount that the chosen card can still pay for now. */
  left?: string;
  /** Dollars in the balance that pays. */
  available?: string;
  /** Amount that the order book can take near the current price. */
  book?: string;
}

const LEAST = '5';
const CENTS = 2;

const most = (...values: DecimalInput[]): string => SafeDecimal.max(...values.map((value) => value || 0)).toString();

/** Least amount of every purchase, in dollars. */
export const useLeastPurchase = (): string => useGlobalConfig((config) => config.buyCrypto?.balance?.minLimit) ?? LEAST;

/** Limits of a purchase, by the way in which it is paid. */
export function useBuyCryptoLimit(
  channel: PaymentMethodChannel | undefined,
  symbol: SymbolRecord | undefined,
  available: string | undefined,
  card: CardLimits,
): PurchaseLimits {
  const least = useLeastPurchase();
  const payment = useUserAchStripeLimitConfig();
  const isFromBalance = channel === PaymentMethodChannel.BALANCE;
  const book = useSwapLimitByOrderBook(isFromBalance ? symbol : undefined, true);
  if (channel === PaymentMethodChannel.BALANCE_ACH_STRIPE) {
    return { min: most(least, payment.min), max: payment.max };
  }
  if (channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT) {
    return { ...card, min: most(least, card.min) };
  }
  if (!isFromBalance) return { min: least };
  return {
    min: Number.isFinite(book?.min) ? most(least, book?.min ?? 0) : least,
    available,
    book: book && Number.isFinite(book.max) ? new SafeDecimal(book.max).toString() : undefined,
  };
}

/** Largest amount of a single purchase, in whole cents; undefined while no limit is known. */
export function mostToSpend({ max, left, available, book }: PurchaseLimits): string | undefined {
  const bounds = [max, left, available, book].filter((bound) => bound !== undefined);
  if (bounds.length === 0) return undefined;
  return SafeDecimal.min(...bounds)
    .toDecimalPlaces(CENTS, SafeDecimal.ROUND_DOWN)
    .toString();
}

/** Tells what is wrong with an amount. An empty one isn't wrong yet. */
export function purchaseError(amount: string, limits: PurchaseLimits, $st: TextLookup): string | undefined {
  if (amount === '') return undefined;
  const dollars = new SafeDecimal(amount);
  const text = (bound: string) => amountText(bound, 'USD');
  const { min, max, left, available, book } = limits;
  if (left !== undefined && dollars.gt(left)) {
    return $st('card_quota', { left: amountText(left, 'USD', { unit: false }) });
  }
  if (dollars.lt(min)) return $st('buy_crypto_error_least', { min: text(min) });
  if (available !== undefined && dollars.gt(available)) return $st('buy_crypto_error_balance');
  if (max !== undefined && dollars.gt(max)) return $st('buy_crypto_error_most', { max: text(max) });
  if (book !== undefined && dollars.gt(book)) return $st('buy_crypto_error_book', { max: text(book) });
  return undefined;
}
