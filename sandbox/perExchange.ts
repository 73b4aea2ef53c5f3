import type { Exchange } from './exchange';

/** Keeps one of something for each exchange, made at the first call after each reset: ask for it at every use. */
export function perExchange<T>(make: (exchange: Exchange) => T): (exchange: Exchange) => T {
  const held = new WeakMap<Exchange, { one?: T }>();
  return (exchange) => {
    let current = held.get(exchange);
    if (!current) {
      current = {};
      held.set(exchange, current);
      exchange.onReset(() => held.set(exchange, {}));
    }
    current.one ??= make(exchange);
    return current.one;
  };
}
