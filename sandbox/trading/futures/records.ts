/*
 * Turns the live objects of futures trading into the records that clients get. The account's
 * record is put together from those of its balances and positions; contracts, orders, triggers and
 * drawn orders have records of their own. Everything is read at the time of the call, with gains
 * and maintenance margins taken at the mark price. Decimals become strings, and the sign of debts
 * and of money paid is turned here, since the objects hold them as positive amounts.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FutureOrderMarginType, FuturePositionSide, TraderAccountRiskState } from '@/lib/futures/wireFutures';
import type {
  WireFuturesAccount,
  WireFuturesBalance,
  WireFuturesOrder,
  WireFuturesPosition,
  WireRiskTable,
  WireTrendOrder,
  WireTrigger,
} from '@/lib/futures/wireFuturesRecords';
import type { Contract } from './Contract';
import type { ContractOrder } from './ContractOrders';
import type { DrawnOrder } from './DrawnOrders';
import type { FuturesAccount } from './FuturesAccount';
import type { Position } from './Position';
import type { Trigger } from './Triggers';

const NOTHING = new SafeDecimal(0);
const negative = (amount: SafeDecimal): string => String(NOTHING.sub(amount));

/**
 * Rows keep the order of the contract's tiers and are numbered from 1. `checkSize` in the order
 * rules searches the same list from its end, so the order has a meaning.
 */
export const riskTable = ({ symbol, tiers }: Contract): WireRiskTable => ({
  symbol,
  rows: tiers.map(({ maxLeverage, limit, ratio, deduction }, index) => ({
    row_num: index + 1,
    max_leverage: String(maxLeverage),
    notional_limit: String(limit),
    maint_margin_ratio: String(ratio),
    quick_deduction: String(deduction),
  })),
});

export function accountRecord(account: FuturesAccount): WireFuturesAccount {
  const { purse, positions, settings } = account;
  // A position's quote coin is added even if the purse doesn't list it; otherwise the position's
  // open gain would be in no balance. The set keeps a coin that is in both from being listed
  // twice.
  const quotes = new Set([...purse.coins, ...positions.map(({ contract }) => contract.quote)]);
  return {
    risk_state: TraderAccountRiskState.TRADING,
    position_mode: settings.mode,
    balances: [...quotes].map((coin) => balanceRecord(account, coin)),
    positions: positions.map((position) => positionRecord(account, position)),
    quote_risks: [...quotes].map((quote) => ({ quote, risk_state: TraderAccountRiskState.TRADING })),
  };
}

export function balanceRecord(account: FuturesAccount, coin: string): WireFuturesBalance {
  const { purse } = account;
  return {
    coin,
    free: String(purse.free(coin)),
    debts: negative(purse.debt(coin)),
    unrealized_pnl: String(account.openGain(coin)),
    total_initial_margin: String(account.usedMargin(coin)),
    assets: String(purse.total(coin)),
    transferable: String(account.transferable(coin)),
    trial_amount: String(purse.granted(coin)),
  };
}

/**
 * The leverage is the contract's present setting, whereas a past position's record shows the
 * leverage stored in the position.
 */
export function positionRecord(account: FuturesAccount, position: Position): WireFuturesPosition {
  const { id, contract, side, hasOwnMargin, margin, updatedAt } = position;
  const mark = account.priceOf(contract.mark);
  // Balance of the position's own margin. The open gain is listed apart and isn't part of
  // `assets`: a margin of 50 with a gain of 5 shows assets of '50'.
  const own: WireFuturesBalance = {
    coin: contract.quote,
    free: String(margin),
    debts: '0',
    unrealized_pnl: String(position.gainAt(mark)),
    total_initial_margin: String(margin),
    assets: String(margin),
    transferable: String(account.spareMargin(position)),
  };
  // A position without a margin of its own gets no `balances` key at all, as spreading `false`
  // adds nothing.
  return {
    position_id: id,
    symbol: contract.symbol,
    position_side: side,
    ...tradedRecord(position),
    mark_price: String(mark),
    leverage: String(account.settings.of(contract).leverage),
    isolated_mode: marginTypeOf(position),
    maint_margin: String(position.maintenanceAt(mark)),
    maint_price: String(account.liquidationPriceOf(position)),
    updated_time: updatedAt,
    ...(hasOwnMargin && { balances: [own] }),
  };
}

