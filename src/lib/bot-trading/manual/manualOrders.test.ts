/*
 * Runs the three forms of manual spot orders against one made-up market and compares their
 * requests, figures and error texts. The forms throw their errors as plain texts, so the tables
 * hold either the expected order or the expected text, and the first failing check decides which
 * text appears. Many inputs therefore stay within the earlier limits, to reach the check that a
 * row is about. Only the order book test needs a socket; everything else is calculated from the
 * arguments.
 */
import { firstValueFrom } from 'rxjs';
import { installTestDependency } from '../../common/testing';
import { TestSocket } from '../../common/testSockets';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { BTC_USDT } from '../../trade/api/testing';
import type { AmountInput } from '../TextAndSliderSyncTool';
import { $st, outcome } from '../testing';
import { EMPTY_LIMIT, type LimitFields, LimitTradingProcessor } from './LimitTradingProcessor';
import { MarketTradingProcessor } from './MarketTradingProcessor';
import { type SeparateForm, SeparateTradingProcessor } from './SeparateTradingProcessor';

const free = { min: null, max: null };
/**
 * Spending, dumping and amount have different limits, so an error text shows which of them was
 * applied. The three decimals for costs differ from the two for prices for the same reason.
 */
const symbol: SymbolRecord = {
  ...BTC_USDT,
  precisionCost: 3,
  limit: {
    amount: { min: 0.01, max: 5 },
    price: { min: 1, max: 1000 },
    cost: free,
    spending: { min: 5, max: 5000 },
    dumping: { min: 0.001, max: 10 },
  },
};
/**
 * Both balances have more decimals than the market allows, so that rounding down shows.
 */
const balances = { baseAvailable: '20.00009', quoteAvailable: '10000.1299' };

describe('a market order', () => {
  // The amount is cut to the coin's decimals before any check: 0.0001 USDT becomes 0 and counts as
  // not filled in. The balance is checked before the market's maximum, so 10000.13 is refused for
  // the balance of 10000.129 although it is above 5000 too.
  test.each<['buy' | 'sell', quantity: string, result: object | string]>([
    ['buy', '100.1239', { spending: '100.123' }],
    ['buy', '', 'trade_error_input_invest'],
    ['buy', '0.0001', 'trade_error_input_invest'],
    ['buy', '4.999', 'trade_error_low_cost 5 USDT'],
    ['buy', '5000.001', 'trade_error_high_cost 5000 USDT'],
    ['buy', '10000.13', 'trade_error_balance_not_enough'],
    ['sell', '1.23456', { amount: '1.2345' }],
    ['sell', '', 'trade_error_input_quantity'],
    ['sell', '0.0009', 'trade_error_low_amount 0.001 BTC'],
    ['sell', '10.0001', 'trade_error_high_amount 10 BTC'],
    ['sell', '20.0001', 'trade_error_balance_not_enough'],
  ])('to %s "%s": %j', (side, quantity, result) => {
    const order = { base: 'BTC', quote: 'USDT', side, type: 'market' };
    expect(
      outcome(() => MarketTradingProcessor.getCreateOrderRequest({ symbol, side, quantity, ...balances }, $st)),
    ).toEqual(typeof result === 'string' ? result : { marketParam: { ...order, ...result } });
  });

  test('shows what can be spent, never more', () => {
    const coinOf = (side: 'buy' | 'sell') => MarketTradingProcessor.tradedCoin({ symbol, side, ...balances });
    expect(coinOf('buy')).toEqual({ coin: 'USDT', decimals: 3, available: '10000.129' });
    expect(coinOf('sell')).toEqual({ coin: 'BTC', decimals: 4, available: '20' });
  });

  // From a price of 100, the ask at 112 is 12% away and beyond the allowed 10%, so the buy stops
  // at 105 with 1 + 2 = 3. The bids end at 96, only 4% away, so the sale reports 0.04 instead of
  // 0.1.
  test('is compared with what the order book holds near the price', async () => {
    installTestDependency();
    TestSocket.install();
    const bids = [
      ['99', '1'],
      ['96', '2'],
    ];
    const asks = [
      ['100', '1'],
      ['105', '2'],
      ['112', '5'],
    ];
    const ask = (side: 'buy' | 'sell') =>
      firstValueFrom(MarketTradingProcessor.queryWarningMaxAmount(symbol, side, 100, 0.1));
    // Both questions must be asked before the socket accepts and the book is pushed. Awaiting them
    // here would block the push, and they would fail at their time limit.
    const answers = Promise.all([ask('buy'), ask('sell')]);
    TestSocket.latest.accept();
    const book = { e: 'zorvik.v2', b: 'BTC', q: 'USDT', l: 100, d: bids, a: asks };
    TestSocket.latest.push('order.book.grouped', [book]);
    expect(await answers).toEqual([
      { maxAmount: 3, offsetRate: 0.1 },
      // The book ends before the price has moved that far.
      { maxAmount: 3, offsetRate: 0.04 },
    ]);
  });
});

