/*
 * Checks which balances are offered as payment for a USDT bot, in which order, and on which side
 * of the market each one trades.
 */
import type { SwapTarget } from '@/core/swap/swapPairs';
import { payWays } from './payWays';

const market = (base: string, quote: string) => ({ base, quote }) as SwapTarget['targetSymbol'];
const target = (coin: string, targetSymbol: SwapTarget['targetSymbol']) => ({ coin, coinDisplay: coin, targetSymbol });

it('offers what can be changed and is worth it, the dearest first', () => {
  const targets = [
    target('ETH', market('ETH', 'USDT')),
    target('USD', market('USDT', 'USD')),
    target('DOGE', market('DOGE', 'USDT')),
  ];
  // In dollars these are 8, 300, 5000 and 9000. DOGE stays below the limit of 10, and XYZ has no
  // target, so its higher worth doesn't help it.
  const balances = [
    { base: 'DOGE', available: '100', USDPrice: 0.08 },
    { base: 'ETH', available: '0.1', USDPrice: 3000 },
    { base: 'USD', available: '5000', USDPrice: 1 },
    { base: 'XYZ', available: '9000', USDPrice: 1 },
  ];
  expect(payWays('USDT', targets, balances)).toEqual([
    { from: 'USD', to: 'USDT', symbol: market('USDT', 'USD'), isBuy: true },
    { from: 'ETH', to: 'USDT', symbol: market('ETH', 'USDT'), isBuy: false },
  ]);
});
