import type { Trading } from './trading';

interface Line {
  readonly at: number;
  readonly cells: readonly (string | number)[];
}

const HEAD = ['Time (UTC)', 'Type', 'Market or coin', 'Side', 'Amount', 'Value', 'Fee'];

/** All trades, deposits and withdrawals of a user between two times (ms), the oldest first. */
export function transactionFile(trading: Trading, userId: string, from: number, until: number): string {
  const own = (each: { readonly userId: string }) => each.userId === userId;
  const { payments, wires, withdrawals } = trading.dollars;
  const dollars = (type: string, list: readonly { create_time: number; amount: string }[]): Line[] =>
    list.map(({ create_time: at, amount }) => ({ at, cells: [type, 'USD', '', amount, '', ''] }));
  const lines: Line[] = [
    ...trading
      .ordersOf(userId)
      .filter(({ filled }) => filled > 0)
      .map(({ market, side, filled, cost, fee, lastTradeAt: at }) => ({
        at,
        cells: ['trade', market.symbol, side, String(market.lot.mul(filled)), String(cost), String(fee)],
      })),
    ...trading.wallet.movesOf(userId).map(({ type, chain, amount, fee, at }) => ({
      at,
      cells: [String(type).toLowerCase(), chain.coin, '', String(amount), '', String(fee)],
    })),
    ...dollars(
      'deposit',
      payments.filter((payment) => own(payment) && payment.isConfirmed),
    ),
    ...dollars('deposit', wires.filter(own)),
    ...dollars('withdrawal', withdrawals.filter(own)),
  ];
  const fitting = lines.filter(({ at }) => at >= from && at <= until).sort((one, other) => one.at - other.at);
  const rows = fitting.map(({ at, cells }) => [new Date(at).toISOString(), ...cells]);
  return [HEAD, ...rows].map((row) => `${row.join(',')}\n`).join('');
}
