/*
 * Drives simple futures through their API calls on a test desk with 10,000 USDT, while the tests
 * set the price and let time pass. Bots open and close in timed steps, so a test that wants an
 * open position or a finished bot has to let a few seconds pass first. The last test mixes random
 * deeds and compares the money at the end.
 */
import { Refusal } from '../../../service';
import { noise } from '../../noise';
import { testDesk } from '../timed/testDesk';

const desk = testDesk('BTC/USDT', { USDT: '10000' });
const { ask, free, pass } = desk;
const FUNDING_EVERY = 8 * 3_600_000;
/**
 * Holds the price for three seconds, time enough for a stop that was reached to close its position
 * and for the bot to pay back.
 */
const hold = (price: number) => {
  desk.hold(String(price));
  pass(3000);
};
beforeEach(() => {
  desk.reset();
  hold(60_000);
});
afterEach(() => expect(desk.totals()).toEqual(desk.sums));
afterAll(() => desk.exchange.clock.reset());

const stops = (profit_rate = '', loss_rate = '') =>
  JSON.stringify({ mode: 'simple_rate', data: { profit_rate, loss_rate } });
const position = (more = {}) => ({ base: 'BTC.PERP', side: 'buy', leverage: 5, mode: 'market', tp_sl: '', ...more });
const order = (quote_invest: string, ...portfolio: object[]) => ({
  quote: 'USDT',
  qv_order_data: { quote_invest, portfolio: portfolio.length ? portfolio : [position()] },
});
const open = (request = order('600')): string => ask('POST', 'newer/futures_lite/', request).qv_order_id;
const record = (id: string) => ask('GET', `newer/futures_lite/${id}/`);

test.each<[string, object]>([
  ['less than the smallest order', order('0.9')],
  ['more than the user has', order('10001')],
  ['more than a position may be worth', order('9000', position({ leverage: 20 }))],
  ['a leverage that is not offered', order('100', position({ leverage: 21 }))],
  ['a contract that is not traded', order('100', position({ base: 'BTC' }))],
  ['two positions at once', order('100', position(), position({ base: 'ETH.PERP' }))],
  ['a stop that nobody can read', order('100', position({ tp_sl: '{' }))],
])('a simple future with %s is refused, and takes nothing', (_what, request) => {
  expect(() => open(request as ReturnType<typeof order>)).toThrow();
  pass(5000);
  expect(free('USDT')).toBe(10_000);
});

// No time passes between creation and closing, so the first step, due a second later, has opened
// no position and no fee is owed.
test('one that is closed before it has opened gives everything back', () => {
  const id = open();
  ask('POST', `newer/futures_lite/${id}/close_position/`);
  expect(record(id)).toMatchObject({ status: 'open', qv_order_data: { status: 'close_position' } });
  expect(() => ask('POST', `newer/futures_lite/${id}/close_position/`)).toThrow('closed already');
  pass(5000);
  expect(record(id)).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'MANUAL' } });
  expect(free('USDT')).toBe(10_000);
});

test('what funding has taken brings a stop nearer', () => {
  const id = open(order('600', position({ tp_sl: stops('', '-0.1') })));
  pass(3000);
  const market = desk.trading().market('BTC/USDT');
  if (market) market.funding.rate = 0.005;
  // One funding payment of 0.5 % on 3000 is 15. With fees of 3.6, 41.4 are left until the loss of 60.
  pass(FUNDING_EVERY - (desk.exchange.clock.now() % FUNDING_EVERY));
  // About 0.05 BTC are held, so 41.4 are lost after a fall of 828, near 59,172. This price is
  // still above that.
  hold(59_200);
  expect(record(id).status).toBe('open');
  // Now below the stop. Without the funding payment 56.4 would be left, and the stop would lie
  // near 58,872.
  hold(59_160);
  expect(record(id).qv_order_data.reason_by).toBe('loss_stop');
  // A precision of -1 allows a difference below 5. It is needed as the price has moved past the
  // stop: a fall of 840 costs 42, which makes about 60.6 with funding and fees.
  expect(free('USDT')).toBeCloseTo(10_000 - 60, -1);
});

test('all open ones can be closed with one call, of a pair or of all', () => {
  const ids = [open(), open(order('300', position({ base: 'ETH.PERP' })))];
  pass(3000);
  const running = () => ids.map((id) => record(id).status);
  ask('GET', 'newer/futures_lite/close_all/?base=ETH.PERP&quote=USDT');
  pass(3000);
  expect(running()).toEqual(['open', 'canceled']);
  ask('GET', 'newer/futures_lite/close_all/');
  pass(3000);
  expect(running()).toEqual(['canceled', 'canceled']);
});

test.each([1, 2, 3, 4])('whatever people do (%i), no coin is lost and nobody loses more than was put in', (seed) => {
  const ids: string[] = [];
  let price = 60_000;
  for (let step = 0; step < 120; step++) {
    const dice = (which: number) => noise(seed, step, which);
    // Undefined until the first bot exists; the deeds that need a bot then do nothing.
    const id = ids[Math.floor(dice(1) * ids.length)];
    const side = dice(2) < 0.5 ? 'buy' : 'sell';
    const leverage = 1 + Math.floor(dice(3) * 20);
    const amount = String(5 + Math.floor(dice(4) * 400));
    // For draws from 0 to 1, the profit lies between 0.01 and 1.01 and the loss between -0.02 and
    // -0.52, so `readStops` accepts each pair.
    const tp_sl = dice(5) < 0.5 ? '' : stops(String(0.01 + dice(6)), String(-0.02 - dice(7) / 2));
    const deeds = [
      () => ids.push(open(order(amount, position({ side, leverage, tp_sl })))),
      () => {
        price = Math.round(price * (0.93 + 0.14 * dice(8)));
        hold(price);
      },
      () => id && ask('POST', `newer/futures_lite/${id}/edit_tpsl/`, { tp_sl }),
      () => id && ask('POST', `newer/futures_lite/${id}/close_position/`),
      () =>
        id &&
        ask('POST', `newer/futures_lite/${id}/transfer/`, {
          type: 'margin',
          direction: dice(9) < 0.5 ? 'in' : 'out',
          amount,
          coin: 'USDT',
        }),
      () => pass(8 * 3_600_000 * dice(10)),
    ];
    try {
      deeds[Math.floor(dice(11) * deeds.length)]?.();
    } catch (error) {
      // A refusal is a normal answer to a random deed, such as taking out too much; other errors
      // fail the test.
      if (!(error instanceof Refusal)) throw error;
    }
  }
  expect(ids.length).toBeGreaterThan(5);
  ask('GET', 'newer/futures_lite/close_all/');
  pass(10_000);
  let won = 0;
  for (const id of ids) {
    const { status, qv_order_data: data } = record(id);
    expect(status).toBe('canceled');
    expect(Number(data.quote_amount)).toBeGreaterThanOrEqual(0);
    // For 600 invested, 100 put in, 50 taken out and 620 left, this adds -30. `transfer_out` needs
    // `Number`, as a plus sign would join its text to the number.
    won += Number(data.quote_amount) - data.quote_invest - data.transfer_in + Number(data.transfer_out);
  }
  expect(free('USDT')).toBeCloseTo(10_000 + won, 5);
});
