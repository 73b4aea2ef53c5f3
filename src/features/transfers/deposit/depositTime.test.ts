/*
 * Checks how seconds per block and a number of blocks become a text of minutes, or none.
 */
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { depositMinutes } from './depositTime';

/**
 * USDT on TRC20 takes 3 to 6 seconds a block, so 20 blocks make 1 to 2 minutes.
 */
const TIMES = { TRC20: { USDT: [3, 6] }, ERC20: { _: [10, 25] }, Mainnet: { BTC: [1, 2] }, _: { _: [60, 60] } };

it.each([
  ['USDT', 'TRC20', 20, '1 – 2'],
  ['LINK', 'ERC20', 7, '1 – 3'],
  ['BTC', 'Mainnet', 10, '1'],
  ['APT', 'APTOS', 5, '5'],
  ['TRX', 'TRC20', 20, undefined],
  ['USDT', 'TRC20', undefined, undefined],
])('%s on %s takes %s blocks, so %s minutes', (coinName, protocol, tradeConfirmation, minutes) => {
  expect(depositMinutes({ coinName, protocol, tradeConfirmation } as DWCoinInfo, TIMES)).toBe(minutes);
});
