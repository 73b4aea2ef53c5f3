import type { MessageKey } from '@/locales/en';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';

// Prices far from the market are allowed, but the user is asked whether they are meant.

/** Settings that look like a mistake. */
export const PriceNonComplianceType = {
  topNonCompliance: 0,
  bottomNonCompliance: 1,
  rangeNonCompliance: 2,
  tpNonCompliance: 3,
  slNonCompliance: 4,
  triggerPriceNonCompliance: 5,
} as const;
export type PriceNonComplianceType = (typeof PriceNonComplianceType)[keyof typeof PriceNonComplianceType];

/** Price of a grid that is checked. */
export const PriceCheckType = { tpPrice: 0, slPrice: 1, triggerPrice: 2, rangePrice: 3 } as const;
export type PriceCheckType = (typeof PriceCheckType)[keyof typeof PriceCheckType];

export interface PriceFinding {
  type: PriceNonComplianceType;
  /** Text for the user. */
  reason: string;
}

export type PriceCompliance = { result: true; info?: undefined } | { result: false; info: PriceFinding };

const COMPLIES: PriceCompliance = { result: true };
const MOST_TIMES = 10;
const LEAST_SHARE = '0.1';
const WIDEST = 100;

const finding = (type: PriceNonComplianceType, reason: string): PriceCompliance => ({
  result: false,
  info: { type, reason },
});

/** Price as a multiple of the current one. While the current price isn't known, no price is far from it. */
const ratio = (price: DecimalInput, currentPrice: DecimalInput): SafeDecimal =>
  new SafeDecimal(isSet(currentPrice) ? new SafeDecimal(price).div(currentPrice) : 1);

const isTooWide = (top: DecimalInput, bottom: DecimalInput): boolean =>
  isSet(bottom) && new SafeDecimal(top).gt(SafeDecimal.mul(bottom, WIDEST));

/** Checks the price range of a spot grid. */
export function priceRangeComplianceCheck(
  $st: TextLookup,
  currentPrice: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
): PriceCompliance {
  const { topNonCompliance, bottomNonCompliance, rangeNonCompliance } = PriceNonComplianceType;
  if (isTooWide(top, bottom)) return finding(rangeNonCompliance, $st('price_range_check_range_recommend'));
  if (ratio(bottom, currentPrice).gt(MOST_TIMES)) {
    return finding(bottomNonCompliance, $st('price_range_check_bottom_recommend'));
  }
  if (ratio(top, currentPrice).lt(LEAST_SHARE)) {
    return finding(topNonCompliance, $st('price_range_check_top_recommend'));
  }
  return COMPLIES;
}

interface PriceQuestion {
  $st: TextLookup;
  userPrice: DecimalInput;
  currentPrice: DecimalInput;
}

type Finder = (question: PriceQuestion, type: PriceNonComplianceType, key: MessageKey) => PriceCompliance;

/** Finding for a price that is too many times the current one; the text tells how many. */
const highFinding: Finder = ({ $st, userPrice, currentPrice }, type, key) => {
  const times = ratio(userPrice, currentPrice);
  return times.gt(MOST_TIMES) ? finding(type, $st(key, { diff: times.toDP(2).toString() })) : COMPLIES;
};

/** Finding for a price that is too small a part of the current one; the text tells the percentage. */
const lowFinding: Finder = ({ $st, userPrice, currentPrice }, type, key) => {
  const share = ratio(userPrice, currentPrice);
  return share.lt(LEAST_SHARE) ? finding(type, $st(key, { diff: share.toDP(4).mul(100).toString() })) : COMPLIES;
};

/** Checks the price range of a futures grid. */
export function gfPriceRangeComplianceCheck({
  $st,
  currentPrice,
  top,
  bottom,
}: Omit<PriceQuestion, 'userPrice'> & { top: DecimalInput; bottom: DecimalInput }): PriceCompliance {
  const { topNonCompliance, bottomNonCompliance, rangeNonCompliance } = PriceNonComplianceType;
  const lower = { $st, currentPrice, userPrice: bottom };
  const isTooHigh = highFinding(lower, bottomNonCompliance, 'grid_futures_price_tip_bottom_err_msg');
  if (!isTooHigh.result) return isTooHigh;
  const upper = { $st, currentPrice, userPrice: top };
  const isTooLow = lowFinding(upper, topNonCompliance, 'grid_futures_price_tip_top_err_msg');
  if (!isTooLow.result) return isTooLow;
  return isTooWide(top, bottom) ? finding(rangeNonCompliance, $st('price_range_check_range_recommend')) : COMPLIES;
}

export function tpPriceCheck({ trend, ...question }: PriceQuestion & { trend: GridFuturesTrend }): PriceCompliance {
  const type = PriceNonComplianceType.tpNonCompliance;
  if (trend === GridFuturesTrend.long) return highFinding(question, type, 'grid_futures_price_tip_tp_long_err_msg');
  return trend === GridFuturesTrend.short
    ? lowFinding(question, type, 'grid_futures_price_tip_tp_short_err_msg')
    : COMPLIES;
}

export function slPriceCheck({ trend, ...question }: PriceQuestion & { trend: GridFuturesTrend }): PriceCompliance {
  const type = PriceNonComplianceType.slNonCompliance;
  if (trend === GridFuturesTrend.long) return lowFinding(question, type, 'grid_futures_price_tip_sl_long_err_msg');
  return trend === GridFuturesTrend.short
    ? highFinding(question, type, 'grid_futures_price_tip_sl_short_err_msg')
    : COMPLIES;
}

export function triggerPriceCheck(question: PriceQuestion): PriceCompliance {
  const type = PriceNonComplianceType.triggerPriceNonCompliance;
  const isTooHigh = highFinding(question, type, 'grid_futures_price_tip_trigger_long_err_msg');
  return isTooHigh.result ? lowFinding(question, type, 'grid_futures_price_tip_trigger_short_err_msg') : isTooHigh;
}
