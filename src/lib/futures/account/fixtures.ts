/*
 * Builds positions, balances and accounts in the exchange's own format, so that tests name just
 * the fields they care about. Each builder spreads `rest` last, so it replaces defaults without
 * recalculating the fields derived from them.
 */
import type { WireFuturesAccount, WireFuturesBalance, WireFuturesPosition } from '../wireFuturesRecords';

/**
 * For tests: a position as the exchange sends it, short with a `qty` below 0. Its mark price is its average price
 * unless `rest` says otherwise.
 */
export function wirePosition(
  { symbol = 'BTC.PERP/USDT', qty, average = 100 }: { symbol?: string; qty: number; average?: number },
  rest: Partial<WireFuturesPosition> = {},
): WireFuturesPosition {
  // Quantity and amount have opposite signs: 2 at 100 gives an amount of -200, and -2 gives 200.
  const traded = { qty: String(qty), amount: String(-qty * average) };
  return {
    position_id: `${symbol} ${qty}`,
    symbol,
    position_side: 'both',
    qty_long: qty > 0 ? traded.qty : '0',
    qty_short: qty > 0 ? '0' : traded.qty,
    amount_long: qty > 0 ? traded.amount : '0',
    amount_short: qty > 0 ? '0' : traded.amount,
    amount_settle: '0',
    mark_price: String(average),
    leverage: '5',
    isolated_mode: 'CROSS',
    maint_margin: '1',
    maint_price: '0',
    ...rest,
  };
}

/**
 * Changing `free` leaves `assets` and `transferable` at 100.
 */
export const wireBalance = (coin: string, rest: Partial<WireFuturesBalance> = {}): WireFuturesBalance => ({
  coin,
  free: '100',
  debts: '0',
  unrealized_pnl: '0',
  total_initial_margin: '0',
  assets: '100',
  transferable: '100',
  ...rest,
});

/**
 * A list in `rest` replaces the default list whole.
 */
export const wireAccount = (rest: Partial<WireFuturesAccount> = {}): WireFuturesAccount => ({
  risk_state: 'TRADING',
  position_mode: 'BUYSELL',
  balances: [wireBalance('USDT')],
  positions: [],
  ...rest,
});
