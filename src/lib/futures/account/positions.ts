import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { FuturePositionSide } from '../wireFutures';
import type { WireFuturesBalance, WireFuturesPosition } from '../wireFuturesRecords';
import { getFuturesCoinPrecision } from './demoCoin';
import { isOrderCrossMode } from './orderRules';

const { LONG, SHORT } = FuturePositionSide;

export interface FuturesPosition extends WireFuturesPosition {
  /** Long or short, also where an account holds one position for each contract: the sign of the amount tells. */
  position_side: 'long' | 'short';
  leverage: string;
  /** Above 0 for long, below 0 for short. */
  positionQuantity: string;
  avgPrice: string;
  /** Value of the position, without a sign also for a short one. */
  positionValue: string;
  initialMargin: string;
  /**
   * Margin that the position must keep, as a part of the margin that is there: at 1 the exchange closes the position by
   * force.
   */
  marginRate?: string;
  realizedPnl: string;
  unrealizedPnl: string;
  /** Profit as a fraction of the margin that was put in. */
  unrealizedPnlRate: string;
  /** Quote coin of the contract, in which margin and profits are counted. */
  currency: string;
  currencyPrecision: number;
}

type Amounts = Pick<WireFuturesPosition, 'qty_long' | 'qty_short' | 'amount_long' | 'amount_short' | 'amount_settle'>;

export const getPositionBalance = (
  { balances }: { balances?: readonly WireFuturesBalance[] },
  coin = 'USDT',
): WireFuturesBalance | undefined => balances?.find((balance) => balance.coin === coin);

export const quantityOf = ({ qty_long, qty_short }: Amounts): SafeDecimal => new SafeDecimal(qty_long).add(qty_short);

const averagePriceOf = (position: Amounts): SafeDecimal =>
  new SafeDecimal(position.amount_long)
    .add(position.amount_short)
    .add(position.amount_settle)
    .div(quantityOf(position))
    .abs();

/** Open profit of a position at `price`, or at the mark price without one. */
export function calcPositionUPnl(
  position: Amounts & Pick<WireFuturesPosition, 'mark_price' | 'leverage'>,
  price?: DecimalInput,
): Pick<FuturesPosition, 'unrealizedPnl' | 'unrealizedPnlRate'> {
  const quantity = quantityOf(position);
  const average = averagePriceOf(position);
  const gain = new SafeDecimal(price || position.mark_price).sub(average);
  const rate = gain
    .div(average)
    .mul(position.leverage)
    .mul(quantity.gt(0) ? 1 : -1);
  return {
    unrealizedPnl: quantity.mul(gain).toString(),
    unrealizedPnlRate: rate.toDecimalPlaces(4, SafeDecimal.ROUND_FLOOR).toString(),
  };
}

const valueAt = (position: Amounts, price: DecimalInput): string => quantityOf(position).abs().mul(price).toString();

/** The position as it stands at another price, such as the latest one. */
export const processPositionWithPrice = (position: FuturesPosition, price?: DecimalInput): FuturesPosition => ({
  ...position,
  ...calcPositionUPnl(position, price),
  positionValue: valueAt(position, price || position.mark_price),
});

interface Margin {
  initialMargin: string;
  marginRate?: string;
}

function marginOf(
  position: WireFuturesPosition & { leverage: string },
  value: string,
  coin: string,
  sharedRate?: string,
): Margin {
  const { isolated_mode, leverage, maint_margin } = position;
  if (isOrderCrossMode(isolated_mode)) {
    return { initialMargin: new SafeDecimal(value).div(leverage).toString(), marginRate: sharedRate };
  }
  const own = getPositionBalance(position, coin);
  const put = new SafeDecimal(own?.assets).add(own?.debts);
  const left = put.add(own?.unrealized_pnl);
  return {
    initialMargin: put.toString(),
    marginRate: left.isZero() ? undefined : new SafeDecimal(maint_margin).div(left).toString(),
  };
}

/**
 * Adds the figures that screens show to a position from the exchange. `marginRates` holds the rate of the account's
 * shared margin for each quote coin.
 */
export function toPosition(
  told: WireFuturesPosition,
  marginRates: ReadonlyMap<string, string> = new Map(),
): FuturesPosition {
  const position = { ...told, leverage: told.leverage || '1' };
  const quantity = quantityOf(position);
  const { quote } = TransferToSymbol(position.symbol);
  const positionValue = valueAt(position, position.mark_price);
  return {
    ...position,
    position_side: quantity.gt(0) ? LONG : SHORT,
    positionQuantity: quantity.toString(),
    avgPrice: averagePriceOf(position).toString(),
    positionValue,
    ...marginOf(position, positionValue, quote, marginRates.get(quote)),
    realizedPnl: new SafeDecimal(position.amount_settle).mul(-1).toString(),
    ...calcPositionUPnl(position),
    currency: quote,
    currencyPrecision: getFuturesCoinPrecision(quote),
  };
}
