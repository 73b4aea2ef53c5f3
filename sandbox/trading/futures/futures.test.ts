/*
 * Trades contracts for one account on a complete `Trading` with faked time, and compares money and
 * liquidation prices with sums done by hand. Prices stay where `hold` puts them, so a test decides
 * when orders are filled and positions are closed. After each test the books are checked as well:
 * the totals of the ledger must be unchanged, and the cashflows must add up to what the account
 * has. A test that brings in more money may therefore have to take `totals` again.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CustomOrderType, FuturePositionSide, OrderPositionMode } from '@/lib/futures/wireFutures';
import { Clock } from '../../clock';
import { Refusal } from '../../service';
import type { Market } from '../markets';
import { noise } from '../noise';
import type { Side } from '../quotes';
import { Trading } from '../trading';
import type { FuturesAccount } from './FuturesAccount';
import type { ContractOrderRequest } from './orderRules';

const BTC = 'BTC.PERP/USDT';
const { BOTH, LONG, SHORT } = FuturePositionSide;

let trading: Trading;
let account: FuturesAccount;
let totals: Record<string, string>;

beforeEach(() => {
  // The time matters: 15:42 UTC is 18 minutes before the funding at 16:00 that a test below counts
  // on.
  jest.useFakeTimers({ now: Date.UTC(2026, 4, 12, 15, 42) });
  trading = new Trading(new Clock());
  trading.ledger.handOut('ann', 'USDT', new SafeDecimal(1000));
  hold('BTC/USDT', 60_000);
  account = trading.futures.accountOf('ann');
  totals = trading.ledger.totals();
});
afterEach(() => {
  // No coin comes from nowhere, and every movement is among the cashflows.
  expect(trading.ledger.totals()).toEqual(totals);
  for (const coin of account.purse.coins) {
    const told = account.purse.cashflows.filter((cashflow) => cashflow.coin === coin);
    const sum = SafeDecimal.sum(told.map(({ amount }) => amount));
    // Lent money is in the total without being earned or paid in, so the debt is taken off.
    // Comparing text makes the check exact to the last digit.
    expect(String(sum)).toBe(String(account.purse.total(coin).sub(account.purse.debt(coin))));
  }
  jest.useRealTimers();
});

function hold(symbol: string, price: number): void {
  const market = (trading.market(symbol) ?? trading.futures.contracts.find(symbol)?.market) as Market;
  // Matching counts in whole price steps: with two decimals, 60000 becomes 6000000. Rounding
  // removes the tiny error that a product such as 50287.44 * 100 can have.
  trading.matching.hold(market, Math.round(price * 10 ** market.priceDecimals));
}

/**
 * Buys or sells BTC at the market price unless `more` says otherwise. It is spread last, so it can
 * replace even the side and the amount.
 */
const place = (side: Side, amount: string | number, more: Partial<ContractOrderRequest> = {}) =>
  account.orders.place({
    contract: trading.futures.contracts.named(BTC),
    type: CustomOrderType.MARKET_QTY,
    side,
    amount: new SafeDecimal(amount),
    ...more,
  });
const free = () => Number(account.purse.free('USDT'));

