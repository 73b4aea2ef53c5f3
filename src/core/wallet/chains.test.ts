/*
 * Checks how coins are picked from a list by name and chain, and how coins, chains and memos are
 * named. The cases share one list, whose order differs from the order expected.
 */
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { findCoin, getCoinProtocolTypes, getCurrencyDisplayName, getDisplayName, getMemoOrTag } from './chains';

/**
 * The currency joins coin and chain, so a case can tell by it which entry was found.
 */
const on = (coinName: string, protocol: string, fullName = '') =>
  ({ coinName, protocol, currency: `${coinName}-${protocol}`, fullName }) as DWCoinInfo;

const LIST = [
  on('USDT', 'Mainnet'),
  on('USDT', 'ERC20'),
  on('USDT', 'TRC20'),
  on('BTC', 'BEP20(BSC)'),
  on('BTC', 'SOL'),
  on('BTC', 'MAINNET'),
  on('APT', 'APTOS'),
];

// MAINNET weighs 101 and BEP20(BSC) 80. SOL has no weight and is left out.
it('offers the chains that people use most first, and none that it has no place for', () => {
  const chains = getCoinProtocolTypes('BTC', LIST).map(({ protocol }) => protocol);
  expect(chains).toEqual(['MAINNET', 'BEP20(BSC)']);
});

// USDT gives TRC20 although MAINNET weighs more, and APT falls back to its only chain, which has
// no weight.
it.each([
  ['USDT', undefined, 'USDT-TRC20'],
  ['btc', undefined, 'BTC-MAINNET'],
  ['BTC', 'Mainnet', 'BTC-MAINNET'],
  ['APT', undefined, 'APT-APTOS'],
  ['BTC', 'TRC20', undefined],
  ['LUNA', undefined, undefined],
])('finds %s on %s, and never another coin or chain', (coin, chain, found) => {
  expect(findCoin(LIST, coin, chain)?.currency).toBe(found);
});

it('names coins, chains and memos', () => {
  const $st = () => 'main network';
  expect(getCurrencyDisplayName(on('USDT', 'TRC20'), $st)).toBe('USDT(TRC20)');
  expect(getCurrencyDisplayName(on('BTC', 'Mainnet'), $st)).toBe('BTC(main network)');
  expect(getCurrencyDisplayName(on('BTC', ''), $st)).toBe('BTC');
  expect([getDisplayName(on('BTC', 'Mainnet', 'Bitcoin')), getDisplayName(on('BTC', 'Mainnet'))]).toEqual([
    'BTC - Bitcoin',
    'BTC',
  ]);
  expect([getMemoOrTag('XRP'), getMemoOrTag('XLM')]).toEqual(['Tag', 'Memo']);
});
