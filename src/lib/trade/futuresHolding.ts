import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireFuturesHolding } from './wireFuturesTrade';
import type { ExchangeOrderSide } from './wireOrderTypes';

type Traded = Pick<
  WireFuturesHolding,
  'qty_long' | 'qty_short' | 'amount_long' | 'amount_short' | 'amount_settle' | 'side'
>;

const NOTHING = new SafeDecimal(0);

/** Average price of trades. Money that was paid is negative, and so are contracts that were sold. */
const priceOf = (money: DecimalInput, quantity: DecimalInput): SafeDecimal | undefined => {
  const traded = new SafeDecimal(quantity);
  return traded.isZero() ? undefined : NOTHING.sub(money).div(traded);
};

/** Number of contracts that are held now: negative for a short position. */
export const heldAmount = ({ qty_long, qty_short }: Traded): SafeDecimal => new SafeDecimal(qty_long).add(qty_short);

/** Average cost of a contract that is still held; nothing where none is. */
export const averageCost = (holding: Traded): SafeDecimal | undefined =>
  priceOf(
    new SafeDecimal(holding.amount_long).add(holding.amount_short).add(holding.amount_settle),
    heldAmount(holding),
  );

const traded = (holding: Traded, side: ExchangeOrderSide): SafeDecimal | undefined =>
  side === 'buy' ? priceOf(holding.amount_long, holding.qty_long) : priceOf(holding.amount_short, holding.qty_short);

/** Average price of the trades that opened a position. `closingPrice` is that of the trades that closed it. */
export const openingPrice = (holding: Traded): SafeDecimal | undefined => traded(holding, holding.side ?? 'buy');
export const closingPrice = (holding: Traded): SafeDecimal | undefined =>
  traded(holding, holding.side === 'sell' ? 'buy' : 'sell');

/** Gain of a position at a price, before it is closed. */
export const openGain = (holding: Traded, price: DecimalInput): SafeDecimal =>
  new SafeDecimal(price).sub(averageCost(holding) ?? 0).mul(heldAmount(holding));