// The account has 1000 and buys or sells 0.1 at 60000 with a leverage of 10. The fee is 3.6, and 0.5% of the value must
// stay.
test.each<[string, Side, boolean, number]>([
  // Liquidation price: (6000 - 996.4) / 0.0995
  ['a long position that shares the margin', 'buy', false, 50_287.44],
  // Liquidation price: (6000 + 996.4) / 0.1005
  ['a short one', 'sell', false, 69_615.92],
  // Liquidation price: (6000 - 596.4) / 0.0995
  ['a long position with its own margin', 'buy', true, 54_307.54],
  // Liquidation price: (6000 + 596.4) / 0.1005
  ['a short one with its own', 'sell', true, 65_635.82],
])('%s is closed at the price that was told, not before', (_, side, hasOwnMargin, price) => {
  account.settings.setOwnMargin(trading.futures.contracts.named(BTC), hasOwnMargin);
  for (const mode of [OrderPositionMode.BUYSELL, OrderPositionMode.OPENCLOSE]) {
    // Refills the account after the first round has ended in a forced closing. The money is moved
    // from the house, so the totals stay the same.
    trading.ledger.move('house', 'ann', 'USDT', new SafeDecimal(1000).sub(account.purse.total('USDT')));
    hold('BTC/USDT', 60_000);
    account.settings.setMode(mode);
    const positionSide = mode === OrderPositionMode.BUYSELL ? BOTH : side === 'buy' ? LONG : SHORT;
    const { position } = place(side, '0.1', { positionSide });
    if (!position) throw new Error('The order has opened nothing');
    expect(Number(account.liquidationPriceOf(position))).toBe(price);
    // One cent before the liquidation price the position must still be there.
    hold('BTC/USDT', side === 'buy' ? price + 0.01 : price - 0.01);
    expect(account.positions).toEqual([position]);
    hold('BTC/USDT', price);
    expect(account.positions).toEqual([]);
    expect(position.end).toBe('TAKEOVER');
    // The margin that must stay is more than the fee for closing: the rest is the owner's.
    expect(Number(account.purse.total('USDT'))).toBeGreaterThan(hasOwnMargin ? 400 : 0);
  }
});

test('a position grows, is partly closed, and turns into its opposite', () => {
  place('buy', '0.05');
  hold('BTC/USDT', 66_000);
  place('buy', '0.05');
  const [long] = account.positions;
  // 0.05 each for 3000 and 3300; fees of 1.8 and 1.98.
  expect(Number(long?.cost)).toBe(6300);
  // Only the fees have left the free money. Neither the shared margin nor the open gain of 6600 -
  // 6300 = 300 shows in it.
  expect(free()).toBe(996.22);
  place('sell', '0.04');
  // 0.04 sold at a price 3000 above their average cost of 63000; a fee of 1.584.
  expect(free()).toBeCloseTo(996.22 + 120 - 1.584, 8);
  // Only 0.06 is left to close, which brings another 180. The other 0.04 opens a short position,
  // and the fee of 3.96 is due on the whole 6600.
  place('sell', '0.1');
  expect(account.past).toEqual([long]);
  expect(account.positions.map(({ amount }) => Number(amount))).toEqual([-0.04]);
  expect(free()).toBeCloseTo(996.22 + 300 - 1.584 - 3.96, 8);
});

test('funding is paid for positions, to those who have sold when the rate is above 0', () => {
  const contract = trading.futures.contracts.named(BTC);
  contract.mark.funding.rate = 0.0001;
  // With this mode the long and the short position exist side by side. In the other one the sale
  // would just make the long position smaller.
  account.settings.setMode(OrderPositionMode.OPENCLOSE);
  place('buy', '0.05', { positionSide: LONG });
  account.settings.setOwnMargin(trading.futures.contracts.named('ETH.PERP/USDT'), true);
  place('sell', '0.02', { positionSide: SHORT });
  const before = free();
  // Funding at 16 o'clock and eight hours later: each time 0.0001 of 3000 and 1200.
  trading.clock.advance(9 * 3_600_000);
  expect(free() - before).toBeCloseTo(-2 * (0.3 - 0.12), 8);
});

test('the house bears what a leap of the price leaves uncovered', () => {
  for (const hasOwnMargin of [false, true]) {
    account.settings.setOwnMargin(trading.futures.contracts.named(BTC), hasOwnMargin);
    place('buy', '0.1');
    hold('BTC/USDT', 30_000);
    expect(account.positions).toEqual([]);
    // The loss of 3000 exceeds the margin either way. With its own margin, the position can lose
    // just the 600 set aside for it, and 400 stays untouched.
    expect(free()).toBe(hasOwnMargin ? 400 : 0);
    hold('BTC/USDT', 60_000);
    trading.ledger.move('house', 'ann', 'USDT', new SafeDecimal(1000).sub(account.purse.total('USDT')));
  }
});