describe('a limit order', () => {
  const { withPrice, withQuantity, withTotal, quantityOfShare, parseLimitOrderRequest } = LimitTradingProcessor;
  const typed = (price: string, quantity: string): LimitFields => ({ price, quantity, total: '' });

  // Each edit starts from an earlier result and recalculates only the dependent field: a new price
  // or amount changes the total, a new total changes the amount. Emptying the price clears the
  // total but keeps the amount.
  test('keeps amount and total in step with the price', () => {
    const priced = withPrice(EMPTY_LIMIT, '20', symbol);
    expect(priced.total).toBe('');
    const paid = withTotal(priced, '100', symbol);
    expect(paid).toEqual({ price: '20', quantity: '5', total: '100' });
    expect(withPrice(paid, '25.5', symbol)).toEqual({ price: '25.5', quantity: '5', total: '127.5' });
    expect(withPrice(paid, '', symbol)).toEqual({ price: '', quantity: '5', total: '' });
    expect(withQuantity(paid, '', symbol)).toEqual({ price: '20', quantity: '', total: '' });
    expect(withTotal(paid, '', symbol)).toEqual({ price: '20', quantity: '', total: '' });
    // The amount is never more than the total pays for, and its text can be read as a number again.
    expect(withTotal(withPrice(EMPTY_LIMIT, '1.5', symbol), '100', symbol).quantity).toBe('66.6666');
    // With a precision of 0 the total falls back to four decimals; otherwise 20 × 0.07 would lose
    // its fraction.
    expect(withQuantity(priced, '0.07', { ...symbol, precision: 0 }).total).toBe('1.4');
  });

  // A buy divides its share of the balance by the price, 100 × 0.5 / 20 = 2.5, while a sale takes
  // the share itself. Both are rounded down.
  test.each<['buy' | 'sell', available: string, price: string, share: number, quantity: string]>([
    ['buy', '100', '1.5', 1, '66.6666'],
    ['buy', '100', '20', 0.5, '2.5'],
    ['sell', '20.00009', '1.5', 1, '20'],
    ['sell', '0.3', '1.5', 0.1, '0.03'],
  ])('to %s with %s at %s takes %f of it as %s', (side, available, price, share, quantity) => {
    const funds = { symbol, side, baseAvailable: available, quoteAvailable: available };
    expect(quantityOfShare(share, price, funds)).toBe(quantity);
    // An unknown balance has to stay distinct from an amount of zero.
    expect(quantityOfShare(share, price, { symbol, side })).toBeUndefined();
  });

  // The price limits themselves are refused, as 1 and 1000 show, but an order may use the whole
  // balance. At 500, an amount of 2.0001 costs 1000.05 and exceeds the 1000 available.
  test.each<['buy' | 'sell', LimitFields, result: object | string]>([
    ['buy', typed('99.999', '1.23456'), { price: '99.99', amount: '1.2345' }],
    ['buy', typed('', ''), 'trade_error_input_price'],
    ['buy', typed('1', '1'), 'trade_error_price_too_low 1 USDT'],
    ['buy', typed('1000', '1'), 'trade_error_price_too_high 1000 USDT'],
    ['buy', typed('100', ''), 'trade_error_input_quantity'],
    ['buy', typed('100', '0.0099'), 'trade_error_low_amount 0.01 BTC'],
    ['buy', typed('100', '5.0001'), 'trade_error_high_amount 5 BTC'],
    ['buy', typed('500', '2.0001'), 'trade_error_balance_not_enough'],
    ['sell', typed('500', '2.0001'), 'trade_error_balance_not_enough'],
    ['sell', typed('500', '2'), { price: '500', amount: '2' }],
  ])('to %s by %j: %j', (side, fields, result) => {
    const funds = { symbol, side, baseAvailable: '2', quoteAvailable: '1000' };
    const order = { base: 'BTC', quote: 'USDT', side, type: 'limit' };
    expect(outcome(() => parseLimitOrderRequest(fields, funds, $st))).toEqual(
      typeof result === 'string' ? result : { ...order, ...result },
    );
  });

  // The order costs 100 × 1 = 100, and here a cost equal to the quota is already too much. An
  // empty quota means unknown and refuses nothing, whereas "0" is a real limit.
  test.each([
    [undefined, false],
    ['', false],
    ['100.01', false],
    ['100', true],
    ['0', true],
  ])('for 100 of a leveraged token goes beyond a quota of %s: %p', (quota, isBeyond) => {
    const funds = { symbol, side: 'buy', quoteAvailable: '1000', leverageCoinInfo: { quota } } as const;
    // An accepted order is an object, so it is turned into a text before its beginning is
    // compared.
    const told = String(outcome(() => parseLimitOrderRequest(typed('100', '1'), funds, $st)));
    expect(told.startsWith('trade_cost_than_leverage_amount')).toBe(isBeyond);
  });

  // Exactly twice or half the market's price still passes. Without a latest price there is nothing
  // to compare with, so no warning is given.
  test.each<['buy' | 'sell', price: string, latest: string | undefined, isFar: boolean]>([
    ['buy', '200', '100', false],
    ['buy', '200.01', '100', true],
    ['sell', '50', '100', false],
    ['sell', '49.99', '100', true],
    ['sell', '49.99', undefined, false],
  ])('to %s at %s while the price is %s is doubtful: %p', (side, price, latest, isFar) => {
    expect(LimitTradingProcessor.isPriceUnreasonable(price, side, latest)).toBe(isFar);
  });
});

