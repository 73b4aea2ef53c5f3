/*
 * Trades contracts through the HTTP calls of a running sandbox and checks orders, triggers,
 * positions and money from the outside. One server serves all the tests, and a reset before each
 * of them gives it a new account and a price of 60000. Tests move the market with `hold`, which
 * fills waiting orders and sets off triggers, and then read the outcome through the same API.
 * After each test the totals of the exchange must be what they were before it, so no trade may
 * make or lose money.
 */
import { WebSocket } from 'ws';
import type { WireFuturesPosition, WireTrigger } from '@/lib/futures/wireFuturesRecords';
import { type Sandbox, startSandbox } from '../server';
import { command, send, spotCaller } from '../testClient';

const F = '/apis/fapi/v2';
const BTC = 'BTC.PERP/USDT';
const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { USDT: '500' } };

let sandbox: Sandbox;
let ask: Awaited<ReturnType<typeof spotCaller>>;
let token: string;
let totals: string;

const readTotals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
/**
 * Holding the coin's pair moves the mark price, and the contract's orders follow it too. Holding
 * the contract itself moves its own price and leaves the mark where it is: the first test fills at
 * 58000 while the mark still reads 60000.
 */
const hold = (symbol: string, price: string) => command(sandbox, 'prices', { symbol, price });

beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  await hold('BTC/USDT', '60000');
  token = (await command(sandbox, 'accounts', ANN)).accessToken;
  // The 1000 USDT go to the futures pocket, apart from the 500 the account starts with. Margins,
  // fees and the sums expected below are all reckoned from these 1000.
  await command(sandbox, 'deposits', { account: ANN.email, balances: { USDT: '1000' }, pocket: 'futures' });
  ask = await spotCaller(sandbox, token, 'trader');
  // Read last, after the deposits, because afterEach compares with this text. A test that pays in
  // more money of its own would fail there.
  totals = await readTotals();
});
afterEach(async () => expect(await readTotals()).toBe(totals));
afterAll(() => sandbox.close());

/** Returns the data of an answer, or fails with the service's refusal. */
async function data(method: string, path: string, body?: object) {
  const answer = await ask(method, F + path, body);
  if (answer.code !== 0) throw new Error(answer.message);
  return answer.data;
}
const order = (side: string, amount: string, more: object = {}) =>
  data('POST', '/order', { symbol: BTC, type: 'market_qty', side, position_side: 'both', amount, ...more });
const positions = async (): Promise<WireFuturesPosition[]> =>
  (await data('GET', '/trade/account_detail')).positions ?? [];
const openTriggers = async (): Promise<WireTrigger[]> => (await data('GET', '/open_triggers?limit=100')).triggers ?? [];
const cancel = (id: string) => data('DELETE', `/order/${id}?symbol=${BTC}`);