test('positions in several coins share one margin, and are closed when all of it is used up', () => {
  hold('ETH/USDT', 3000);
  const eth = trading.futures.contracts.named('ETH.PERP/USDT');
  place('buy', '0.05');
  place('sell', '1', { contract: eth });
  // The account has 1000 less two fees of 1.8. With ETH at 3400, 596.4 is left, of which 17 must stay for ETH.
  hold('ETH/USDT', 3400);
  const [btc] = account.positions;
  // Liquidation price: (3000 - 996.4 + 400 + 17) / (0.05 * 0.995)
  expect(btc && Number(account.liquidationPriceOf(btc))).toBe(48_655.28);
  // What is left must also be more than a price step of ETH.
  hold('BTC/USDT', 48_655.5);
  // At this price 0.05 * 0.995 * 48655.5 - 2420.6 leaves about 0.011, just over one step of 0.01
  // for 1 ETH. At 48655.28 it is about 0.0002, and both positions go.
  expect(account.positions).toHaveLength(2);
  hold('BTC/USDT', 48_655.28);
  expect(account.positions).toEqual([]);
});

test('money that waits for gains is lent, and given back', () => {
  account.settings.setOwnMargin(trading.futures.contracts.named('ETH.PERP/USDT'), true);
  hold('ETH/USDT', 3000);
  place('buy', '0.1');
  hold('BTC/USDT', 72_000);
  // 996.4 and a gain of 1200, of which the position needs 720.
  expect(Number(account.available('USDT'))).toBeCloseTo(1476.4, 8);
  // Open gains can back new positions but can't be taken out: 996.4 less the 720.
  expect(Number(account.transferable('USDT'))).toBeCloseTo(276.4, 8);
  // Its own margin is 4 * 3000 / 10 = 1200, but only 996.4 is free. The missing 203.6 is lent on
  // the strength of the gain.
  place('sell', '4', { contract: trading.futures.contracts.named('ETH.PERP/USDT') });
  expect([free(), Number(account.purse.debt('USDT'))]).toEqual([0, expect.closeTo(203.6, 8)]);
  place('sell', '0.1');
  // The gain, less the fee of 4.32 and the debt.
  expect(free()).toBeCloseTo(1200 - 4.32 - 203.6, 8);
  expect(Number(account.purse.debt('USDT'))).toBe(0);
});

test('a contract is settled in a coin, or in play money', () => {
  hold('ETH/BTC', 0.05);
  trading.ledger.move('house', 'ann', 'BTC', new SafeDecimal(1));
  account.grant('VUJZYX', new SafeDecimal(10_000));
  // Taken again now that the account has its money, so that the check afterwards covers only the
  // trading.
  totals = trading.ledger.totals();
  place('buy', '10', { contract: trading.futures.contracts.named('ETH.PERP/BTC') });
  place('sell', '1', { contract: trading.futures.contracts.named('BTC.PERP/VUJZYX') });
  hold('ETH/BTC', 0.06);
  expect(account.positions.map((position) => Number(account.gainOf(position)))).toEqual([0.1, expect.any(Number)]);
  expect(Number(account.purse.free('BTC'))).toBeCloseTo(1 - 0.5 * 0.0006, 8);
  expect(Number(account.transferable('VUJZYX'))).toBe(0);
});

test('who places an order learns of its end: a bot climbs its own ladder, with its own money', () => {
  trading.ledger.handOut('a bot', 'USDT', new SafeDecimal(500));
  totals = trading.ledger.totals();
  const bot = trading.futures.accountOf('a bot');
  const step = (side: Side, price: number) => {
    // Runs only once the order is done, so the ladder grows by one order at a time: a filled buy
    // at 59000 places a sale at 60000, and that one the next buy at 59000.
    const next = () => (side === 'buy' ? step('sell', price + 1000) : step('buy', price - 1000));
    const order = { amount: new SafeDecimal('0.01'), price: new SafeDecimal(price), onDone: next };
    bot.orders.place({ contract: trading.futures.contracts.named(BTC), type: CustomOrderType.LIMIT, side, ...order });
  };
  step('buy', 59_000);
  // The last two prices go beyond the limits of 59000 and 60000. The gain per round is still 10,
  // as the orders are filled at their own price.
  for (const price of [59_000, 60_000, 58_000, 61_000]) hold('BTC/USDT', price);
  // Two gains of 10, less fees of 0.02% of 590 and 600 each time.
  expect(Number(bot.purse.free('USDT'))).toBeCloseTo(500 + 20 - 4 * 0.119, 8);
  expect(bot.orders.open.map(({ side, price }) => [side, Number(price)])).toEqual([['buy', 59_000]]);
  expect(account.positions).toEqual([]);
});