describe('a ladder of orders', () => {
  // The text counts as the field moved last, so the slider's 0 is ignored.
  const typed = (text: string): AmountInput => ({ moved: 'text', text, slider: 0 });
  const form: SeparateForm = {
    symbol,
    side: 'buy',
    bottom: '100',
    top: '200',
    count: '5',
    gridType: 'arithmetic',
    amount: typed('1'),
    baseAvailable: '10',
    quoteAvailable: '1500',
  };
  const show = (changes: Partial<SeparateForm>) => SeparateTradingProcessor.getUserParams({ ...form, ...changes });

  // The five prices add up to 750, half of the 1500 available. A sale is measured in the base coin
  // instead, five orders of 1 out of 10, but its volume stays in the quote coin.
  test('shows its prices, what they cost together and the share of the balance', () => {
    expect(show({})).toMatchObject({
      limitPrices: ['100.00', '125.00', '150.00', '175.00', '200.00'],
      volume: '750',
      investPercent: 0.5,
      minInvest: '0.01',
      state: 'normal',
      emptyErrors: [],
    });
    expect(show({ side: 'sell' })).toMatchObject({ volume: '750', investPercent: 0.5, available: '10' });
    expect(show({ count: '3', gridType: 'geometric' }).limitPrices).toEqual(['100.00', '141.42', '200.00']);
  });

  // 1000 / 750 is cut to 1.3333 for each order, which costs 999.975 and shows as 999.97. One step
  // more, 1.3334, would cost 1000.05.
  test('spends no more than there is when the slider stands at the end', () => {
    const all = show({ amount: { moved: 'slider', text: '', slider: 1 }, quoteAvailable: '1000' });
    expect(all).toMatchObject({ perAmount: '1.3333', volume: '999.97', state: 'normal' });
    expect(show({ amount: typed('1.3334'), quoteAvailable: '1000' }).state).toBe('large');
  });

  // The last two rows raise the balance so that the balance check passes and the market's own
  // limits for price and amount are reached, which are tested only while the single orders are
  // built.
  test.each<[Partial<SeparateForm>, string]>([
    [{ count: '', amount: typed('') }, 'trade_params_not_fill_enough'],
    [{ bottom: '200' }, 'trade_bottom_need_lower_than_high'],
    [{ count: '1' }, 'separate_row_wrong 2 10'],
    [{ count: '11' }, 'separate_row_wrong 2 10'],
    [{ count: '1000000000' }, 'separate_row_wrong 2 10'],
    [{ amount: typed('0.0099') }, 'trade_error_low_amount 0.01 BTC'],
    [{ amount: typed('2.0001') }, 'trade_error_balance_not_enough'],
    [{ side: 'sell', amount: typed('2.0001') }, 'trade_error_balance_not_enough'],
    [{ top: '1000', quoteAvailable: '100000' }, 'trade_error_price_too_high 1000 USDT'],
    [{ amount: typed('5.1'), quoteAvailable: '100000' }, 'trade_error_high_amount 5 BTC'],
  ])('with %j is refused: %s', (changes, error) => {
    expect(outcome(() => SeparateTradingProcessor.getCreateOrderRequest(show(changes), $st))).toBe(error);
  });

  // The form shows prices with fixed decimals, such as 100.00, but the request has them without
  // trailing zeros.
  test('becomes one limit order for each price', () => {
    const order = { base: 'BTC', quote: 'USDT', side: 'sell', type: 'limit', amount: '2' };
    expect(
      SeparateTradingProcessor.getCreateOrderRequest(show({ side: 'sell', count: '2', amount: typed('2') }), $st),
    ).toEqual([
      { ...order, price: '100' },
      { ...order, price: '200' },
    ]);
  });
});
