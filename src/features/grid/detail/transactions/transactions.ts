import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderPair } from '@/lib/trade/botAnswers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';

export interface GridTransaction extends OrderPair {
  id: string;
  lastTradeTimestamp: number;
  /** Profit after fees, in the coin that the grid earns; nothing while one side is missing. */
  profit?: number;
  /**
   * Number of a completed pair, counted from the grid's first one; other pairs have 0. Absent for the first grids,
   * which don't number their pairs.
   */
  index?: number;
}

interface Earnings {
  /** How many pairs the grid has completed in all. */
  completed: number;
  /** Price of the base coin, for grids that count their profit in it. */
  basePrice?: number;
  /** Price of the coins that the grid began with, for the first grids. */
  initPrice?: number;
}

/**
 * Key of a pair. A buy keeps its place when its sale joins it. A buy that stands for coins from the opening has no id
 * of its own.
 */
export const idOf = ({ buyOrder, sellOrder }: OrderPair): string => buyOrder?.id || sellOrder?.id || '';

function profitOf({ buyOrder, sellOrder }: OrderPair, basePrice: number | undefined): number | undefined {
  if (!buyOrder || !sellOrder) return undefined;
  const [buy, sell] = [buyOrder.exchangeCustomOrder, sellOrder.exchangeCustomOrder];
  const inQuote = new SafeDecimal(sell.filled_value).sub(buy.filled_value).sub(sell.feeInQuote).sub(buy.feeInQuote);
  const profit = basePrice === undefined ? inQuote : inQuote.div(basePrice);
  return profit.isFinite() ? profit.toNumber() : undefined;
}

const FIRST_WITHOUT_PROFIT = [PairedInfoTag.STOP_MARKET_ORDER, PairedInfoTag.BALANCE_ORDER];

/**
 * Profit of a pair in one of the first grids. These sold other amounts than they had bought, and their opening had no
 * buy of its own. Their tags can go on behind the known words: "init_sell_3".
 */
function firstProfitOf({ tag = '', buyOrder, sellOrder }: OrderPair, initPrice: number): number | undefined {
  const isTagged = (word: string) => String(tag).startsWith(word);
  if (!sellOrder || FIRST_WITHOUT_PROFIT.some(isTagged)) return undefined;
  const isFromStart = isTagged(PairedInfoTag.INIT_SELL);
  const { amount, filled_value, feeInQuote } = sellOrder.exchangeCustomOrder;
  const price = isFromStart ? initPrice : buyOrder?.exchangeCustomOrder.avgDealPrice;
  if (!price) return undefined;
  const buyFee = isFromStart ? 0 : (buyOrder?.exchangeCustomOrder.feeInQuote ?? 0);
  return new SafeDecimal(filled_value).sub(SafeDecimal.mul(price, amount)).sub(feeInQuote).sub(buyFee).toNumber();
}

/** A grid's pairs, the latest first, with their profits and numbers. */
export function transactionsOf(
  pairs: readonly OrderPair[],
  { completed, basePrice, initPrice }: Earnings,
): GridTransaction[] {
  let next = completed;
  return pairs.map((pair) => {
    const isFirst = initPrice !== undefined;
    const profit = isFirst ? firstProfitOf(pair, initPrice) : profitOf(pair, basePrice);
    const number = profit === undefined ? 0 : next--;
    return {
      ...pair,
      id: idOf(pair),
      profit,
      index: isFirst ? undefined : number,
      lastTradeTimestamp: Math.max(pair.buyOrder?.lastTradeTime ?? 0, pair.sellOrder?.lastTradeTime ?? 0),
    };
  });
}

const WITHOUT_COUNTERPART: readonly unknown[] = [PairedInfoTag.INIT_SELL, PairedInfoTag.BALANCE_ORDER];

/** Text about what an incomplete pair waits for, or would have waited for; nothing where there is nothing to say. */
export function getTobeSoldText(
  { tag, buyOrder, sellOrder }: OrderPair,
  { orderType, isRunning }: Pick<BotOrder, 'orderType' | 'isRunning'>,
): MessageKey | undefined {
  if (WITHOUT_COUNTERPART.includes(tag) || (buyOrder && sellOrder)) return undefined;
  if (orderType === ExchangeOrderType.gridFuture) {
    return isRunning ? 'trade_future_transaction_to_be_stopped' : 'grid_future_transaction_cancel';
  }
  if (buyOrder) return isRunning ? 'grid_transaction_to_be_sold' : 'grid_transaction_cancel';
  return isRunning ? 'grid_transaction_to_be_bought' : 'grid_transaction_cancel_buy';
}

/**
 * Whether a pair trades coins that were the bot's from the start. The price at which they were bought isn't that of a
 * single buy.
 */
export const isFromOpening = ({ buyOrder, sellOrder }: OrderPair): boolean =>
  [buyOrder?.tag, sellOrder?.tag].includes(PairedInfoTag.VIRTUAL_OPEN) || sellOrder?.tag === PairedInfoTag.INIT_SELL;

/** Whether a sale belongs to the pair at all. */
export const hasSale = ({ tag }: OrderPair): boolean =>
  tag !== PairedInfoTag.STOP_MARKET_ORDER && tag !== PairedInfoTag.BALANCE_ORDER;
