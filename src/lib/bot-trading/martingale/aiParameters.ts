/*
 * Turns a suggestion, whose ratios are fractions, into the texts a form holds, where ratios are
 * percentages. A step in the quote coin stays a plain amount; multiplied by 100 like the others it
 * would be a hundred times too large.
 */
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { WireMartingaleAdvice } from '../../trade/wireAdvice';
import { MartingalePriceScaleType } from '../../trade/wireBotSettings';
import type { MartingaleSettings } from './MartingaleAppProcessor';

const percent = (fraction: WireMartingaleAdvice['take_profit_ratio']): string =>
  NumberCommonUtils.effectiveDecimal(SafeDecimal.mul(fraction, 100), 1);

/** Suggested settings as a form has them. A step in the quote coin isn't a percentage. */
export function adviceSettings(
  advice: WireMartingaleAdvice,
): Pick<MartingaleSettings, 'priceScaleType' | 'takeProfitRatio'> &
  Record<'priceScaleParams' | 'safetyOrders' | 'volume_scale', string> {
  const { price_scale_param: step } = advice;
  // Any other type, not just `percentage`, ends up as `percentage` with its step multiplied by
  // 100, so 0.02 becomes 2 percent.
  const isFixed = advice.price_scale_type === MartingalePriceScaleType.fixed_num;
  return {
    priceScaleType: isFixed ? MartingalePriceScaleType.fixed_num : MartingalePriceScaleType.percentage,
    priceScaleParams: isFixed ? new SafeDecimal(step).toString() : percent(step),
    takeProfitRatio: percent(advice.take_profit_ratio),
    safetyOrders: String(advice.safety_orders),
    volume_scale: String(advice.volume_scale),
  };
}