test.each([1, 3, 4])('whatever people do (%i), no position lives beyond its price and no margin is lost', (seed) => {
  const contracts = ['BTC.PERP/USDT', 'ETH.PERP/USDT', 'SOL.PERP/USDT'].map((name) =>
    trading.futures.contracts.named(name),
  );
  for (const contract of contracts) {
    // Only ETH has its own margin, so both kinds of position meet in one account. This and the
    // leverage must be set before the first order, which would block them.
    account.settings.setOwnMargin(contract, contract.base === 'ETH.PERP');
    account.settings.setLeverage(contract, new SafeDecimal(20));
  }
  const { BUYSELL, OPENCLOSE } = OrderPositionMode;
  account.settings.setMode(seed % 2 ? BUYSELL : OPENCLOSE);
  for (let step = 0; step < 150; step++) {
    // The same seed, step and number give the same value, so a failing run can be repeated. Each
    // decision uses a number of its own.
    const dice = (which: number) => noise(seed, step, which);
    const contract = contracts[Math.floor(dice(1) * 3)] ?? trading.futures.contracts.named(BTC);
    const { market, mark } = contract;
    const side = dice(2) < 0.5 ? 'buy' : 'sell';
    const positionSide = account.settings.mode === BUYSELL ? BOTH : dice(3) < 0.5 ? LONG : SHORT;
    const price = account.priceOf(market);
    // Worth up to 15000, in whole lots. The added lot keeps the amount above 0 when the division
    // gives none.
    const lots = new SafeDecimal(15_000 * dice(4)).div(price).divToInt(market.lot).add(1);
    const limit = price.mul(0.98 + 0.04 * dice(5)).divToInt(market.tick);
    const order = { contract, side, positionSide, amount: market.lot.mul(lots) } as const;
    // One of these is picked per step: a market order, a limit order within 2% of the price, a
    // leap of up to 7%, up to eight hours of waiting, or 20 more to trade with.
    const deeds = [
      () => place(side, '1', order),
      () => place(side, '1', { ...order, type: CustomOrderType.LIMIT, price: market.tick.mul(limit) }),
      () => trading.matching.hold(mark, Math.round(trading.matching.price(mark) * (0.93 + 0.14 * dice(6)))),
      () => trading.clock.advance(8 * 3_600_000 * dice(7)),
      () => trading.ledger.move('house', 'ann', 'USDT', new SafeDecimal(20)),
    ];
    try {
      deeds[Math.floor(dice(8) * deeds.length)]?.();
    } catch (error) {
      // Refusals are part of the game, for example when the margin is short. Other errors must
      // fail the test.
      if (!(error instanceof Refusal)) throw error;
    }
    for (const position of account.positions) {
      const [now, end] = [account.priceOf(position.contract.mark), account.liquidationPriceOf(position)];
      // A liquidation price of 0 means that there is none. Otherwise the mark price must be
      // strictly above it for a long position and below it for a short one.
      expect(end.isZero() || (position.isLong ? now.gt(end) : now.lt(end))).toBe(true);
    }
    const margins = SafeDecimal.sum(account.positions.map(({ margin }) => margin));
    // What the ledger holds back must equal the margins of the open positions exactly, after every
    // step.
    expect(String(trading.ledger.held('ann', 'USDT'))).toBe(String(margins));
  }
  // Without at least one forced closing, the run would have shown little about liquidation.
  expect(account.past.some(({ end }) => end === 'TAKEOVER')).toBe(true);
});

test("money to try contracts with stays in the account, and stands in nobody's way once it is lost", () => {
  account.grant('USDT', new SafeDecimal(500));
  expect([free(), Number(account.transferable('USDT'))]).toEqual([1500, 1000]);
  // Needs a margin of 1200, more than the owner's 1000, so the granted money is at stake too. The
  // fall to 40000 costs 4000 and uses up both.
  place('buy', '0.2');
  hold('BTC/USDT', 40_000);
  expect(free()).toBe(0);
  trading.ledger.move('house', 'ann', 'USDT', new SafeDecimal(100));
  expect(Number(account.transferable('USDT'))).toBe(100);
});
