import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { isOpenCloseMode, isOrderCrossMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import type { FuturesAccount } from '../account/toAccount';
import type { FuturesFeeRate } from '../contract/feeRate';
import type { SymbolTradeInfo } from '../contract/symbolTradeInfo';
import { LiquidationCalculator, marginTiers } from '../LiquidationCalculator';
import { CustomOrderSide, FutureMarginType, FuturePositionSide } from '../wireFutures';
import type { WireRiskTable } from '../wireFuturesRecords';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;
const NOTHING = new SafeDecimal(0);

export interface OpeningOrder {
  symbol: SymbolRecord;
  side: CustomOrderSide;
  /** Amount in the base coin. */
  quantity: DecimalInput;
  price: DecimalInput;
  /** Whether the order waits for its price, and so pays the lower fee. */
  waits?: boolean;
}

/** The user's own account, leverage and fees, and the tiers of the contract. */
export interface OrderTerms {
  account: FuturesAccount;
  info: SymbolTradeInfo;
  feeRate: FuturesFeeRate;
  leverageConfig: WireRiskTable;
}

interface Filled {
  quantity: SafeDecimal;
  avgPrice: DecimalInput;
  /** Profit from the part of the position that the order has closed. */
  gain: SafeDecimal;
  /** Amount that is new in the position, without a sign; `kept` is what remains of the old amount. */
  opened: SafeDecimal;
  kept: SafeDecimal;
}

/** A position after an order has filled; `change` is below 0 for a sale. */
function fill(held: FuturesPosition | undefined, change: SafeDecimal, price: DecimalInput): Filled {
  const before = new SafeDecimal(held?.positionQuantity);
  const quantity = before.add(change);
  if (!before.mul(change).lt(0)) {
    const cost = before.mul(held?.avgPrice).add(change.mul(price));
    return { quantity, avgPrice: cost.div(quantity), gain: NOTHING, opened: change.abs(), kept: before.abs() };
  }
  const closed = SafeDecimal.min(before.abs(), change.abs());
  const gain = new SafeDecimal(price)
    .sub(held?.avgPrice)
    .mul(closed)
    .mul(before.lt(0) ? -1 : 1);
  const opened = change.abs().sub(closed);
  return { quantity, avgPrice: opened.gt(0) ? price : held?.avgPrice, gain, opened, kept: before.abs().sub(closed) };
}

/** Margin behind a contract's positions that share the account's margin: everything that other contracts don't need. */
function sharedMargin({ balanceMap, positions, virtualPositions }: FuturesAccount, symbol: SymbolRecord): SafeDecimal {
  const balance = balanceMap.get(symbol.quote);
  return [...positions, ...virtualPositions]
    .filter((each) => each.symbol !== symbol.symbol && each.currency === symbol.quote)
    .filter((each) => isOrderCrossMode(each.isolated_mode))
    .reduce(
      (sum, { unrealizedPnl, maint_margin }) => sum.add(unrealizedPnl).sub(maint_margin),
      new SafeDecimal(balance?.free).add(balance?.debts),
    );
}

/** Rounds a liquidation price to the price step before it, toward the current price: there the exchange closes. */
const inSteps = (price: SafeDecimal | undefined, order: OpeningOrder): SafeDecimal | undefined =>
  price?.toDecimalPlaces(order.symbol.precision, price.gt(order.price) ? ROUND_FLOOR : ROUND_CEIL);

/**
 * Price at which the exchange will close the user's position once an order has filled, with everything that is held
 * already. None where no price does that.
 */
export function liquidationAfter(order: OpeningOrder, terms: OrderTerms): SafeDecimal | undefined {
  const { symbol, side, price, waits } = order;
  const { account, info, feeRate, leverageConfig } = terms;
  const isBuy = side === CustomOrderSide.BUY;
  const held = account.positionMap.get(symbol.symbol) ?? [];
  const ownSide = isBuy ? FuturePositionSide.LONG : FuturePositionSide.SHORT;
  const isHedge = isOpenCloseMode(account.positionMode);
  const own = isHedge ? held.find(({ position_side }) => position_side === ownSide) : held[0];
  const after = fill(own, SafeDecimal.mul(order.quantity, isBuy ? 1 : -1), price);
  const rate = waits ? feeRate.makerFeeRate : feeRate.takerFeeRate;
  const tiers = marginTiers(leverageConfig.rows);

  if (info.marginType === FutureMarginType.ISOLATED) {
    const opened = after.opened.mul(price);
    const size = SafeDecimal.abs(own?.positionQuantity);
    const kept = size.isZero() ? NOTHING : SafeDecimal.mul(own?.initialMargin, after.kept).div(size);
    const margin = kept.add(opened.div(info.leverage)).sub(opened.mul(rate));
    return inSteps(LiquidationCalculator.calcuLiquidationPrice({ positions: [after], margin, tiers }), order);
  }
  const others = held
    .filter((each) => each !== own)
    .map(({ positionQuantity, avgPrice }) => ({ quantity: positionQuantity, avgPrice }));
  const fee = SafeDecimal.mul(order.quantity, price).mul(rate);
  const margin = sharedMargin(account, symbol).add(after.gain).sub(fee);
  const end = LiquidationCalculator.calcuLiquidationPrice({ positions: [after, ...others], margin, tiers });
  // The calculated price can belong to a larger position on the other side: this position gains on the way to that
  // price.
  const isAgainst = end && after.quantity.gt(0) === end.lt(price);
  return isAgainst ? inSteps(end, order) : undefined;
}
