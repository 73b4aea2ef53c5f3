import { usePageFocused } from '@/core/PageFocusManager';
import { percentText } from '@/lib/common/figures';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { CardTip } from '@/ui/rows/CardTip';

const PRICE_EVERY = 5000;

interface Props {
  bot: BotOrder;
  visible: boolean;
  /** Price at which the exchange closes the bot's position by force; 0 where it doesn't. */
  liquidatedPrice: number | undefined;
  /** The owner is warned when the price is nearer than this fraction of the liquidation price. */
  near: number;
  /** Text of the warning. Gets the distance of the price: "8.20%". */
  textOf: (distance: string) => string;
  /** Called when the user presses the warning. Opens the page on which they can avoid the liquidation. */
  onPress?: () => void;
  testID?: string;
}

/** Warns while the price is near the one at which a bot loses its position. */
export function LiquidationTip({ bot, visible, liquidatedPrice, near, textOf, ...tip }: Props) {
  const isActive = usePageFocused() && visible;
  const price = useTicker({ base: bot.base, quote: bot.quote, interval: PRICE_EVERY, isActive })?.latest;
  if (!price || !liquidatedPrice) return null;
  const distance = Math.abs(price - liquidatedPrice) / liquidatedPrice;
  return distance < near ? <CardTip {...tip} text={textOf(percentText(distance * 100))} /> : null;
}
