/*
 * Feeds one answer through the query, the totals, the coin list and the shares of the bots. Only
 * ETH has a price here, so the expected sums also show which totals can do without one.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '../common/testing';
import { installTrader } from '../trade/api/testing';
import { arbitrageFinance, coinsOf, financeTotals, queryFinanceStatistics } from './financeStatistics';

/**
 * One investment is a number and one profit list is null, so the reader has to cope with both.
 */
const ANSWER = {
  arbitrage_orders: [
    { investment: '300', cur_profit_list: [{ coin: 'ETH', amounts: '0.1' }] },
    { investment: 100, cur_profit_list: [{ coin: 'USDT', amounts: '5' }], all_profit_list: null },
  ],
  lending_coins: [
    { coin: 'USDC', total: '70', cur_interest: '0.1' },
    { coin: 'BTC', total: '1', accrue: { coin: 'ETH', amount: '0.2' } },
  ],
  structured_balance: [{ coin: 'ETH', free: '1', frozen: '0.5' }],
};

it('adds up what earns, and leaves out a total whose prices aren’t known', async () => {
  installTrader();
  new TestServer(() => ({ body: { code: 0, data: ANSWER } }));
  const statistics = await firstValueFrom(queryFinanceStatistics());
  const priceOf = (coin: string) => (coin === 'ETH' ? 1000 : undefined);
  const sums = Object.entries(financeTotals(statistics, priceOf)).map(([name, sum]) => [name, sum?.toString()]);
  // Current profit is 0.1 ETH × 1000 + 5 USDT = 105. The BTC total is undefined for want of a
  // price, yet BTC's missing interest counts as 0 and spoils nothing.
  expect(Object.fromEntries(sums)).toEqual({
    arbitrageInvestSum: '400',
    arbitrageCurProfitSum: '105',
    arbitrageAllProfitSum: '0',
    arbitragePureProfitSum: '0',
    lendingInvestSum: undefined,
    lendingCurProfitSum: '0.1',
    lendingAccrueProfitSum: '200',
    structuredInvestSum: '1500',
  });
  expect(new Set(coinsOf(statistics))).toEqual(new Set(['ETH', 'USDT', 'USDC', 'BTC']));
  expect(arbitrageFinance(statistics, priceOf).map(({ investPercent }) => investPercent)).toEqual(['75%', '25%']);
});
