import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import type { WireAmount } from '../../trade/wireRecords';

export type FuturesGridOrder = OrderOf<'gridV4Futures'>;

export type ReasonTexts = Readonly<Partial<Record<string, MessageKey>>>;

/**
 * Text for the exchange's reason to refuse something. For a reason without a text of its own, the user gets the
 * exchange's word as a code for support.
 */
export function reasonText(reason: string | undefined, texts: ReasonTexts, $st: TextLookup): string {
  const key = reason !== undefined && Object.hasOwn(texts, reason) ? texts[reason] : undefined;
  return key ? $st(key) : $st('gf_futures_check_default_error_msg', { reason: reason ?? 'CHECK_FAILED' });
}

type Price = WireAmount | undefined;

/**
 * Directions of the price that close a position by force: a falling price closes a long grid, a rising one a short
 * grid.
 */
export interface Sides {
  up: boolean;
  down: boolean;
}
export const liquidatedBy = (trend: string | undefined): Sides => ({
  up: trend !== GridFuturesTrend.long,
  down: trend !== GridFuturesTrend.short,
});

/**
 * Price at which a rising market closes the position. The service sends 0 where no price does that, which counts as out
 * of reach.
 */
export const upperLimit = (price: Price): SafeDecimal => {
  const limit = new SafeDecimal(price);
  return limit.gt(0) ? limit : new SafeDecimal(Number.POSITIVE_INFINITY);
};

/** Price at which a falling market closes the position; 0 where no price does that. */
export const lowerLimit = (price: Price): SafeDecimal => SafeDecimal.max(price, 0);
