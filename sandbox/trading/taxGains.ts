import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Order } from './orders';
import type { Trading } from './trading';

interface Lot {
  readonly cost: SafeDecimal;
  left: SafeDecimal;
}

const NOTHING = new SafeDecimal(0);

const yearOf = (time: number) => new Date(time).getUTCFullYear();

/** What the sales of a year have brought over what was paid for the coins, in US dollars; nothing without a sale. */
export function taxGain(
  trading: Trading,
  userId: string,
  year: number,
  method: 'HIFO' | 'FIFO',
): SafeDecimal | undefined {
  const lots = new Map<string, Lot[]>();
  let gain: SafeDecimal | undefined;
  const traded = trading.ordersOf(userId).filter(({ filled }) => filled > 0);
  for (const order of [...traded].sort((one, other) => one.lastTradeAt - other.lastTradeAt)) {
    const { code } = order.market.base;
    const amount = order.market.lot.mul(order.filled);
    const price = dollarsOf(trading, order).div(amount);
    const held = lots.get(code) ?? [];
    lots.set(code, held);
    if (order.side === 'buy') {
      held.push({ cost: price, left: amount });
      continue;
    }
    const cost = takeLots(
      method === 'FIFO' ? held : held.sort((one, other) => other.cost.comparedTo(one.cost)),
      amount,
    );
    if (yearOf(order.lastTradeAt) === year) gain = (gain ?? NOTHING).add(price.mul(cost.amount)).sub(cost.dollars);
  }
  return gain;
}

const dollarsOf = (trading: Trading, { market, cost, lastTradeAt }: Order) =>
  trading.dollarPrice(market.quote.code, Math.floor(lastTradeAt / 1000)).mul(cost);

/** Coins that were never bought here, such as deposits, have no cost that anybody knows: they are left out. */
function takeLots(lots: Lot[], wanted: SafeDecimal): { amount: SafeDecimal; dollars: SafeDecimal } {
  let [amount, dollars] = [NOTHING, NOTHING];
  for (const lot of lots) {
    const part = SafeDecimal.min(lot.left, wanted.sub(amount));
    lot.left = lot.left.sub(part);
    amount = amount.add(part);
    dollars = dollars.add(part.mul(lot.cost));
  }
  return { amount, dollars };
}
