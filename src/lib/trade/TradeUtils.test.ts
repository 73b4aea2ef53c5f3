/*
 * Checks the helpers behind `TradeUtils` with tables of input and expected output: market ids,
 * names of pairs, order states and text tools. The helpers are called directly, and only the names
 * of perpetual coins need an installed dependency, which supplies the pair's record. Several cases
 * feed the result of one helper to another, as the screens' values must pass through them in that
 * order.
 */
import { installTestDependency } from '@/lib/common/testing';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TransferToSymbol } from './symbolNames';
import { TradeUtils } from './TradeUtils';
import { ExchangeID, isZorvik } from './wireExchangeIds';
import type { OrderExternalStatus } from './wireOrderStates';

describe('markets', () => {
  // An id without a known name comes back unchanged, so kraken isn't even capitalized.
  it.each([
    ['zorvik.rozarid.swap', 'Zorvik'],
    ['zorvik', 'Zorvik'],
    ['mxc', 'MEXC'],
    ['kraken', 'kraken'],
    ['Rozarid', 'Rozarid'],
    [undefined, undefined],
  ])('%s is called %s', (id, name) => expect(ExchangeID.standardName(id)).toBe(name));

  // The case of the id doesn't matter. The swap market shares its shown name with the spot market,
  // but doesn't count as it here.
  it.each([
    ['ZORVIK.V2', true],
    ['zorvik', true],
    ['zorvik.rozarid.swap', false],
    ['', false],
    [undefined, false],
  ])('%p is the own spot market: %p', (market, own) => expect(isZorvik(market)).toBe(own));

  it('knows what a market supports under any spelling of its id', () => {
    // Both spellings lead to the same entry: the id is trimmed and lowercased, and "zorvik" is
    // then looked up as the spot market. `toBe` holds because the entry itself is returned, not a
    // copy.
    expect(TradeUtils.loadTradeExchangeInfo(' ZORVIK ')).toBe(TradeUtils.loadTradeExchangeInfo('zorvik.v2'));
    expect(TradeUtils.loadTradeExchangeInfo('')).toBeUndefined();
    expect(() => TradeUtils.loadTradeExchangeInfo('Nowhere')).toThrow('not support Nowhere yet');
  });

  // A key from the web passes before its market is looked at, so even an unknown market is
  // accepted. Otherwise the market must allow the cloud, and the key needs a cloud key id unless
  // the second argument is false. Undefined there means the default, true.
  it.each([
    [{ market: 'nowhere', source: 'web' }, undefined, true],
    [{ market: 'zorvik.v2', cloudKeyId: 'k' }, undefined, true],
    [{ market: 'zorvik.v2', cloudKeyId: '' }, undefined, false],
    [{ market: 'zorvik.v2' }, false, true],
    [{ market: 'kraken', cloudKeyId: 'k' }, undefined, false],
  ])('key %j, cloud key needed %p: trades through the cloud %p', (key, needed, through) => {
    expect(TradeUtils.checkApiAccessWithQV(key, needed)).toBe(through);
  });
});

