import { readCoinHoldings } from './coinHoldings';

const price = (price_in_usd: string, change_24h_in_usd: string, price_in_btc: string) => ({
  full_name: 'Bitcoin',
  price_in_usd,
  change_24h_in_usd,
  price_in_btc,
});

const holdingOf = (prices: object, coin: object) => {
  const detail = [{ title: 'Trading', total_in_usdt: '1', list: [{ coin: 'BTC', debts: '0', ...coin }] }];
  return readCoinHoldings({ prices, bot_account: { detail }, total_in_usdt: '1' }).botAccount[0]?.coins[0];
};

test.each([
  // The price is 110 now, 10% more than yesterday's 100, so each of the 2 coins has gained 10.
  ['gains', price('110', '0.1', '0.5'), { assets: '2' }, { amount: '2', usd: '220', btc: '1', usdChange: '20' }],
  // The price is 50 now, after losing half of yesterday's 100.
  ['loses', price('50', '-0.5', '1'), { assets: '3' }, { usd: '150', change: -0.5, usdChange: '-150' }],
  // A debt in a coin that became dearer is a loss: 4 coins and a debt of 5.
  ['owes', price('110', '0.1', '1'), { assets: '4', debts: '-5' }, { amount: '-1', usd: '-110', usdChange: '-10' }],
  ['says no sense', price('5', '-1', '1'), { assets: '1' }, { usd: '5', usdChange: undefined }],
  ['has no price', undefined, { assets: '1' }, { fullName: 'BTC', usd: undefined, btc: undefined }],
])('a coin that %s', (_, BTC, coin, expected) => {
  expect(holdingOf({ BTC }, coin)).toMatchObject(expected);
});