test('orders wait, are changed and canceled, and stand in lists that know their next page', async () => {
  const low = { type: 'limit', price: '59000' };
  const { id } = await order('buy', '0.01', low);
  // 0.5 at 59000 is worth 29500, which needs a margin of 2950 with a leverage of 10, and the
  // pocket has 1000. The post order below is refused for its price: 60001 is above the market's
  // 60000, so it would not wait.
  await expect(order('buy', '0.5', low)).rejects.toThrow('Not enough margin');
  await expect(order('buy', '0.01', { type: 'post', price: '60001' })).rejects.toThrow('filled at once');
  // A value of 590 with a leverage of 10.
  expect((await data('GET', '/trade/account_detail')).balances).toMatchObject([{ total_initial_margin: '59' }]);
  await data('POST', '/reset_order', {
    order_id: id,
    symbol: BTC,
    type: 'limit',
    side: 'buy',
    price: '58000',
    amount: '0.02',
  });
  expect(await data('GET', `/order/${id}`)).toMatchObject({ price: '58000', amount: '0.02', status: 'open' });

  // The orders of a batch name neither type nor symbol: the symbol stands once for all of them,
  // and the call takes each as a limit order.
  const batch = ['57000', '57500'].map((price) => ({ price, amount: '0.01', side: 'buy', position_side: 'both' }));
  const { orders } = await data('POST', '/batch_order', { symbol: BTC, orders: batch });
  expect(orders).toHaveLength(2);
  const first = await data('GET', '/trade/active_orders?symbol_type=PERP&limit=2');
  // The last order of the page is gone, and a new one has come in front.
  await cancel(first.orders[1].id);
  await order('buy', '0.01', low);
  // The cursor must hold its place although the order it was made from may be gone. The page then
  // has just the oldest order, without the new one in front, and the cursor "0" says that nothing
  // follows.
  const next = await data('GET', `/trade/active_orders?symbol_type=PERP&limit=2&page_cursor=${first.next_page_cursor}`);
  expect(next).toMatchObject({ orders: [{ id }], next_page_cursor: '0' });

  // Fills the changed order, 0.02 at 58000, and the new one, 0.01 at 59000, each at its own limit:
  // 0.03 in all. What is left of the batch asks for a price below 58000 and goes on waiting.
  await hold(BTC, '58000');
  expect(await positions()).toMatchObject([{ qty_long: '0.03', mark_price: '60000', position_side: 'both' }]);
  const past = await data('GET', '/trade/history_orders?state=FILLED&order_mode=NORMAL');
  expect(past.orders.map(({ average }: { average: string }) => average).sort()).toEqual(['58000', '59000']);
});

test('the stops of a position end with it, and those of an order begin with what that opens', async () => {
  const { id } = await order('buy', '0.01', { type: 'limit', price: '59000' });
  const stop = { symbol: BTC, side: 'sell', position_side: 'long', trigger_price_type: 'MARK_PRICE' };
  const pair = { type: 'market_qty', trigger_order_id: id };
  // The mark is 60000, so the condition of 59900 is met from the start. The stop still has to
  // wait, since its order hasn't opened anything yet.
  await data('POST', '/trigger', { ...stop, ...pair, trigger_type: 'GREATER_EQUAL', trigger_price: '59900' });
  expect(await openTriggers()).toMatchObject([{ origin_order_state: 'WAITING', trigger_order_id: id }]);
  await hold(BTC, '59000');
  // The stop's price is reached already: it closes what the order has just opened.
  expect(await positions()).toEqual([]);

  await order('buy', '0.02');
  const [held] = await positions();
  // A shared `client_position_pair_id` makes the next two triggers a pair: a sale of 0.01 at
  // 62000, and a stop that closes everything at 58000, later moved to 58500. The trailing trigger
  // stands outside the pair.
  const ofPosition = { ...stop, trigger_position_id: held?.position_id, client_position_pair_id: 'pair' };
  await data('POST', '/trigger', {
    ...ofPosition,
    type: 'market_qty',
    amount: '0.01',
    trigger_type: 'GREATER_EQUAL',
    trigger_price: '62000',
  });
  const loss = await data('POST', '/trigger', {
    ...ofPosition,
    type: 'close',
    trigger_type: 'LESS_EQUAL',
    trigger_price: '58000',
  });
  const trail = {
    type: 'close',
    trigger_type: 'TRAILING_UP_BACK',
    callback_type: 'CALLBACK_RATE',
    callback_value: '0.01',
  };
  await data('POST', '/trigger', {
    ...stop,
    ...trail,
    trigger_price_type: 'LAST_PRICE',
    trigger_position_id: held?.position_id,
  });
  await data('POST', '/trigger/modify', { symbol: BTC, trigger_id: loss.trigger_id, trigger_price: '58500' });
  // The first of the pair sells 0.01 of the 0.02. `qty_long` keeps counting all that was bought
  // and `qty_short` all that was sold, so 0.02 and -0.01 mean that 0.01 is still held.
  await hold('BTC/USDT', '62000');
  expect(await positions()).toMatchObject([{ qty_long: '0.02', qty_short: '-0.01' }]);
  // The other trigger of the pair closes more: it still protects the rest.
  expect(await openTriggers()).toMatchObject([{ trigger_type: 'TRAILING_UP_BACK' }, { trigger_price: '58500' }]);
  // The trailing trigger follows the last price up to 63000 and fires 1% below that peak: 63000 ×
  // 0.99 = 62370. At 62371 the position must still be there.
  await hold(BTC, '63000');
  await hold(BTC, '62371');
  expect(await positions()).toHaveLength(1);
  await hold(BTC, '62370');
  expect(await positions()).toEqual([]);
  // Three have fired: the stop of the first order, the sale at 62000 and the trailing one. The
  // stop at 58500 is canceled, as its position ended without it.
  const { triggers } = await data('GET', '/closed_triggers?limit=10');
  expect(triggers.map((each: WireTrigger) => each.origin_order_state).sort()).toEqual([
    'CANCELED',
    'TRIGGERED',
    'TRIGGERED',
    'TRIGGERED',
  ]);
});

