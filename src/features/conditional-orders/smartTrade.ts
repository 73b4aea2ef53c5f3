import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import type { MessageKey } from '@/locales/en';

export type SmartTrade = OrderOf<'smartTrade'>;

const { smart_trade_buy_only, smart_trade_sell_only } = SmartTradeType;

/** A price that was set for the trade. */
interface SetPrice {
  name: 'buy' | 'trigger' | 'stop';
  title: MessageKey;
  price: number;
  isReached: boolean;
}

/** All prices that were set for a trade, in the order in which the trade reaches them. */
export function pricesOf({ msg, exchangeSmartTradeOrder: order }: SmartTrade): readonly SetPrice[] {
  const { smartType, buy, trigger, lossStop, triggerTime, buyAmountFilled } = order;
  const isBought = buyAmountFilled > 0;
  const isTriggered = triggerTime > 0 || msg === OrderClosedReason.profitStop;
  const prices: SetPrice[] =
    smartType === smart_trade_buy_only
      ? [{ name: 'trigger', title: 'conditional_card_trigger', price: buy, isReached: isTriggered || isBought }]
      : [
          { name: 'buy', title: 'conditional_card_buy_price', price: buy, isReached: isBought },
          {
            name: 'trigger',
            title: smartType === smart_trade_sell_only ? 'conditional_card_trigger' : 'conditional_card_profit',
            price: trigger,
            isReached: isTriggered,
          },
          {
            name: 'stop',
            title: 'conditional_card_stop',
            price: lossStop,
            isReached: msg === OrderClosedReason.lossStop,
          },
        ];
  return prices.filter(({ price }) => price > 0);
}

/** How far the price has to turn, as a fraction; 0 if the order trades right at its price. */
export const turnOf = ({ exchangeSmartTradeOrder: order }: SmartTrade): number =>
  order.smartType === smart_trade_buy_only ? order.trailingBuyPercent : order.trailingPercentage;

interface Traded {
  amount: number;
  /** Average price. */
  price: number;
}

/** What the trade has bought and sold so far; nothing for a part that hasn't begun. */
export function tradesOf({ exchangeSmartTradeOrder: order }: SmartTrade): { bought?: Traded; sold?: Traded } {
  const { smartType, amount, buyAmountFilled, buyCost, sellPrice } = order;
  const had = smartType === smart_trade_sell_only ? amount : buyAmountFilled;
  return {
    bought:
      buyAmountFilled > 0
        ? { amount: buyAmountFilled, price: new SafeDecimal(buyCost).div(buyAmountFilled).toNumber() }
        : undefined,
    sold: sellPrice > 0 && had > 0 ? { amount: had, price: sellPrice } : undefined,
  };
}

/** Largest part of the bought coins that a fee takes. If no more than that is missing, the order is filled. */
const FEE_PART = 0.002;

/** Coins and money that the running trade holds. */
export function coinsOf({ exchangeSmartTradeOrder: order }: SmartTrade): { baseAmount: number; quoteAmount: number } {
  const { smartType, amount, buy, buyAmountFilled: bought, totalInvest } = order;
  if (smartType === smart_trade_sell_only) return { baseAmount: amount, quoteAmount: 0 };
  if (bought === 0) return { baseAmount: 0, quoteAmount: totalInvest };
  const isLimit = smartType !== smart_trade_buy_only && buy > 0;
  const missing = isLimit && bought < amount * (1 - FEE_PART) ? new SafeDecimal(amount).sub(bought) : 0;
  return { baseAmount: bought, quoteAmount: SafeDecimal.mul(missing, buy).toNumber() };
}

/** Whether the trade both buys and sells, so that it has a profit in the quote coin. */
export const hasProfit = ({ exchangeSmartTradeOrder: { smartType } }: SmartTrade): boolean =>
  smartType !== smart_trade_buy_only && smartType !== smart_trade_sell_only;
