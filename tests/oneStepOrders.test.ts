/*
 * Places one-step orders and crypto purchases against a sandbox exchange and compares what arrives
 * with what the app estimated before. A typical test fixes a price, computes the estimate from the
 * order book and the spread, sends it with the order and then reads the order and the balances.
 * Each test gets a user with known balances. The sandbox's totals are read before and after each
 * test and must be equal, so no order may create or lose money. The symbol list is loaded once and
 * shared.
 */
import { filter, firstValueFrom, map, type Observable } from 'rxjs';
import { estimateSwap, type SwapEstimate } from '@/core/swap/estimate';
import { placeAndFollow } from '@/core/swap/followOrder';
import { spreadOf, symbolSwapConfig } from '@/core/swap/pairSwapConfig';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { servicePath } from '@/lib/common/wireHosts';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { authorized, signed } from '@/lib/trade/api/calls';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { DOLLAR_PATHS, TEST_PAYMENT_PATH } from '@/lib/trade/wireDollars';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { SWAP_CONFIG_PATH } from '@/lib/trade/wireOneStep';
import { digestOf } from '../sandbox/cardKeys';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { passDay, type SandboxUser, useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
/**
 * Takes the first value and ends the subscription; a failing call becomes a rejected promise,
 * which the refusals below rely on.
 */
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);

let sandbox: Sandbox;
let user: SandboxUser;
let symbols: readonly SymbolRecord[];
let before: string;

/**
 * Stays unparsed text, so that the comparison after each test covers every digit.
 */
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const hold = (symbol: string, price: string) => command(sandbox, 'prices', { symbol, price });
/**
 * Decides beforehand how an order of this user will end. Several calls queue up and are used in
 * the order of the orders placed.
 */
const nextOrder = (end: string, reason = '') => command(sandbox, 'oneStepOrders', { account: user.email, end, reason });
const balance = async (coin: string) => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies[coin];

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox);
  SymbolDataProvider.init();
  const list = SymbolDataProvider.spot.list.pipe(map((data) => data.symbols));
  // The list may be empty at first, so this waits for one that has symbols.
  symbols = await answer(list.pipe(filter(({ length }) => length > 0)));
  // The records are kept in symbols, so the provider isn't needed from here on.
  SymbolDataProvider.stop();
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USD: '5000', USDT: '5000', BTC: '0.5', DOGE: '12345.6789', ETH: '2' });
  // Read after the user has got the balances; otherwise this gift itself would count as a
  // difference.
  before = await totals();
});
afterEach(async () => expect(await totals()).toBe(before));
afterAll(() => {
  getGlobalQuotationSocketMgr().onAppStateChanged(true);
  return sandbox.close();
});

/** Estimate that the app shows for an order, from the order book and the spreads that the exchange tells. */
async function estimate(name: string, isBuy: boolean, amount: string): Promise<SwapEstimate> {
  const symbol = symbols.find((each) => each.symbol === name);
  if (!symbol) throw new Error(`${name} isn't listed`);
  const { base, quote } = symbol;
  const books = getGlobalQuotationSocketMgr().getOrderBookV2WebSocket();
  // Only the first book that arrives is used, so a price must be held before the estimate is asked
  // for.
  const book = await answer(books.getOrderBookObservable({ market: ExchangeID.VURUDUZ2, base, quote, limit: 150 }));
  const file = JSON.parse(await send(sandbox, SWAP_CONFIG_PATH, { method: 'GET' }));
  const spread = spreadOf(symbolSwapConfig(file, symbol), isBuy);
  // A buyer takes what others offer, the asks; a seller gets what others bid.
  const shown = estimateSwap({ symbol, isBuy, amount, spread }, isBuy ? book.asks : book.bids);
  if (!shown) throw new Error('There is no estimate');
  return shown;
}

/**
 * Places an order and resolves with the order as it ended. The given amount is what the user pays
 * and the expected one what should come back, whichever side it is.
 */
function order(name: string, isBuy: boolean, given: string, expected: string) {
  const [base_coin = '', quote_coin = ''] = name.split('/');
  // Paying 100 USD for 0.0015 BTC gives base_amount 0.0015 and quote_amount 100; a sale puts the
  // two the other way round.
  const [base_amount, quote_amount] = isBuy ? [expected, given] : [given, expected];
  const side = isBuy ? 'buy' : 'sell';
  const request = { side, base_coin, quote_coin, base_amount, quote_amount, mode: 'convert' } as const;
  return placeAndFollow(api.createConvertOrder(request), (order_id) => api.queryConvertOrders({ order_id }));
}

