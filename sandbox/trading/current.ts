import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Exchange } from '../exchange';
import { Trading } from './trading';

const running = new WeakMap<Exchange, { trading: Trading }>();

/** The trading side of an exchange, made at the first call and anew at each reset: ask for it at every use. */
export function tradingOf(exchange: Exchange): Trading {
  const known = running.get(exchange);
  if (known) return known.trading;
  const start = () => new Trading(exchange.clock, exchange.options.pairs);
  const current = { trading: start() };
  running.set(exchange, current);
  exchange.onReset(() => {
    current.trading = start();
  });
  exchange.onAccountOpened(({ userId }, balances) => {
    for (const [coin, amount] of Object.entries(balances)) {
      current.trading.ledger.handOut(userId, coin, new SafeDecimal(amount));
    }
    current.trading.worths.open(userId);
  });
  return current.trading;
}