/** Bought and sold contracts of a position. Money that was paid is negative, and so are contracts that were sold. */
export const tradedRecord = ({ bought, sold, gains }: Position) => ({
  qty_long: String(bought.amount),
  qty_short: negative(sold.amount),
  amount_long: negative(bought.value),
  amount_short: String(sold.value),
  amount_settle: negative(gains),
});

/**
 * Goes by `side`, not by `isLong`. A position on side `BOTH` with its own margin is thus
 * `ISOLATED_BOTH`, although its past record says `LONG` or `SHORT` as the position side.
 */
export function marginTypeOf({ hasOwnMargin, side }: Position): FutureOrderMarginType {
  const { CROSS, ISOLATED_BOTH, ISOLATED_LONG, ISOLATED_SHORT } = FutureOrderMarginType;
  if (!hasOwnMargin) return CROSS;
  if (side === FuturePositionSide.BOTH) return ISOLATED_BOTH;
  return side === FuturePositionSide.LONG ? ISOLATED_LONG : ISOLATED_SHORT;
}

export function orderRecord(order: ContractOrder): WireFuturesOrder {
  const { id, contract, status, source, type, side, positionSide, amount, size, price, average, state } = order;
  // Orders fill as a whole or not at all, so an average price means that all of `size` is filled.
  // `size` can be less than `amount`: an order for 5 that may only close a position of 3 has a
  // size of 3. An order without a price shows its average once it is filled, and '0' until then.
  const isFilled = average !== undefined;
  return {
    id,
    symbol: contract.symbol,
    status,
    source,
    type,
    side,
    position_side: positionSide,
    amount: String(amount),
    qty: String(size),
    filled: isFilled ? String(size) : '0',
    price: String(price ?? average ?? 0),
    average: String(average ?? 0),
    fee: String(order.fee),
    order_mode: order.mode,
    timestamp: order.createdAt,
    info: { data: { state } },
  };
}

/** Kind of thing that a trigger belongs to, as requests for triggers name it. */
export function triggerFunction({ belongsTo: { position, order, trigger } }: Trigger): string {
  // The first owner found decides, so a trigger with both a position and an order counts as the
  // position's.
  if (position) return 'POSITION';
  if (order) return 'ORDER';
  return trigger ? 'TRIGGER' : 'NORMAL';
}

/**
 * Owners that the trigger doesn't have get the id '0', while details that its order lacks stay
 * undefined. `peak` is counted in ticks: with a tick of 0.1, a peak of 1000 becomes '100'. It is
 * compared with `undefined` so that a peak of 0 is still shown.
 */
export function triggerRecord(trigger: Trigger): WireTrigger {
  const { id, createdAt, order, type, priceType, price, belongsTo, pair, turn, activation, peak } = trigger;
  const { market } = order.contract;
  return {
    trigger_id: id,
    trigger_type: type,
    trigger_price: String(price ?? 0),
    trigger_price_type: priceType,
    trigger_position_id: belongsTo.position?.id ?? '0',
    trigger_order_id: belongsTo.order?.id ?? '0',
    trigger_trigger_id: belongsTo.trigger?.id ?? '0',
    client_position_pair_id: pair,
    created_time: createdAt,
    status: trigger.status,
    origin_order_state: trigger.state,
    symbol: order.contract.symbol,
    type: order.type,
    side: order.side,
    position_side: order.positionSide ?? FuturePositionSide.BOTH,
    amount: order.amount?.toString(),
    spending: order.spending?.toString(),
    price: order.price?.toString(),
    callback_type: turn?.type,
    callback_value: turn?.value.toString(),
    activation_price: activation?.toString(),
    trailing_peak: peak === undefined ? undefined : String(market.tick.mul(peak)),
  };
}

export const drawnOrderRecord = ({ id, status, contract, side, amount, createdAt }: DrawnOrder): WireTrendOrder => ({
  qv_order_id: id,
  status,
  base: contract.base,
  quote: contract.quote,
  side,
  amount: String(amount),
  created_time: createdAt,
});