it.each<[name: string, price: string, isBuy: boolean, given: string]>([
  ['BTC/USD', '67001.37', true, '100'],
  ['BTC/USD', '67001.37', false, '0.123457'],
  // So small a sum loses more when it is cut to its decimals than the price may move.
  ['BTC/USD', '66400', true, '5'],
  ['BTC/USDT', '66999.99', true, '4999.99'],
  ['DOGE/USD', '0.12347', true, '4321.1'],
  ['DOGE/USDT', '0.12347', false, '12345.6'],
  ['USDT/USD', '0.9987', false, '1234.56'],
  ['ETH/BTC', '0.05123', false, '1.3'],
])('changes at %s %s exactly what was shown (buys: %p, %s)', async (name, price, isBuy, given) => {
  await hold(name, price);
  const { quantity, quantityDisplay } = await estimate(name, isBuy, given);
  // The coin that comes in: BTC when BTC/USD is bought, USD when it is sold.
  const coin = name.split('/')[isBuy ? 0 : 1] ?? '';
  // A coin that the account doesn't list counts as 0.
  const had = Number((await balance(coin))?.free ?? 0);
  const done = await order(name, isBuy, given, quantity);
  // The request carries quantity, but the finished order must show quantityDisplay, the very text
  // of the estimate.
  expect(done).toMatchObject({ status: 'success', [isBuy ? 'base_amount' : 'quote_amount']: quantityDisplay });
  // Subtracting floating-point numbers leaves tiny errors, so the balance is compared to 8
  // decimals only.
  expect(Number((await balance(coin))?.free) - had).toBeCloseTo(Number(quantityDisplay), 8);
});

it('an order fails that would bring over 1 % less than its request names', async () => {
  await hold('BTC/USD', '60000');
  const { quantity } = await estimate('BTC/USD', true, '100');
  // At 60500 the same 100 USD bring 60000 / 60500, or about 0.8 % less than estimated, which is
  // still within the limit.
  await hold('BTC/USD', '60500');
  expect(await order('BTC/USD', true, '100', quantity)).toMatchObject({ status: 'success' });
  // At 61300 they bring about 2.1 % less, so the order fails.
  await hold('BTC/USD', '61300');
  expect(await order('BTC/USD', true, '100', quantity)).toMatchObject({
    status: 'fail',
    fail_reason: '{"innerReason":"CreateTradeOrder err"}',
  });
  // Only the first order was paid: 5000 - 100 = 4900. Nothing of the failed one is still held.
  expect(await balance('USD')).toMatchObject({ free: '4900', used: '0' });
});

it('what a slow order gives is held until it ends, and comes back when it fails', async () => {
  // The first order placed below stays pending, the second one fails.
  await nextOrder('late');
  await nextOrder('fails', 'balance not enough');
  const { quantity } = await estimate('BTC/USD', false, '0.1');
  const [base_coin, quote_coin] = ['BTC', 'USD'];
  const request = { side: 'sell', base_coin, quote_coin, base_amount: '0.1', quote_amount: quantity } as const;
  // Sent without following it, because it won't end until the clock is moved. Its mode 'sell' also
  // tells it apart from the order that fails, which has the mode 'convert'.
  const id = await answer(api.createConvertOrder({ ...request, mode: 'sell' }));
  expect([await balance('BTC'), await answer(api.queryConvertOrders({ mode: 'sell' }))]).toMatchObject([
    { free: '0.4', used: '0.1' },
    [{ order_id: id, status: 'pending' }],
  ]);
  // While the first order holds its 0.1 BTC, this one takes another 0.1 and must give it back.
  expect(await order('BTC/USD', false, '0.1', quantity)).toMatchObject({ status: 'fail' });
  // Half a minute on, the late order has ended: the held 0.1 is gone, while the free 0.4 shows
  // that the failed order's share came back.
  await command(sandbox, 'clock', { advanceMs: 30_000 });
  expect([await balance('BTC'), await answer(api.queryConvertOrders({ order_id: id }))]).toMatchObject([
    { free: '0.4', used: '0' },
    [{ status: 'success' }],
  ]);
  expect(await answer(api.queryConvertOrders({ mode: 'convert' }))).toHaveLength(1);
});

it('refuses what isn’t there, and whoever isn’t verified', async () => {
  // One dollar more than the account has. The expected amount of 0 keeps the 1 % rule from being
  // the reason for a refusal.
  await expect(order('BTC/USD', true, '5001', '0')).rejects.toMatchObject({ code: -20002 });
  // Here the balance is enough, but 4 dollars are refused while 5 went through in the table above.
  await expect(order('BTC/USD', true, '4', '0')).rejects.toBeTruthy();
  // The same 100 dollars could be paid; only the lowered level stands in the way.
  await command(sandbox, 'identity', { account: user.email, kycLevel: 1 });
  await expect(order('BTC/USD', true, '100', '0')).rejects.toBeTruthy();
});

it('changes balances into USDT to their last digit', async () => {
  const now = Date.now();
  const made = await answer(api.convertSmallBalances(['DOGE', 'ETH'], '0'));
  // The whole balance of each coin goes, down to the last decimal, so nothing of DOGE remains
  // afterwards.
  expect(made.map(({ sourceCoin, sourceAmount }) => [sourceCoin, sourceAmount])).toEqual([
    ['DOGE', '12345.6789'],
    ['ETH', '2'],
  ]);
  expect(await balance('DOGE')).toMatchObject({ free: '0' });
  // The records must equal the answer to the change itself; a minute on either side leaves room
  // for the time the calls take.
  expect(await answer(api.querySwapRecords(now - 60_000, now + 60_000))).toEqual(made);
  await expect(answer(api.convertSmallBalances(['BTC'], '1000000000'))).rejects.toBeTruthy();
});