test.each(['order', 'trigger'])(
  'the stops of an %s close what it has opened in the end, and one of them does',
  async (parent) => {
    // These 0.02 belong to no stop. They show at the end that the stops close what their parent
    // opened and not the whole position.
    await order('buy', '0.02');
    const wish = { symbol: BTC, type: 'limit', side: 'buy', position_side: 'both', amount: '0.01', price: '59000' };
    const waits = { ...wish, trigger_type: 'LESS_EQUAL', trigger_price: '59500' };
    // The parent is either a limit order at 59000, or a trigger that places such an order once the
    // price is down to 59500. The stops hang on it through `trigger_order_id` or
    // `trigger_trigger_id`.
    const { id, trigger_id } = await data(
      'POST',
      parent === 'order' ? '/order' : '/trigger',
      parent === 'order' ? wish : waits,
    );
    const stop = {
      symbol: BTC,
      type: 'market_qty',
      side: 'sell',
      position_side: 'long',
      [`trigger_${parent}_id`]: id ?? trigger_id,
    };
    await data('POST', '/trigger', { ...stop, trigger_type: 'GREATER_EQUAL', trigger_price: '62000' });
    await data('POST', '/trigger', { ...stop, trigger_type: 'LESS_EQUAL', trigger_price: '58000' });
    // The parent grows from 0.01 to 0.05 after its stops were set. They name no amount, so they
    // have to close 0.05 and not the size they first saw. A trigger takes the change under other
    // names, `order_type` and `qty`.
    if (parent === 'order') await data('POST', '/reset_order', { ...wish, order_id: id, amount: '0.05' });
    else
      await data('POST', '/trigger/modify', {
        symbol: BTC,
        trigger_id,
        order_type: 'LIMIT',
        qty: '0.05',
        price: '59000',
      });
    // 59500 sets off the parent if it is a trigger, 59000 fills its order, and 62000 fires the
    // upper stop. At 57000 the lower stop must be gone already, or it would sell once more: 0.02 +
    // 0.05 bought and 0.05 sold leaves the first 0.02.
    for (const price of ['59500', '59000', '62000', '57000']) await hold('BTC/USDT', price);
    expect(await positions()).toMatchObject([{ qty_long: '0.07', qty_short: '-0.05' }]);
    expect(await openTriggers()).toEqual([]);
  },
);

test('an order that only makes a position smaller has no stops', async () => {
  await order('sell', '0.02');
  const closing = { type: 'limit', price: '59000' };
  // Against a short position of 0.02 this purchase of 0.01 can open nothing, so there is nothing
  // for a stop to protect, neither while it waits nor, as with `done`, after it is filled.
  const { id } = await order('buy', '0.01', closing);
  const stop = { symbol: BTC, type: 'market_qty', side: 'sell', position_side: 'long', trigger_price: '58000' };
  const stopFor = (order_id: string) =>
    data('POST', '/trigger', { ...stop, trigger_order_id: order_id, trigger_type: 'LESS_EQUAL' });
  await expect(stopFor(id)).rejects.toThrow('has no stops');
  const done = await order('buy', '0.01');
  await expect(stopFor(done.id)).rejects.toThrow('has no stops');

  // When this order is placed, it would close a position and open another one, so it may have a stop. After the sale
  // below it only closes, and its stop ends with it.
  const turning = await order('buy', '0.02', closing);
  await cancel(id);
  await stopFor(turning.id);
  // The short position is 0.01 after `done`, and this sale makes it 0.02 again. The waiting
  // purchase of 0.02 then closes it exactly and opens nothing.
  await order('sell', '0.01');
  await hold('BTC/USDT', '59000');
  expect([await positions(), await openTriggers()]).toEqual([[], []]);
});

