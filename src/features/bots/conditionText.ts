import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { distantPrice } from './distantPrice';

interface Condition {
  condition?: DecimalInput;
  /** 1 if the bot waits for the price to rise to `condition`. */
  conditionDirection?: number;
}

/** Tells which price a bot waits for, and with the current price also how far away that is. */
export const conditionText = (
  { baseDisplay: base, quote }: Pick<BotOrder, 'baseDisplay' | 'quote'>,
  { condition, conditionDirection }: Condition,
  $st: TextLookup,
  currentPrice?: DecimalInput,
): string =>
  $st(conditionDirection === 1 ? 'condition_grid_tip1' : 'condition_grid_tip', {
    base,
    price: distantPrice(condition, quote, currentPrice, $st),
  });

interface TypedTrigger {
  symbol: Pick<BotOrder, 'baseDisplay' | 'quote'>;
  triggerPrice?: string;
  triggerDirection?: string;
  currentPrice: DecimalInput;
}

/** Tells which price a bot that is being set up will wait for; nothing if the bot starts right away. */
export const typedConditionText = (
  { symbol, triggerPrice, triggerDirection, currentPrice }: TypedTrigger,
  $st: TextLookup,
): string | undefined =>
  triggerDirection
    ? conditionText(
        symbol,
        { condition: triggerPrice, conditionDirection: Number(triggerDirection) },
        $st,
        currentPrice,
      )
    : undefined;