describe('a purchase', () => {
  const host = () => sandbox.url + servicePath('walletApiHost');
  const purchases = () => answer(api.getBuyCryptoOrderHistory());

  it('from the balance brings what was shown', async () => {
    expect(await answer(api.getBuyCryptoConfig())).toEqual({ fee: '0.005' });
    await hold('BTC/USD', '67001.37');
    const { quantity, quantityDisplay, price } = await estimate('BTC/USD', true, '100');
    const body = { buy_coin: 'BTC', buy_amount: quantity, buy_price: Number(price), fiat_amount: '100' };
    const id = await answer(api.buyCrypto({ ...body, channel: 'BALANCE', channel_fee: '0.005' }));
    // Both the status and the history are compared with this one list, so they must agree with
    // each other, too.
    const made = [{ order_id: id, status: 'success', buy_amount: quantityDisplay, fiat_amount: '100' }];
    expect(await answer(api.getBuyCryptoOrderStatus(id))).toMatchObject(made);
    expect(await purchases()).toMatchObject(made);
  });

  // The app may name the coin to buy before or after the deposit has arrived. Both orders must end
  // in the same single purchase.
  it.each(['before', 'after'])('that a card pays is made once, named %s the dollars arrive', async (when) => {
    const { id: card_id } = await command(sandbox, 'cards', { account: user.email, processor: 'CHECKOUT' });
    const encrypted_data = digestOf(JSON.stringify({ cvv: '123' }));
    const body = { public_key_id: '', card_id, encrypted_data, amount: '100', currency: 'USD' };
    const { id } = await answer(signed<{ id: string }>('POST', host() + DOLLAR_PATHS.cardDeposits, { body }));
    const arrive = () => command(sandbox, 'clock', { advanceMs: 4000 });
    const register = () => answer(api.fiatBuyCrypto({ deposit_order_id: id, coin: 'BTC', channel: 'checkout' }));
    if (when === 'after') await arrive();
    await register();
    if (when === 'before') await arrive();
    // A second registration of the same deposit is refused, otherwise the dollars could be spent
    // twice.
    await expect(register()).rejects.toBeTruthy();
    // Of the 100 dollars deposited, 97.5 go into the purchase.
    const made = { status: 'success', fiat_amount: '97.5', channel: 'BALANCE-CARD-CHECKOUT' };
    expect(await purchases()).toMatchObject([made]);
    // The deposit passes through the account without changing the 5000 that were there.
    expect(await balance('USD')).toMatchObject({ free: '5000', used: '0' });
  });

  it('that a bank pays is made when the dollars are there, or not at all', async () => {
    // The three payments share one user, so their purchases add up in the history.
    for (const end of ['arrives', 'bounces', 'is canceled']) {
      const { id } = await answer(authorized.post<{ id: string }>(host() + DOLLAR_PATHS.newCheck, { amount: '200' }));
      // The letters only count: the check is asked for twice before its task_id is used.
      for (const _ of 'ab') await answer(authorized.get(host() + DOLLAR_PATHS.check, { task_id: id }));
      const body = { task_id: id, amount: '200', type: 'BUYCRYPTO' };
      type Payment = { order_id: string; channel_client_secret: string };
      const payment = await answer(signed<Payment>('POST', host() + DOLLAR_PATHS.newPayment, { body }));
      const register = () => answer(api.fiatBuyCrypto({ deposit_order_id: payment.order_id, coin: 'BTC' }));
      await register();
      await expect(register()).rejects.toBeTruthy();
      // This payment is canceled before it is confirmed, so the steps below don't apply. It has to
      // stay the last of the three, as it leaves the loop.
      if (end === 'is canceled') {
        const { order_id } = payment;
        await answer(signed('POST', host() + DOLLAR_PATHS.cancelPayment, { body: { order_id } }));
        break;
      }
      await call(sandbox, TEST_PAYMENT_PATH, { body: { client_secret: payment.channel_client_secret } });
      // The newest purchase comes first. It has no amount of coins yet, as the price is settled
      // only when the dollars arrive.
      expect((await purchases())[0]).toMatchObject({ status: 'pending', buy_amount: '', fiat_amount: '200' });
      await command(sandbox, 'payments', { account: user.email, end });
      // Three days pass, by which time the payment has arrived or bounced.
      for (const _ of 'abc') await passDay(sandbox);
    }
    // Newest first: canceled, bounced, arrived.
    expect((await purchases()).map(({ status }) => status)).toEqual(['fail', 'fail', 'success']);
    // Only the payment that arrived may add to the 0.5 BTC from the start.
    expect(Number((await balance('BTC'))?.free)).toBeGreaterThan(0.5);
    expect(await balance('USD')).toMatchObject({ free: '5000', used: '0' });
  });
});