test('a trigger that stands alone fires once, with a stop for what it opens', async () => {
  const wish = { symbol: BTC, type: 'market_qty', side: 'sell', position_side: 'short', amount: '0.01' };
  // In this mode an order says by `position_side` which position it means, so the stop that buys
  // for "short" closes the short position and opens no long one.
  await data('POST', '/position_mode', { position_mode: 'OPENCLOSE' });
  const entry = await data('POST', '/trigger', { ...wish, trigger_type: 'LESS_EQUAL', trigger_price: '59000' });
  const stop = { ...wish, amount: undefined, side: 'buy', trigger_trigger_id: entry.trigger_id };
  await data('POST', '/trigger', { ...stop, trigger_type: 'GREATER_EQUAL', trigger_price: '61000' });
  await hold('BTC/USDT', '59000');
  expect(await positions()).toMatchObject([{ position_side: 'short', qty_short: '-0.01' }]);
  await hold('BTC/USDT', '61000');
  expect(await positions()).toEqual([]);
  // 58000 meets the entry's condition of 59000 a second time. A trigger that has fired must not
  // open another position.
  await hold('BTC/USDT', '58000');
  expect([await positions(), await openTriggers()]).toEqual([[], []]);
});

test('coins are bought with the same calls, but not with what positions need', async () => {
  // Worth 9000, this takes 900 of the 1000 as margin, and the fee comes on top. Under 100 is left:
  // too little to spend 200, but enough for the 50 that the limit order needs.
  await order('buy', '0.15');
  const coins = { symbol: 'BTC/USDT', type: 'market', side: 'buy' };
  await expect(data('POST', '/order', { ...coins, spending: '200' })).rejects.toThrow('Not enough balance');
  const wish = { symbol: 'BTC/USDT', type: 'limit', side: 'buy', price: '50000', amount: '0.001' };
  const { id } = await data('POST', '/order', wish);
  const list = async () => (await data('GET', '/trade/active_orders?symbol_type=SPOT')).orders ?? [];
  expect(await list()).toMatchObject([{ id, qty: '0.001', source: 'MANUAL' }]);
  await data('POST', '/reset_order', { ...wish, order_id: id, amount: '0.0015' });
  // A change of a coin order cancels it and places another, so the order to cancel is taken from
  // the list and not from the first answer.
  const [changed] = await list();
  expect(changed).toMatchObject({ qty: '0.0015' });
  await cancel(changed.id);
  expect(await list()).toEqual([]);
});