// Endings P and M are shown as L and S. INCH.PERP takes two changes: it loses its ending and gets
// its shown name.
describe('names of pairs', () => {
  it.each([
    ['BTC3P', 'BTC3L'],
    ['BTC3M', 'BTC3S'],
    ['INCH', '1INCH'],
    ['INCH.PERP', '1INCH'],
    ['HOTX', 'HYDRO'],
    ['MBTC', 'mBTC'],
    ['ETH.PERP', 'ETH'],
    ['BTC', 'BTC'],
  ])('%s is shown as %s', (base, shown) => expect(TradeUtils.parseBaseDisplay(base)).toBe(shown));

  it("are the own spot market's", () => {
    expect(TradeUtils.parseDisplay('BTC3P', 'USDT')).toMatchObject({
      baseDisplay: 'BTC3L',
      isLeverage: true,
      type: 'leveraged_coin',
    });
    // The same base on another market is an ordinary coin, so it keeps its name and isn't
    // leveraged.
    expect(TradeUtils.parseDisplay('BTC3P', 'USDT', 'kraken')).toMatchObject({
      baseDisplay: 'BTC3P',
      isLeverage: false,
      type: 'spot',
    });
    expect(TradeUtils.parseDisplay('BTC', '')).toEqual({
      baseDisplay: 'BTC',
      isLeverage: false,
      isSpot: true,
      type: 'unknown',
    });
  });

  // Only ETH.PERP has a record. BTC.PERP shows the fallback: the base without its ending, and the
  // quote as given.
  it("of perpetual coins come from the pair's record", () => {
    const symbols: Partial<Record<string, Partial<SymbolRecord>>> = {
      'ETH.PERP/USDT': { baseDisplay: 'Ether', quoteDisplay: 'Tether' },
    };
    installTestDependency({ getSymbolInfo: (pair) => symbols[pair] as SymbolRecord | undefined });
    expect(TradeUtils.parseDisplay('ETH.PERP', 'USDT')).toMatchObject({ baseDisplay: 'Ether', quoteDisplay: 'Tether' });
    expect(TradeUtils.parseDisplay('BTC.PERP', 'USDT')).toMatchObject({ baseDisplay: 'BTC', quoteDisplay: 'USDT' });
  });

  // `parseLeverageInfo` takes the parsed pair, not the raw name. BTC3M gives the leverage as the
  // text "3", and M makes it short.
  it('tell a leveraged token from its coin', () => {
    const token = TradeUtils.parseDisplay('BTC3M', 'USDT');
    expect(TradeUtils.parseLeverageInfo(token)).toEqual({ base: 'BTC', leverage: '3', isLong: false });
    expect(TradeUtils.getCurrencyBase(token)).toBe('BTC');
    expect(TradeUtils.getCurrencyBase(TradeUtils.parseDisplay('ETH', 'USDT'))).toBe('ETH');
  });

  it.each([
    ['BTC/USDT', { base: 'BTC', quote: 'USDT' }],
    ['BTC/USDT/X', { base: 'BTC', quote: 'USDT' }],
    ['BTC', { base: '', quote: '' }],
  ])('%s splits', (symbol, pair) => expect(TransferToSymbol(symbol)).toEqual(pair));
});

// The columns are outer state, whether there are fills, shown state, and whether the order still
// runs. A canceled order with fills shows as filled, but a missing state shows as canceled despite
// fills. `handleState` must get the shown state, not the outer one.
it.each<[OrderExternalStatus | undefined, boolean, string, boolean]>([
  ['open', false, 'submitted', true],
  ['pending', false, 'submitted', true],
  ['partial_filled', true, 'filled', false],
  ['canceled', true, 'filled', false],
  ['canceled', false, 'canceled', false],
  ['pre-cancel', false, 'canceling', true],
  [undefined, true, 'canceled', false],
])('outer state %s with fills %p shows as %s', (status, hasFills, state, running) => {
  const shown = TradeUtils.convertState(status, hasFills);
  expect([shown, TradeUtils.handleState(shown)]).toEqual([state, running]);
});

describe('texts', () => {
  // A run of capitals stays one word, so HTMLParser splits only before "Parser". A text that
  // already has underscores keeps its capitals.
  it.each([
    ['stateCheckBalance', 'state_check_balance'],
    ['HTMLParser', 'html_parser'],
    ['USDT_2', 'USDT_2'],
  ])('%s becomes %s', (text, snake) => expect(TradeUtils.unCamelCase(text)).toBe(snake));

  it('are hashed with a key', () => {
    // Test case 2 of RFC 4231.
    const hex = '5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843';
    // One digest is compared in several forms, so the expected values are all converted from the
    // same hex text. Without an encoding the result is base64.
    const hashed = (encoding?: string) => TradeUtils.hmac('what do ya want for nothing?', 'Jefe', 'sha256', encoding);
    expect(hashed('hex')).toBe(hex);
    expect(hashed()).toBe(Buffer.from(hex, 'hex').toString('base64'));
    expect(hashed('')).toEqual(new Uint8Array(Buffer.from(hex, 'hex')));
  });

  it('are drawn at random, without characters that look alike', () => {
    const [one, other] = [TradeUtils.random32String(), TradeUtils.random32String()];
    // The class leaves out 0, 1 and 9 but still lets I, O and l through, so the next line rules
    // these out.
    expect(one).toMatch(/^[A-Za-z2-8]{32}$/);
    expect(one).not.toMatch(/[IOl]/);
    expect(other).not.toBe(one);
  });
});
