import { priceText } from '@/lib/common/figures';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

interface Condition {
  condition?: DecimalInput;
  /** 1 where the price has to rise. */
  conditionDirection?: number;
}

/** Which price a bot waits for. */
export const conditionText = (
  { baseDisplay: base, quote }: Pick<BotOrder, 'baseDisplay' | 'quote'>,
  { condition, conditionDirection }: Condition,
  $st: TextLookup,
): string =>
  $st(conditionDirection === 1 ? 'condition_grid_tip1' : 'condition_grid_tip', {
    base,
    price: priceText(condition, { exact: true }),
    quote,
  });

interface TypedTrigger {
  symbol: Pick<BotOrder, 'baseDisplay' | 'quote'>;
  triggerPrice?: string;
  triggerDirection?: string;
}

/** The same for a bot that is being set up; nothing where it starts right away. */
export const typedConditionText = (
  { symbol, triggerPrice, triggerDirection }: TypedTrigger,
  $st: TextLookup,
): string | undefined =>
  triggerDirection
    ? conditionText(symbol, { condition: triggerPrice, conditionDirection: Number(triggerDirection) }, $st)
    : undefined;