test('the user is told of each step', async () => {
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/user?tk=${token}`);
  const frames: string[] = [];
  socket.on('message', (text) => {
    const { channel, data: told } = JSON.parse(String(text));
    if (channel !== 'balance')
      frames.push([channel, told.status, told.leverage, told.isolated_mode].filter(Boolean).join(' '));
  });
  // Nothing may happen before the socket has had its first message, or the early steps could be
  // missed. That message doesn't stand in `frames`, which leave balances out.
  await new Promise((resolve) => socket.once('message', resolve));
  await data('POST', '/trade/leverage', { symbol: BTC, leverage: '20' });
  await data('POST', '/trade/isolate_mode', { symbol: BTC, isolated_mode: 'ISOLATED' });
  await order('sell', '0.01');
  const [{ position_id } = {}] = await positions();
  const stop = { symbol: BTC, type: 'close', side: 'buy', position_side: 'short', trigger_position_id: position_id };
  await data('POST', '/trigger', { ...stop, trigger_type: 'GREATER_EQUAL', trigger_price: '61000' });
  await hold(BTC, '61000');
  // One more call to the server gives the last frames time to arrive before the socket is cut. The
  // final two tell of the order that the trigger placed to close the position.
  await positions();
  socket.terminate();
  expect(frames).toEqual([
    'leverage 20',
    'isolated_mode ISOLATED',
    'zorvik_order open',
    'zorvik_order closed',
    'zorvik_trigger OPEN',
    'zorvik_trigger OPEN',
    'zorvik_trigger CLOSED',
    'zorvik_order open',
    'zorvik_order closed',
  ]);
});

test('what has ended, and each movement of the money, can be read', async () => {
  await data('POST', '/trade/isolate_mode', { symbol: BTC, isolated_mode: 'ISOLATED' });
  await order('buy', '0.01');
  const [held] = await positions();
  const margin = { position_id: held?.position_id, symbol: BTC, client_id: '1' };
  // Both calls carry the same `client_id`, so the second moves nothing: 60 of margin, less a fee
  // of 0.36, plus 40 once makes 99.64. Taking out 41 would leave 58.64, less than the 60 the
  // position began with.
  for (const amount of ['40', '40']) await data('POST', '/trade/isolate_margin', { ...margin, amount });
  expect(await positions()).toMatchObject([{ isolated_mode: 'ISOLATED_BOTH', balances: [{ assets: '99.64' }] }]);
  const taken = data('POST', '/trade/isolate_margin', { ...margin, client_id: '2', amount: '-41' });
  await expect(taken).rejects.toThrow('can be moved');
  await hold('BTC/USDT', '66000');
  await order('sell', '0.01', { position_side: 'long' });
  const past = await data('GET', '/trade/history_positions?limit=5&position_flag=CLOSED');
  const sum = (amount: string) => ({ items: [{ coin: 'USDT', amount }] });
  // Fees of 0.06% for 600 and for 660.
  expect(past.positions).toMatchObject([
    {
      position_side: 'long',
      amount_settle: '-60',
      summary: { POSITION_SETTLEMENT: sum('60'), TRADING_FEE: sum('-0.756') },
    },
  ]);

  // An empty token asks for the first page and also comes back with the last one. The sum over all
  // pages has to include the deposit: 1000 + 60 - 0.756 = 1059.244.
  let [token, total] = ['', 0];
  do {
    const page = await data('GET', `/trade/cashflow?limit=4&page_token=${token}`);
    for (const { coins } of page.cashflows) total += Number(coins[0].amount);
    token = page.page_token;
  } while (token);
  const { balances } = await data('GET', '/trade/account_detail');
  expect(balances).toMatchObject([{ coin: 'USDT', free: '1059.244', assets: '1059.244' }]);
  expect(total).toBeCloseTo(1059.244, 8);
  const ofPosition = await data(
    'GET',
    `/trade/position_cashflow?limit=20&page_token=&position_id=${held?.position_id}`,
  );
  // Newest first: the margin goes back, the sale settles its profit and its fee, and before that
  // come the manual margin, there once although sent twice, the fee of the purchase and the first
  // margin.
  expect(ofPosition.cashflows.map(({ sub_type }: { sub_type: string }) => sub_type)).toEqual([
    'ISO_AUTO_OUT',
    'TRADING',
    'TRADING',
    'ISO_MANUAL_IN',
    'TRADING',
    'ISO_AUTO_IN',
  ]);
});

test('a drawn line sets off its order where the price comes to it', async () => {
  const line = { account: ANN.email, symbol: BTC, side: 'buy', amount: '0.01', from: '59000', to: '57000' };
  // This line falls by 100 a minute and is at 58000 after the ten minutes below, so 58050 is still
  // above it. The line of 5 minutes has run out by then, with the price at 60000 all the time.
  await command(sandbox, 'drawLine', { ...line, minutes: 20 });
  await command(sandbox, 'drawLine', { ...line, minutes: 5 });
  await command(sandbox, 'clock', { advanceMs: 10 * 60_000 });
  await hold('BTC/USDT', '58050');
  expect(await positions()).toEqual([]);
  // The clock has gone on a little: the line is just below 58000.
  await hold('BTC/USDT', '57990');
  expect(await positions()).toMatchObject([{ qty_long: '0.01', amount_long: '-579.9' }]);
});
