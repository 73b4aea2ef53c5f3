import { readHoldingPage, readHoldings } from './holdings';

const price = (usd: string) => ({ price_in_usd: usd });
const prices = { BTC: price('60000'), USDT: price('1') };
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
  const spot = group('spot', [coin('USDT', '100', '40'), coin('BTC', '0.1'), coin('ETH', '0.000000001')], '6100');
  const { places } = holdings(spot, group('staking', []));
  expect(
    places.map(({ type, usd, holdings: held }) => [type, usd, ...held.map(({ id, amount }) => id + amount)]),
  ).toEqual([
    ['spot', '6060', 'BTC0.1', 'USDT60'],
    ['in_use', '40', 'USDT40'],
  ]);
});

test('a coin without a price costs neither the list nor looks worthless, and a new kind of place is shown as it comes', () => {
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
  expect(places[0]?.holdings[1]?.usd).toBeUndefined();
});

test('a bot is worth its investment with its profit, in the coin that it was given', () => {
  const bot = {
    investment_token: 'BTC',
    investment_amount: '0.1',
    profit: '-0.02',
    qv_order_id: '7',
    qv_order_type: 'ig',
  };
  const { items, nextPageToken } = readHoldingPage({
    prices,
    detail: group('trading_bot', [bot]),
    next_page_token: '20',
  });
  expect(items).toMatchObject([{ id: '7', amount: '0.08', usd: '4800', bot: { id: '7', type: 'ig' } }]);
  expect(nextPageToken).toBe('20');
});
