/*
 * Looks up destinations in one small address book and compares the `address_id` that
 * `findSavedAddress` picks. The entries differ from each other in only a few fields, so each case
 * shows which field decides.
 */
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { findSavedAddress } from './savedAddresses';

const TRON = `T${'a1'.repeat(16)}b`;
const ETHER = `0x${'ab'.repeat(20)}`;
/** An address whose capital letters are a checksum. */
const SUMMED = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed';

describe('a destination is in the address book', () => {
  // Entries start as USDT at `ETHER`. The cast allows fields to be left out, which "old" needs: it
  // has neither chain nor memo.
  const saved = (address_id: string, fields: Partial<SavedAddress>) =>
    ({ address_id, coin: 'USDT', address: ETHER, ...fields }) as SavedAddress;
  // The order matters for "plain" and "listed": both match the same ETH destination, and "plain"
  // comes first, so only the preference for the whitelist can yield "listed".
  const book = [
    saved('erc', { chain: 'ERC20' }),
    saved('bsc', { chain: 'BEP20(BSC)' }),
    saved('xrp', { coin: 'XRP', chain: 'MAINNET', address: 'r1', memo: '7' }),
    saved('old', { coin: 'BTC', address: 'bc1' }),
    saved('plain', { coin: 'ETH', address: SUMMED.toLowerCase() }),
    saved('listed', { coin: 'ETH', address: SUMMED, whitelist: true }),
    saved('tron', { chain: 'TRC20', address: TRON }),
  ];
  // Each row has a name, the destination and the expected id, or undefined for no match. "old" is
  // found on "Mainnet" because its missing chain fits any, and its missing memo equals ''.
  it.each([
    ['with its chain', { coin: 'USDT', chain: 'bep20(bsc)', address: ETHER }, 'bsc'],
    ['not on another chain', { coin: 'USDT', chain: 'TRC20', address: ETHER }, undefined],
    ['not for another coin', { coin: 'ETH', chain: 'ERC20', address: ETHER }, undefined],
    ['however its chain is written', { coin: 'XRP', chain: 'Mainnet', address: 'r1', memo: '7' }, 'xrp'],
    [
      'not with another memo, which is somebody else',
      { coin: 'XRP', chain: 'Mainnet', address: 'r1', memo: '8' },
      undefined,
    ],
    ['without a memo, whatever stands for none', { coin: 'BTC', chain: 'Mainnet', address: 'bc1', memo: '' }, 'old'],
    ['with other capitals', { coin: 'USDT', chain: 'ERC20', address: `0x${'AB'.repeat(20)}` }, 'erc'],
    ['on the whitelist, if one of both is', { coin: 'ETH', chain: 'ERC20', address: SUMMED.toLowerCase() }, 'listed'],
    [
      'not with other capitals on other networks',
      { coin: 'USDT', chain: 'TRC20', address: TRON.toLowerCase() },
      undefined,
    ],
  ])('%s', (_name, to, found) => expect(findSavedAddress(book, to)?.address_id).toBe(found));
});
