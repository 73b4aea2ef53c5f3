/*
 * Sets up an exchange in memory, with the bot services on a router, and lets tests act as one
 * user. `ask` finds a route and runs its handler within one moment of the clock, `pass` moves the
 * time on, and `hold` fixes the price. Call `reset` before each test: the user has no coins until
 * then.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { Exchange } from '../../../exchange';
import { Router } from '../../../router';
import type { Call } from '../../../service';
import { botCalls } from '../../../services/botCalls';
import { bots } from '../../../services/bots';
import { tradingOf } from '../../current';
import { botKinds } from '../kinds';
import type { Body } from '../request';

const ANN = { userId: 'ann', keyId: 'key' };
const SERVICES: Readonly<Record<string, string>> = {
  orders: `${servicePath('tradeServiceHost')}/orders`,
  newer: servicePath('tradingBotApiHost'),
  order: `${servicePath('tradeServiceHost')}/order`,
  copies: `${servicePath('kolTApi')}/enhanced_aip`,
};

/** Prepares tests that let weeks pass: the services for bots and one user, without a network or access tokens. */
export function testDesk(symbol: string, coins: Readonly<Record<string, string>>) {
  const exchange = new Exchange({ quiet: true });
  const router = new Router();
  for (const service of [bots, botCalls, ...botKinds.flatMap((kind) => kind.services)]) service(router, exchange);
  // Looked up at each use, so that nothing here keeps trading state from before a reset.
  const trading = () => tradingOf(exchange);
  const totals = () => trading().ledger.totals();
  const desk = {
    exchange,
    trading,
    totals,
    sums: totals(),
    reset() {
      exchange.reset();
      trading().payIn(ANN.userId, coins);
      // Taken after the payment, so the user's coins are included. Read it as `desk.sums`; a
      // destructured copy would miss this update.
      desk.sums = totals();
    },
    pass: (ms: number) => exchange.clock.advance(ms),
    hold(price: string) {
      const market = trading().market(symbol);
      // The order book counts prices in ticks: with a tick of 0.01, a price of 2000 becomes
      // 200000.
      if (market) trading().matching.hold(market, Number(price) / market.tick.toNumber());
    },
    free: (coin: string) => Number(trading().ledger.free(ANN.userId, coin)),
    /** Sends a request. The first part of the address names the service: "orders/aip/7/". */
    ask(method: string, address: string, body: Body = {}) {
      const [name = '', ...rest] = address.split('/');
      // The host just makes the address complete for `URL`, which splits path and query. A slash
      // at the end survives, as `split` leaves an empty last part.
      const { pathname, searchParams } = new URL(`http://sandbox${SERVICES[name]}/${rest.join('/')}`);
      const route = router.find(method, pathname);
      const call = { method, params: route?.params, query: Object.fromEntries(searchParams), body, account: ANN };
      // biome-ignore lint/suspicious/noExplicitAny: each call answers something of its own
      return exchange.clock.inOneMoment(() => route?.handler(call as unknown as Call) as any);
    },
  };
  return desk;
}
