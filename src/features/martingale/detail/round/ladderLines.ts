import type { MTGLadderOrder, PlannedOrders, RoundFigures } from '@/lib/bot-trading/martingale/round';
import type { MartingaleRound } from '@/lib/trade/api/martingaleRounds';
import type { MessageKey } from '@/locales/en';

type LineKind = 'buy' | 'sale' | 'bought' | 'price';

/** A line of the price ladder: an order of the round, or the current price among them. */
export interface LadderLine {
  key: string;
  kind: LineKind;
  /** Absent while it can't be known: a planned buy has no price until the buy before it is made. */
  price?: number;
  label: MessageKey;
  amount: number;
  /** The order isn't in the order book yet: the bot places it when the time has come. */
  isPlanned: boolean;
  /** The bot follows the price, and acts once it turns. */
  isTracking: boolean;
}

type Trails = Pick<MartingaleRound, 'takeProfitTriggerPrice' | 'priceScaleTriggerPrice'>;

function labelOf({ side, done, smart }: MTGLadderOrder): MessageKey {
  const isBuy = side === 'buy';
  if (!smart && done) return 'mtg_order_bought';
  if (!smart) return isBuy ? 'mtg_order_buys' : 'mtg_order_sells';
  if (done) return isBuy ? 'mtg_smart_open_orders_trigger_buy_done' : 'mtg_smart_open_orders_trigger_sell_done';
  return isBuy ? 'mtg_smart_open_orders_trigger_buy' : 'mtg_smart_open_orders_trigger_sell';
}

function kindOf({ side, done, smart }: MTGLadderOrder): LineKind {
  if (done && !smart) return 'bought';
  return side === 'buy' ? 'buy' : 'sale';
}

/** The order's price. Once the bot follows the price for this order, the price at which the bot began to follow. */
function priceOf({ side, price, done, smart }: MTGLadderOrder, trails: Trails): number | undefined {
  const begun = side === 'buy' ? trails.priceScaleTriggerPrice : trails.takeProfitTriggerPrice;
  if (smart && done && begun) return Number(begun);
  return price > 0 ? price : undefined;
}

const toLine = (order: MTGLadderOrder, index: number, trails: Trails): LadderLine => ({
  key: `${order.smart ? 'planned' : 'order'}-${order.side}-${index}`,
  kind: kindOf(order),
  price: priceOf(order, trails),
  label: labelOf(order),
  amount: order.amount || order.filled_amount,
  isPlanned: order.smart,
  isTracking: order.smart && order.done,
});

/**
 * The round's orders and the current price, the highest first. Orders without a price yet stand last, in their given
 * order.
 */
export function ladderLines(
  { allOrders }: Pick<RoundFigures, 'allOrders'>,
  planned: Pick<PlannedOrders, 'sells' | 'buys'>,
  trails: Trails,
  currentPrice: number | undefined,
): LadderLine[] {
  const lines = [...allOrders, ...planned.sells, ...planned.buys].map((order, index) => toLine(order, index, trails));
  const now: LadderLine = {
    key: 'price',
    kind: 'price',
    price: currentPrice,
    label: 'mtg_current_price',
    amount: 0,
    isPlanned: false,
    isTracking: false,
  };
  return [...lines, ...(currentPrice ? [now] : [])].sort((one, other) => (other.price ?? 0) - (one.price ?? 0));
}
