/*
 * Checks which pairs proposeGrid asks about, in which order, and which pair it proposes, with
 * backtests from a table in place of the real request.
 */
import { firstValueFrom, of } from 'rxjs';
import { requireAIStrategyWithSymbol } from '@/lib/trade/api/aiStrategy';
import { proposeGrid } from './proposedGrid';

jest.mock('@/lib/trade/api/aiStrategy');

const earning = (annualized: string, period = 7) => ({ high: '2', low: '1', options: [{ period, annualized }] });

test.each([
  ['ETH', { 'ETH/USD': earning('0.2') }, ['ETH/USD'], 'ETH/USD'],
  ['ETH', { 'ETH/USD': earning('-0.1'), 'ETH/USDT': earning('0.1') }, ['ETH/USD', 'ETH/USDT'], 'ETH/USDT'],
  ['ETH', { 'ETH/USD': earning('0.9', 30) }, ['ETH/USD', 'ETH/USDT'], undefined],
  ['USDT', {}, ['BTC/USDT'], undefined],
  ['USD', { 'BTC/USDT': earning('0.1') }, ['BTC/USD', 'BTC/USDT'], 'BTC/USDT'],
])('a grid for %s where the last week brought %j', async (coin, strategies, asked, proposed) => {
  // Collects the pairs as they are asked, which shows that USDT comes second, and not at all once
  // USD has brought a gain.
  const pairs: string[] = [];
  jest.mocked(requireAIStrategyWithSymbol).mockImplementation((_, base, quote) => {
    pairs.push(`${base}/${quote}`);
    // A pair that the row doesn't list answers undefined, like ETH/USDT in the third row.
    return of((strategies as Record<string, ReturnType<typeof earning>>)[`${base}/${quote}`]);
  });
  const grid = await firstValueFrom(proposeGrid(coin));
  expect([pairs, grid && `${grid.pair.base}/${grid.pair.quote}`]).toEqual([asked, proposed]);
});
