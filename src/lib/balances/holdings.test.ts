/*
 * Checks how the service's answer becomes places with holdings, both for the full list through
 * `readHoldings` and for single pages through `readHoldingPage`. Most cases build groups with the
 * helpers below and look at which places remain, in what order, and whether their worth comes from
 * the service's total or from the prices.
 */
import { readHoldingPage, readHoldings } from './holdings';

const price = (usd: string) => ({ price_in_usd: usd });
const prices = { BTC: price('60000'), USDT: price('1') };
/**
 * `assets` includes what is frozen, so the free amount is the difference.
 */
const coin = (name: string, assets: string, frozen = '0') => ({ coin: name, assets, debts: '0', frozen });
const group = (type: string, list: unknown[], total_in_usdt?: string) => ({
  type,
  title: type,
  list,
  count: list.length,
  has_more: false,
  total_in_usdt,
});
const holdings = (...detail: unknown[]) =>
  readHoldings({ prices, bot_account: { detail }, trader_account: null, total_in_usdt: '1' });

test('what waits in orders has a place of its own, and places without anything are left out', () => {
  // The 6100 is ignored because the group has no more coins: 0.1 × 60000 + 60 = 6060. The ETH
  // amount rounds to 0 at eight decimals and is dropped.
  const spot = group('spot', [coin('USDT', '100', '40'), coin('BTC', '0.1'), coin('ETH', '0.000000001')], '6100');
  const { places } = holdings(spot, group('staking', []));
  expect(
    places.map(({ type, usd, holdings: held }) => [type, usd, ...held.map(({ id, amount }) => id + amount)]),
  ).toEqual([
    ['spot', '6060', 'BTC0.1', 'USDT60'],
    ['in_use', '40', 'USDT40'],
  ]);
});

test('where all coins are in orders, nothing is called available, unless there are more coins', () => {
  const spot = group('spot', [coin('USDT', '50000', '50000')], '50010');
  const typesOf = ({ places }: ReturnType<typeof holdings>) => places.map(({ type }) => type);
  expect(typesOf(holdings(spot))).toEqual(['in_use']);
  // With more coins to come, the service's total counts: 50010 − 50000 leaves 10, so the free
  // place is shown even without rows.
  expect(typesOf(holdings({ ...spot, has_more: true }))).toEqual(['spot', 'in_use']);
});

test('beside coins in orders, a small rest is worth what its own price says', () => {
  // Taking the orders off the total would give 49990 − 50000 = −10. The price gives 0.0001 × 60000
  // = 6.
  const spot = group('spot', [coin('USDT', '50000', '50000'), coin('BTC', '0.0001')], '49990');
  expect(holdings(spot).places.map(({ usd }) => usd)).toEqual(['6', '50000']);
});

test.each([
  ['a cent', '0.01', ['position']],
  ['less than a cent', '0.009', []],
  ['an unknown amount', undefined, []],
])('a place whose rows have a form of their own, with %s', (_, usd, shown) => {
  const { places } = holdings({ ...group('position', [{ symbol: 'BTC' }], usd), has_more: true });
  expect(places.map(({ type }) => type)).toEqual(shown);
  // Such rows can't be listed, so no further pages are offered either, despite `has_more`.
  for (const { holdings: held, hasMore } of places) expect([held, hasMore]).toEqual([[], false]);
});

test('a leveraged token has its name at the exchange, and the price that came under the name of users', () => {
  const { places } = readHoldings({
    prices: { BTC3L: price('2'), ETH5S: price('3'), SOL: price('4') },
    bot_account: { detail: [group('spot', [coin('BTC3L', '1'), coin('ETH5S', '1'), coin('SOL', '1')])] },
    total_in_usdt: '9',
  });
  // `id` keeps the service's name, under which the price is found. SOL stays as it is, since no
  // digit stands before its last letter.
  expect(places[0]?.holdings.map(({ id, coin: name, usd }) => [id, name, usd])).toEqual([
    ['SOL', 'SOL', '4'],
    ['ETH5S', 'ETH5M', '3'],
    ['BTC3L', 'BTC3P', '2'],
  ]);
});

test('a coin without a price costs neither the list nor looks worthless, and a new kind of place is shown as it comes', () => {
  // BAD has no `assets`, so it doesn't count as a coin.
  const { places } = holdings(group('moon_vault', [coin('NEW', '5'), coin('BTC', '1'), { coin: 'BAD' }]));
  expect(places).toMatchObject([
    {
      type: 'moon_vault',
      title: 'moon_vault',
      holdings: [
        { coin: 'BTC', usd: '60000' },
        { coin: 'NEW', amount: '5' },
      ],
    },
  ]);
  // `toMatchObject` above ignores a surplus `usd`, so its absence needs a check of its own.
  expect(places[0]?.holdings[1]?.usd).toBeUndefined();
});

// The worth is unknown only if the total is 0 and no holding has a price; one priced coin is
// enough for a sum.
test.each([
  ['without a total of the service', ['NEW'], undefined, undefined],
  ['that the service counts as nothing', ['NEW'], '0', undefined],
  ['whose worth the service knows', ['NEW'], '12', '12'],
  ['beside a coin with a price', ['NEW', 'BTC'], undefined, '60000'],
])('a place with a coin that has no known price, %s', (_, coins, total, usd) => {
  const list = coins.map((name) => coin(name, '1'));
  expect(holdings(group('staking', list, total)).places.map((place) => place.usd)).toEqual([usd]);
});

test('a bot is worth its investment with its profit, in the coin that it was given', () => {
  const bot = {
    investment_token: 'BTC',
    investment_amount: '0.1',
    profit: '-0.02',
    qv_order_id: '7',
    qv_order_type: 'ig',
  };
  const detail = { ...group('trading_bot', [bot]), has_more: true };
  const { items, nextPageToken } = readHoldingPage({ prices, detail, next_page_token: '20' }, '0');
  // 0.1 − 0.02 = 0.08 BTC, at 60000 each, makes 4800.
  expect(items).toMatchObject([{ id: '7', amount: '0.08', usd: '4800', bot: { id: '7', type: 'ig' } }]);
  expect(nextPageToken).toBe('20');
});

test('a page of what is available takes off what is in orders, and one with nothing but that has no rows', () => {
  const list = [coin('USDT', '100', '40'), coin('BTC', '0.1', '0.1')];
  const page = (rows: unknown[]) => readHoldingPage({ prices, detail: group('spot', rows) }, '0').items;
  expect(page(list)).toMatchObject([{ coin: 'USDT', amount: '60' }]);
  expect(page(list.slice(1))).toEqual([]);
});

test('products of two pages stay apart, and the last page names no next one, whatever its token says', () => {
  const loan = { investment_token: 'BTC', investment_amount: '1', profit: '0' };
  const page = (token: string, has_more: boolean) =>
    readHoldingPage({ prices, detail: { ...group('lending', [loan]), has_more }, next_page_token: '20' }, token);
  // Both loans are equal and first on their page, so only the token keeps their ids apart:
  // `BTC/0/0` and `BTC/20/0`.
  const pages = [page('0', true), page('20', false)];
  expect(new Set(pages.map(({ items }) => items[0]?.id)).size).toBe(2);
  expect(pages.map(({ nextPageToken }) => nextPageToken)).toEqual(['20', undefined]);
});
