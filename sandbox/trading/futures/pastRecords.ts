/*
 * Writes an account's past as wire records: a position's totals together with its cash flows, or
 * one cash flow as a general entry or as a funding payment. A position's flows are picked out of
 * the account's purse at the moment its record is made, then grouped by type and summed. Amounts
 * leave as strings, so that no decimals are lost in a JSON number.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturePositionSide, FuturesCashflowType } from '@/lib/futures/wireFutures';
import type { WireFundingPayment, WireFuturesCashflow, WirePastPosition } from '@/lib/futures/wireFuturesRecords';
import type { FuturesAccount } from './FuturesAccount';
import type { Position } from './Position';
import type { Cashflow } from './Purse';
import { marginTypeOf, tradedRecord } from './records';

const { TRANSFER } = FuturesCashflowType;

const sumOf = (flows: readonly Cashflow[]): string => String(SafeDecimal.sum(flows.map(({ amount }) => amount)));

export function pastPositionRecord(account: FuturesAccount, position: Position): WirePastPosition {
  const { id, contract, isLong, takenOver, createdAt, updatedAt } = position;
  // Flows are matched by the position object itself, not by its id: a copy of the position would
  // find none.
  const flows = account.purse.cashflows.filter((flow) => flow.position === position);
  const byType = Object.groupBy(flows, ({ type }) => type);
  // Transfers stay out of the summary because `quote_net_input` has them: transfers of 100 and -20
  // make that '80', while a flow of -1 of another type gets its own entry here.
  const sums = Object.entries(byType).filter(([type]) => type !== TRANSFER);
  return {
    position_id: id,
    symbol: contract.symbol,
    position_side: isLong ? FuturePositionSide.LONG : FuturePositionSide.SHORT,
    ...tradedRecord(position),
    leverage: String(position.leverage),
    isolated_mode: marginTypeOf(position),
    amount_liquidated: '0',
    qty_liquidated: '0',
    qty_takeover: String(takenOver.amount),
    amount_takeover: String(takenOver.value),
    quote_snapshot: '0',
    quote_net_input: sumOf(byType[TRANSFER] ?? []),
    summary: Object.fromEntries(
      sums.map(([type, list = []]) => [type, { items: [{ coin: contract.quote, amount: sumOf(list) }] }]),
    ),
    created_time: createdAt,
    updated_time: updatedAt,
  };
}

/**
 * A flow that belongs to no position has neither a symbol nor a position id.
 */
export const cashflowRecord = ({ type, subType, position, coin, amount, at }: Cashflow): WireFuturesCashflow => ({
  cashflow_type: type,
  sub_type: subType,
  symbol: position?.contract.symbol,
  position_id: position?.id,
  coins: [{ coin, amount: String(amount) }],
  created_time: at,
});

export const fundingRecord = ({ position, rate, coin, amount, at }: Cashflow): WireFundingPayment => ({
  symbol: position?.contract.symbol ?? '',
  coin,
  amount: String(amount),
  funding_rate: String(rate ?? 0),
  timestamp: at,
});
