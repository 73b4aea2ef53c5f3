import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { above0 } from '../above0';
import { getFuturesCoinPrecision, isVirtualSymbol } from '../account/demoCoin';
import { isOrderCrossMode } from '../account/orderRules';
import { FuturePositionSide, type FuturesCashflowType } from '../wireFutures';
import type { WireFuturesMarket, WirePastPosition } from '../wireFuturesRecords';

interface PositionCashflows {
  fundingFee?: string;
  liquidationFee?: string;
  positionSettlement?: string;
  tradingFee?: string;
}

/** A position that has ended, with its result. */
export interface PastPosition extends Omit<WirePastPosition, 'summary'> {
  /** Amount without a sign, also for a short position. */
  positionQuantity: string;
  /** Average price at which the position was opened; `avgPrice` is that of closing. */
  costAvgPrice?: string;
  avgPrice?: string;
  realizedPnl: string;
  /** Profit as a fraction of the margin. */
  realizedPnlRate?: string;
  /** Price at which the exchange took the position over. */
  takeoverPrice?: string;
  isTakeover: boolean;
  currency: string;
  currencyPrecision: number;
  /** Fees and results of the position, without those that are 0. Older positions have none. */
  summary?: PositionCashflows;
  originSummary: WirePastPosition['summary'];
  /** True where the profit can't be worked out, because cashflows are missing. */
  hidePnl: boolean;
}

/** Time from which on positions come with their cashflows, in milliseconds. */
const SUMMARIES_SINCE = 1_706_267_980_818;

/** Fee of the exchange for closing by force, as a part of the closed value. */
export const getSymbolLiqFeeRate = (symbol: string): string | undefined => {
  const contract = SymbolDataProvider.future.list.value.map.get(symbol)?.originData as WireFuturesMarket | undefined;
  return contract?.liquidation_fee_rate;
};

/** Amount without its sign; undefined for 0 or none. */
const sizeOf = (amount: string | undefined): SafeDecimal | undefined => above0(SafeDecimal.abs(amount));

const priceOf = (value: string | undefined, amount: string | undefined): SafeDecimal | undefined =>
  sizeOf(amount) && sizeOf(value)?.div(SafeDecimal.abs(amount));

/** A figure as text; none for a side that was never traded, which has no price. */
const told = (figure: SafeDecimal): string | undefined => SafeDecimal.known(figure)?.toString();

interface Result {
  realizedPnl: SafeDecimal;
  realizedPnlRate: SafeDecimal;
}

interface Traded {
  /** Signed amount of the position. */
  quantity: SafeDecimal;
  cost: SafeDecimal;
  closed: SafeDecimal;
  /** Margin that was put in at the beginning. */
  margin: SafeDecimal;
}

function tradedOf(position: WirePastPosition): Traded {
  const { qty_long, qty_short, amount_long, amount_short, leverage } = position;
  const bought = SafeDecimal.abs(amount_long).div(SafeDecimal.abs(qty_long));
  const sold = SafeDecimal.abs(amount_short).div(SafeDecimal.abs(qty_short));
  const isLong = position.position_side === FuturePositionSide.LONG;
  const quantity = new SafeDecimal(isLong ? qty_long : qty_short);
  const [cost, closed] = isLong ? [bought, sold] : [sold, bought];
  return { quantity, cost, closed, margin: cost.mul(quantity.abs()).div(leverage || 1) };
}

/** Result from purchases and sales alone, for positions without cashflows. */
function resultOfTrades(position: WirePastPosition, { quantity, cost, closed, margin }: Traded): Result {
  const { amount_liquidated, amount_settle, quote_net_input, quote_snapshot, isolated_mode } = position;
  const fee = SafeDecimal.abs(amount_liquidated).mul(getSymbolLiqFeeRate(position.symbol));
  const settled = new SafeDecimal(0).sub(amount_settle).sub(fee);
  const realizedPnlRate = closed.sub(cost).mul(quantity).sub(fee).div(margin);
  if (!sizeOf(position.qty_takeover) || isOrderCrossMode(isolated_mode))
    return { realizedPnl: settled, realizedPnlRate };
  // Together with the position, the exchange has taken over its margin.
  const realizedPnl = sizeOf(quote_net_input)
    ? new SafeDecimal(0).sub(quote_net_input)
    : settled.sub(SafeDecimal.min(quote_snapshot, 0));
  return { realizedPnl, realizedPnlRate };
}

/** Result from the cashflows, which also hold the fees. */
function resultOfCashflows(position: WirePastPosition, { margin }: Traded, coin: string) {
  const amountOf = (type: FuturesCashflowType): SafeDecimal =>
    new SafeDecimal(position.summary?.[type]?.items.find((item) => item.coin === coin)?.amount);
  const remedy = isOrderCrossMode(position.isolated_mode) ? new SafeDecimal(0) : amountOf('REMEDY');
  const flows = {
    fundingFee: amountOf('FUNDING_FEE'),
    tradingFee: amountOf('TRADING_FEE'),
    liquidationFee: amountOf('LIQUIDATION_FEE').add(remedy),
    positionSettlement: amountOf('POSITION_SETTLEMENT'),
  };
  const traded = flows.positionSettlement.add(flows.fundingFee).add(flows.tradingFee);
  const realizedPnl = sizeOf(position.qty_takeover) ? traded.add(flows.liquidationFee) : traded;
  const summary: PositionCashflows = Object.fromEntries(
    Object.entries(flows).flatMap(([name, amount]) => (amount.isZero() ? [] : [[name, amount.toString()]])),
  );
  return { realizedPnl, realizedPnlRate: realizedPnl.div(margin), summary };
}

export function toPastPosition(position: WirePastPosition): PastPosition {
  const { symbol, summary, created_time, qty_takeover, amount_takeover } = position;
  const { quote: currency } = TransferToSymbol(symbol);
  const traded = tradedOf(position);
  const result = summary ? resultOfCashflows(position, traded, currency) : resultOfTrades(position, traded);
  const takeoverPrice =
    sizeOf(qty_takeover) &&
    (priceOf(amount_takeover, qty_takeover) ?? priceOf(position.amount_liquidated, position.qty_liquidated));
  return {
    ...position,
    summary: undefined,
    ...result,
    originSummary: summary,
    realizedPnl: result.realizedPnl.toString(),
    realizedPnlRate: told(result.realizedPnlRate),
    positionQuantity: traded.quantity.abs().toString(),
    costAvgPrice: told(traded.cost),
    avgPrice: told(traded.closed),
    takeoverPrice: takeoverPrice?.toString(),
    isTakeover: sizeOf(qty_takeover) !== undefined,
    currency,
    currencyPrecision: getFuturesCoinPrecision(currency),
    hidePnl: !summary && created_time > SUMMARIES_SINCE && !isVirtualSymbol(currency),
  };
}
