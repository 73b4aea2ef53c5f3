/*
 * Runs a small bot type of its own through the shared services, to show that listing, calls, notes
 * and closing work for a bot with more than one market. Basket supplies what Bot asks of a type,
 * basketKind creates it, and the test drives both through the router as a client would.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Exchange } from '../../exchange';
import { Router } from '../../router';
import type { Call } from '../../service';
import { botCalls } from '../../services/botCalls';
import { bots } from '../../services/bots';
import { tradingOf } from '../current';
import type { Order } from '../orders';
import { Bot, type CloseWish } from './Bot';
import type { BotKind } from './BotKind';
import { type Body, decimal } from './request';

/** Bot for these tests: buys two coins for the same amount, and sells them when it ends. */
class Basket extends Bot {
  readonly calls = { 'GET shares': () => this.markets.map(({ base }) => base.code) };
  readonly placed = 2;
  private readonly orders: Order[] = [];

  /**
   * The money has to be in the bot before the orders that spend it. A sum of 1000 becomes two buys
   * of 500 each.
   */
  begin(sum: SafeDecimal): this {
    this.bringIn({ USDT: sum });
    this.trade('buy', () => ({ spending: sum.div(2) }));
    return this;
  }

  /**
   * The sales belong between startClosing and endClosing, while the bot still holds its coins.
   */
  close(wish: CloseWish): void {
    this.startClosing(wish);
    // Orders count in whole lots, so a rest smaller than a lot stays unsold: 0.057 at a lot of
    // 0.01 sells 5 lots.
    this.trade('sell', ({ base, lot }) => ({ amount: this.has(base.code).divToInt(lot).toNumber() }));
    this.endClosing();
  }

  /**
   * Starts from the USDT that wasn't spent and adds each coin at its dollar price.
   */
  worth(): SafeDecimal {
    return this.markets.reduce(
      (sum, { base }) => sum.add(this.has(base.code).mul(this.desk.dollarPrice(base.code))),
      this.has('USDT'),
    );
  }

  override waiting = () => this.orders.filter(({ status }) => status === 'open');
  history = () => [];
  invested = () => new SafeDecimal(1000);
  profit = () => this.worth().sub(this.invested());
  profitAt = () => new SafeDecimal(0);
  protected data = () => ({});

  private trade(side: 'buy' | 'sell', size: (market: Bot['market']) => object): void {
    const { id, userId } = this.origin;
    for (const market of this.markets) {
      // The bot's own id is the account, while userId still names the owner.
      const request = { market, account: id, userId, side, bot: { id, tag: '' }, ...size(market) };
      this.orders.push(this.desk.matching.place(request));
    }
  }
}

const basketKind: BotKind = {
  types: [ExchangeOrderType.SR],
  services: [],
  create(desk, origin, request) {
    const [first, second] = (request.coins as string[]).map((base) => desk.marketOf({ base, quote: 'USDT' }));
    if (!first || !second) throw new Error('A basket has two coins');
    return new Basket(desk, origin, [first, second]).begin(decimal(request, 'sum'));
  },
  example: () => ({ request: { coins: ['BTC', 'SOL'], sum: '1000' }, coins: { USDT: '1000' } }),
};

test('a bot with several markets needs nothing but its own folder', () => {
  const exchange = new Exchange({ quiet: true });
  const router = new Router();
  for (const service of [bots, botCalls]) service(router, exchange);
  const trading = tradingOf(exchange);
  const owner = { userId: 'ann', keyId: 'key' };
  const ask = (method: string, path: string, body: Body = {}) => {
    // The host merely makes the path parseable; the router gets the path, and the handler gets the
    // query.
    const { pathname, searchParams } = new URL(`http://sandbox/strategy/v1.8${path}`);
    const route = router.find(method, pathname);
    const call = { method, params: route?.params, query: Object.fromEntries(searchParams), body, account: owner };
    // biome-ignore lint/suspicious/noExplicitAny: each call answers something of its own
    return route?.handler(call as unknown as Call) as any;
  };

  const { request, coins } = basketKind.example(trading, { base: '', quote: '' }, ExchangeOrderType.SR);
  // The owner needs the coins before the bot is created, as it takes its money in at once.
  trading.payIn(owner.userId, coins);
  // The kind is passed in directly, so the basket needs no entry in botKinds.
  const { origin } = trading.createBot(basketKind, owner, ExchangeOrderType.SR, request);
  const running = (pair: string) => ask('GET', `/orders/v2/?status=running&base=${pair}&quote=USDT`).results;
  // SOL is the second market, yet the bot is found by it, while its answer names the first coin,
  // BTC.
  expect(running('SOL')).toMatchObject([{ qv_order_id: origin.id, base: 'BTC' }]);
  expect(running('ETH')).toEqual([]);
  // Coins that the bot holds show up as frozen in the owner's balance.
  expect(Number(trading.balance('ann', 'SOL').frozen)).toBeGreaterThan(0);

  const path = `/orders/smart_rebalance/${origin.id}`;
  expect(ask('GET', `${path}/shares/`)).toEqual(['BTC', 'SOL']);
  expect(ask('POST', `/orders/${origin.id}/note/`, { note: 'mine' })).toEqual({ note: 'mine' });
  // Basket has no such call, so the error names the type and the call.
  expect(() => ask('POST', `${path}/pause/`)).toThrow('smart_rebalance bots have no POST pause');
  ask('POST', `${path}/cancel/`);
  expect(ask('GET', `${path}/`)).toMatchObject({ status: 'canceled', note: 'mine' });
  // Of the 1000 paid in, up to 10 may go to fees and price differences.
  expect(Number(trading.balance('ann', 'USDT').free)).toBeGreaterThan(990);
  exchange.clock.reset();
});
