import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import type { WireAmount } from '../../trade/wireRecords';

export type FuturesGridOrder = OrderOf<'gridV4Futures'>;

export type ReasonTexts = Readonly<Partial<Record<string, MessageKey>>>;

/** Why the exchange refuses something, by its word for it. What has no text of its own goes to support with its word. */
export function reasonText(reason: string | undefined, texts: ReasonTexts, $st: TextLookup): string {
  const key = reason !== undefined && Object.hasOwn(texts, reason) ? texts[reason] : undefined;
  return key ? $st(key) : $st('gf_futures_check_default_error_msg', { reason: reason ?? 'CHECK_FAILED' });
}

type Price = WireAmount | undefined;

/** Which prices close a position by force: a falling one that of a long grid, a rising one that of a short grid. */
export interface Sides {
  up: boolean;
  down: boolean;
}
export const liquidatedBy = (trend: string | undefined): Sides => ({
  up: trend !== GridFuturesTrend.long,
  down: trend !== GridFuturesTrend.short,
});

/** Where a rising price closes the position. The service sends 0 where none does: that is no price, but out of reach. */
export const upperLimit = (price: Price): SafeDecimal => {
  const limit = new SafeDecimal(price);
  return limit.gt(0) ? limit : new SafeDecimal(Number.POSITIVE_INFINITY);
};

/** Where a falling price closes the position; 0 where none does. */
export const lowerLimit = (price: Price): SafeDecimal => SafeDecimal.max(price, 0);
