/*
 * Checks the way of a futures order from the typed form to the request. Most tests build a form
 * with buying and the account data with known, then run tradeParamsOf, which gives the figures to
 * show and the parameters to send. Some compare these figures with results worked out by hand.
 * Others pass the parameters to checkFuturesOrder, which either throws an error with a code or
 * returns the request and a status. The last one sends an order to a test server.
 */
import { lastValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import { wireBalance, wirePosition } from '../account/fixtures';
import * as errors from '../futuresErrors';
import type { WireFuturesAccount } from '../wireFuturesRecords';
import { buying, CONTRACT, known } from './fixtures';
import { type FuturesForm, type KnownOfOrder, tradeParamsOf } from './tradeParamsOf';
import { checkFuturesOrder, createFutureOrder } from './verifyFuturesOrder';

beforeEach(() => installTrader());

/**
 * The sign of qty gives the side: above 0 is a long, below 0 a short.
 */
const LONG_2 = { positions: [wirePosition({ qty: 2 })] };
const SHORT_2 = { positions: [wirePosition({ qty: -2 })] };
/**
 * Holding any position in real money, even in another contract, makes openingBounds count only a
 * part of the margin.
 */
const ETHER = { positions: [wirePosition({ symbol: 'ETH.PERP/USDT', qty: 1 })] };
/**
 * In this mode a long and a short exist side by side, so a purchase doesn't close a short first.
 */
const HEDGE = { position_mode: 'OPENCLOSE' } as const;

/**
 * Title, changes to the form, changes to the account, and the expected text or error code.
 */
type Case = [string, Partial<FuturesForm>, Partial<WireFuturesAccount>, string];

// Margin is 100 and leverage 10, so 1000 can be bought at a price of 100.
test.each<Case>([
  ['with a limit', {}, {}, '10'],
  ['with a limit, by value', { investSide: 'quote' }, {}, '1000'],
  ['at the market, with something to spare', { orderTypeUI: 'market' }, {}, '9.5'],
  [
    'at the market while the contract costs more than its mark price',
    { orderTypeUI: 'market', curPrice: '125' },
    {},
    '7.6',
  ],
  ['while another contract is held', {}, ETHER, '9.8'],
  ['while one is held in play money', {}, { positions: [wirePosition({ symbol: 'BTC.PERP/VUJZYX', qty: 1 })] }, '10'],
  ['with a short to close first', {}, SHORT_2, '11.8'],
  ['with a short beside it', {}, { ...SHORT_2, ...HEDGE }, '9.8'],
  ['by a sale below the market, which fills there', { orderSide: 'sell', price: '80' }, {}, '10'],
  ['in place of an order that held 50', { releaseOrderMargin: '50' }, {}, '15'],
  [
    'in a contract that takes no more in one order',
    { orderTypeUI: 'market' },
    { balances: [wireBalance('USDT', { free: '90000' })] },
    '490',
  ],
  ['when closing', { reduceOnly: true, orderSide: 'sell' }, LONG_2, '2'],
  ['when closing by value', { reduceOnly: true, orderSide: 'sell', investSide: 'quote' }, LONG_2, '200'],
])('the most that can be traded %s', (_, form, account, most) => {
  // A market order uses 95 % of the power: 1000 × 0.95 / 100 = 9.5, or 7.6 at the worst price of
  // 125. With a position held, 98 % of the margin counts; the short adds the 2 that it closes, so
  // 980 / 100 + 2 = 11.8. The contract's own market limit gives 500 × 0.98 = 490. The display text
  // is compared because canBuy stays empty when a held position is closed.
  expect(tradeParamsOf(buying(form), known(account)).canBuyDisplay).toBe(most);
});

/**
 * A position that has a margin of its own, so the rest of the account doesn't back it.
 */
const isolated = (qty: number, margin: string) =>
  wirePosition({ qty }, { isolated_mode: 'ISOLATED_BOTH', balances: [wireBalance('USDT', { assets: margin })] });
/**
 * Replaces the shared margin that known gives; the leverage is repeated because info is replaced
 * as a whole.
 */
const OWN: KnownOfOrder = { info: { leverage: 10, marginType: 'ISOLATED' } };

// Worked out by hand: at the liquidation price, the margin less the fee, plus what the position has gained or lost, is
// 1 % of its value.
test.each<[string, Partial<FuturesForm>, Partial<WireFuturesAccount>, KnownOfOrder, string]>([
  ['a long with its own margin', {}, {}, OWN, '91.02'], // (100 - 9.9) / 0.99
  ['a short with its own margin', { orderSide: 'sell' }, {}, OWN, '108.81'], // (100 + 9.9) / 1.01
  ['a post-only order, which costs nothing', { postOnly: true }, {}, OWN, '90.91'],
  ['more of a long with its own margin', {}, { positions: [isolated(1, '19.9')] }, OWN, '85.96'], // (200 - 29.8) / 1.98
  ['less of a long with its own margin', { orderSide: 'sell' }, { positions: [isolated(2, '20')] }, OWN, '90.91'],
  ['a long turned into a short', { orderSide: 'sell', qty: '3' }, { positions: [isolated(2, '20')] }, OWN, '108.81'],
  ['a long with shared margin', { qty: '5' }, {}, {}, '80.91'], // (500 - 99.5) / 4.95
  ['a short with shared margin', { qty: '5', orderSide: 'sell' }, {}, {}, '118.71'], // (500 + 99.5) / 5.05
  ['a long beside another contract that must keep 1', { qty: '5' }, ETHER, {}, '81.12'], // (500 - 98.5) / 4.95
  ['more of a long with shared margin', { qty: '3' }, LONG_2, {}, '80.87'], // (500 - 99.7) / 4.95
  ['a short with a smaller long beside it', { qty: '5', orderSide: 'sell' }, { ...HEDGE, ...LONG_2 }, {}, '130.13'], // (300 + 99.5) / 3.07
  ['what its margin pays in full', { qty: '1' }, { balances: [wireBalance('USDT', { free: '101' })] }, {}, ''],
])('%s is closed at the price that was shown', (_, form, account, rest, price) => {
  // Results are rounded toward the order price, up for a long and down for a short: 90.1 / 0.99 =
  // 91.0101 becomes 91.02, and 109.9 / 1.01 = 108.8118 becomes 108.81. Selling 1 of 2 keeps half
  // of the margin of 20, hence 90 / 0.99. In the last case, the margin of 101 less a fee of 0.1
  // exceeds the whole value of 100, so no price above 0 closes the position.
  expect(tradeParamsOf(buying(form), known(account, rest)).estLiqPrice).toBe(price);
});

// The typed 12.5 is margin; times the leverage of 10 it buys a value of 125.
it('turns margin into the value that it buys', () => {
  const { investQty, marginNeed } = tradeParamsOf(buying({ investSide: 'cost', qty: '12.5' }), known());
  expect([investQty, marginNeed]).toEqual(['125', '12.5']);
});

test.each<[keyof KnownOfOrder, errors.FuturesError]>([
  ['account', errors.TRADE_NO_AVAILABLE],
  ['info', errors.TRADE_NO_LEVERAGE_ROW],
  ['leverageConfig', errors.TRADE_NO_LEVERAGE_ROW],
  ['feeRate', errors.TRADE_NO_FEE_RATE],
  ['markPrice', errors.TRADE_NO_CURRENT_PRICE],
])('without the %s there is no figure, and nothing goes out', (name, error) => {
  // The undefined value comes after the spread and so removes what known supplied. No amount error
  // is expected here: without the limits there is nothing to compare with, and checkFuturesOrder
  // has to find what is lacking.
  const shown = tradeParamsOf(buying(), { ...known(), [name]: undefined });
  expect([shown.canBuyDisplay, shown.marginNeed, shown.estLiqPrice, shown.errorInfo]).toEqual(['', '', '', undefined]);
  expect(() => checkFuturesOrder(shown.tradeParams, shown.errorInfo)).toThrow(
    expect.objectContaining({ code: error.code }),
  );
});

/**
 * Amount errors are found along with the limits, so errorInfo has to be passed on; without it
 * checkFuturesOrder wouldn't learn of them.
 */
const check = (form: Partial<FuturesForm>, account: Partial<WireFuturesAccount> = {}) => {
  const { tradeParams, errorInfo } = tradeParamsOf(buying(form), known(account));
  return checkFuturesOrder(tradeParams, errorInfo);
};
/**
 * Enough margin that another limit is reached first. With it, 501 at the market is over 490, and
 * 999 × 101 = 100899 is over the tier's 100000 while still below the 1000 that a limit order may
 * have.
 */
const RICH = { balances: [wireBalance('USDT', { free: '90000' })] };

test.each<[string, Partial<FuturesForm>, Partial<WireFuturesAccount>, string]>([
  ['no price yet', { curPrice: '0', qty: '' }, {}, errors.TRADE_NO_CURRENT_PRICE.code],
  ['no limit', { price: '' }, {}, errors.TRADE_NO_LIMIT_PRICE.code],
  ['no amount', { qty: '0' }, {}, errors.TRADE_NO_INVEST.code],
  ['no value', { qty: '', investSide: 'quote' }, {}, errors.TRADE_NO_VALUE.code],
  ['more than the margin carries', { qty: '10.001' }, {}, errors.TRADE_FUTURES_AVAILABLE_NOT_ENOUGH.code],
  ['more than one order may have', { qty: '501', orderTypeUI: 'market' }, RICH, errors.TRADE_QTY_HIGH_THAN_MAX.code],
  ['more than the tier allows', { qty: '999', price: '101' }, RICH, errors.TRADE_NOTIONAL_EXCEED.code],
  ['an order worth too little', { qty: '0.049' }, {}, errors.TRADE_QTY_LOW_THAN_MIN.code],
  ['a value that buys too little', { qty: '4.99', investSide: 'quote' }, {}, errors.TRADE_QUOTE_LOW_THAN_MIN.code],
  ['positions that are being closed', {}, { risk_state: 'TAKEOVER' }, errors.TRADE_DISABLE_OF_LIQUIDATION.code],
  ['a price between two steps', { price: '99.999' }, {}, errors.TRADE_PRICE_STEP.code],
  ['a purchase far above the market', { price: '105.27' }, {}, errors.TRADE_LIMIT_PRICE_HIGH.code],
  ['a sale far below it', { price: '94.99', orderSide: 'sell' }, {}, errors.TRADE_LIMIT_PRICE_LOW.code],
  [
    'a post-only order that would fill',
    { price: '100.01', postOnly: true },
    {},
    errors.TRADE_LIMIT_POST_PRICE_HIGH.code,
  ],
  ['nothing to close', { reduceOnly: true }, HEDGE, errors.CLOSE_POSITION_MORE_THAN_CAN_BUY.code],
])('%s: nothing goes out', (_, form, account, code) => {
  // The check throws at once instead of returning a failed observable, so the call is wrapped in a
  // function.
  expect(() => check(form, account)).toThrow(expect.objectContaining({ code }));
});

test.each<[string, Partial<FuturesForm>, Partial<WireFuturesAccount>, object]>([
  [
    'a limit',
    { price: '100.5' },
    {},
    { type: 'limit', side: 'buy', position_side: 'both', amount: '1', price: '100.5' },
  ],
  ['a value with a limit', { investSide: 'quote', qty: '99.99' }, {}, { type: 'limit', amount: '0.999', price: '100' }],
  [
    'a value at the market',
    { investSide: 'quote', qty: '99.99', orderTypeUI: 'market' },
    {},
    { type: 'market_amt', spending: '99.99' },
  ],
  ['a short beside a long', { orderSide: 'sell' }, HEDGE, { side: 'sell', position_side: 'short' }],
  [
    'a part of a position, closed by value',
    {
      reduceOnly: true,
      orderSide: 'sell',
      orderTypeUI: 'market',
      investSide: 'quote',
      qty: '',
      ratio: 25,
      curPrice: '90',
    },
    LONG_2,
    { type: 'market_qty', position_side: 'long', amount: '0.5' },
  ],
  [
    'all of it, once a price is reached',
    {
      reduceOnly: true,
      orderSide: 'sell',
      orderTypeUI: 'market',
      investSide: 'quote',
      qty: '',
      ratio: 100,
      triggerPrice: '150',
    },
    { ...LONG_2, ...HEDGE },
    { type: 'market_qty', position_side: 'long', amount: '2' },
  ],
])('%s goes out', (_, form, account, request) => {
  // Only the listed fields are compared. A value of 99.99 with a limit of 100 is 0.9999, cut to
  // three places as 0.999, while a market purchase sends the value itself. Closing sends an amount
  // even where a value was chosen: 25 % of 2 is 0.5, whatever the price.
  expect(check(form, account)).toMatchObject({ request, isTwap: false });
});

// The price is 100, so the answer changes between 0.99 % and 1.01 % above it. The order isn't
// refused: the status tells the caller to ask.
it('asks before a limit that is far from the price', () => {
  expect(['100.99', '101.01'].map((price) => check({ price }).status)).toEqual(['Normal', 'LimitPriceExceed']);
});

it('closes in pieces what is too large for one order, and opens no such thing', async () => {
  const server = new TestServer(() => ({ body: { code: 0, data: {} } }));
  // One market order takes at most 500 of this contract, so closing 600 needs the other endpoint.
  // An opening order over the limit is refused, as the case with 501 shows.
  const form = buying({ reduceOnly: true, orderSide: 'sell', orderTypeUI: 'market', qty: '600' });
  const { tradeParams } = tradeParamsOf(form, known({ positions: [wirePosition({ qty: 600 })] }));
  // Subscribes, which starts the order, and waits until it has completed, so the request can be
  // read afterwards.
  await lastValueFrom(createFutureOrder(tradeParams));
  expect(server.urlOf()).toContain('/smart_trigger/futures_twap/');
  expect(JSON.parse(server.requests[0]?.data)).toMatchObject({
    symbol: CONTRACT.symbol,
    type: 'market_qty',
    qty: '600',
  });
});
