import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { averageCost, closingPrice, openGain, openingPrice } from '@/lib/trade/futuresHolding';
import type { FuturesTradeStops, WireFuturesHolding } from '@/lib/trade/wireFuturesTrade';
import { OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { WireAmount } from '@/lib/trade/wireRecords';
import { getSymbolLiqFeeRate } from '../records/pastPosition';
import type { WireSimpleFuture } from './SimpleFuturesAPI';

const NOTHING = new SafeDecimal(0);

/** The service sends amounts as texts, the account websocket also as numbers. */
const amountOf = (value: WireAmount | undefined): string => new SafeDecimal(value).toString();

function readStops(text: string | null | undefined): FuturesTradeStops | undefined {
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
}

/** States in which the position is closed and the money is on its way back. */
const SETTLING: readonly unknown[] = [OrderInnerStatus.closePosition, OrderInnerStatus.clearStrategy];

/** Time at which an order was created. The account websocket has it in another place than the service. */
export const createdAt = ({ create_time, qv_order_data: data }: WireSimpleFuture): number =>
  Number(create_time ?? data?.open_time ?? 0);

/**
 * A simple future as screens show it. Always made of the whole record: a push holds only changes, and would lead to
 * wrong prices.
 */
export function toSimpleFuture(record: WireSimpleFuture) {
  const data = record.qv_order_data ?? {};
  const holding: WireFuturesHolding = data.portfolio?.[0] ?? {};
  const base = holding.base ?? '';
  const quote = record.quote ?? '';
  const taken = amountOf(holding.takeover_amount);
  return {
    qv_order_id: record.qv_order_id,
    quote,
    base,
    status: record.status,
    create_time: createdAt(record),
    close_time: Number(record.close_time || data.close_time || 0),
    inner_status: data.status,
    main_loop_status: data.main_loop_status,
    reason_by: data.reason_by,
    lack_of_margin: data.lack_of_margin ?? false,
    quote_invest: amountOf(data.quote_invest),
    quote_amount: amountOf(data.quote_amount),
    transfer_in: amountOf(data.transfer_in),
    transfer_out: amountOf(data.transfer_out),
    profit: amountOf(data.profit),
    fee: amountOf(data.fee),
    funding_fee: amountOf(data.funding_fee),
    leverage: Number(holding.leverage ?? 0),
    side: holding.side ?? 'buy',
    qty_long: amountOf(holding.qty_long),
    qty_short: amountOf(holding.qty_short),
    amount_long: amountOf(holding.amount_long),
    amount_short: amountOf(holding.amount_short),
    amount_settle: amountOf(holding.amount_settle),
    maint_price: holding.maint_price ?? undefined,
    hl_reach_price: amountOf(holding.hl_reach_price),
    hl_reach_ratio: amountOf(holding.hl_reach_ratio),
    position_id: holding.position_id ?? undefined,
    history_position_avg_price: openingPrice(holding)?.toString(),
    close_position_avg_price: closingPrice(holding)?.toString(),
    active_position_avg_price: averageCost(holding)?.toString(),
    /** Price at which the exchange has taken the position over; `forced_liquidation_fee` is what it kept for that. */
    takeover_mark_price: new SafeDecimal(holding.takeover_qty).isZero()
      ? undefined
      : new SafeDecimal(taken).div(holding.takeover_qty).toString(),
    forced_liquidation_fee: SafeDecimal.mul(taken, getSymbolLiqFeeRate(`${base}/${quote}`)).toString(),
    tp_sl_params: readStops(holding.tp_sl),
    is_settling: SETTLING.includes(data.status),
  };
}

export type SimpleFuture = ReturnType<typeof toSimpleFuture>;

export const isOpen = ({ status }: Pick<WireSimpleFuture, 'status'>): boolean => status === OrderExternalStatus.open;

/** Total profit or loss of an order; none while it depends on a price that isn't known. */
export function getTotalProfit(order: SimpleFuture, latestPrice: DecimalInput): SafeDecimal | undefined {
  const invested = new SafeDecimal(order.quote_invest).add(order.transfer_in).sub(order.transfer_out);
  const money = new SafeDecimal(order.quote_amount).sub(invested);
  // A loss is never larger than the margin that was put in.
  if (!isOpen(order)) return SafeDecimal.max(money, NOTHING.sub(invested));
  if (!order.active_position_avg_price) return money;
  return new SafeDecimal(latestPrice).gt(0) ? money.add(openGain(order, latestPrice)) : undefined;
}

/**
 * Whether the liquidation price is valid: the exchange has none before the position stands and once it is being closed.
 */
export const isMaintPriceValid = ({ inner_status, main_loop_status, maint_price }: SimpleFuture): boolean =>
  inner_status === OrderInnerStatus.mainLoop &&
  main_loop_status === 'idle_check' &&
  maint_price !== undefined &&
  new SafeDecimal(maint_price).gte(0);

/** Figures and prices of simple futures. */
export const SimpleFuturesUtils = { toSimpleFuture, getTotalProfit, isMaintPriceValid };
