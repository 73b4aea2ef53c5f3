/*
 * Checks the limits for names of addresses, the shortening of long addresses, and the order in
 * which saved addresses are offered.
 */
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { checkMaxLength, handleMaxAddressLengthDisplay } from './AddressBookUtils';
import { usableFirst } from './usableAddresses';

// The length counts after trimming, so 28 characters with spaces around them still fit.
it.each([
  ['   ', false],
  ['a'.repeat(28), true],
  [`  ${'a'.repeat(28)}  `, true],
  ['a'.repeat(29), false],
])('whether "%s" can name an address', (tag, isFit) => expect(checkMaxLength(tag)).toBe(isFit));

it('shows both ends of a long address', () => {
  expect(handleMaxAddressLengthDisplay('a'.repeat(25))).toBe('a'.repeat(25));
  // 26 characters is the shortest length that is cut. Each end keeps 14, so one b stays before the
  // dots and one a after them.
  expect(handleMaxAddressLengthDisplay(`${'a'.repeat(13)}${'b'.repeat(13)}`)).toBe(
    `${'a'.repeat(13)}b...a${'b'.repeat(13)}`,
  );
});

describe('addresses that coins can go to come first', () => {
  const address = (address_id: string, chain?: string, whitelist = false) =>
    ({ address_id, coin: 'USDT', chain, address: 'x', whitelist }) as SavedAddress;
  const on = (protocol: string, withdraw_enabled: boolean) =>
    ({ coinName: 'USDT', protocol, withdraw_enabled }) as DWCoinInfo;
  // The chain trc20 matches TRC20 despite its case. An address with an unlisted chain, or with
  // none, still counts as usable.
  const book = [address('closed', 'ERC20'), address('open', 'trc20'), address('unknown', 'OMNI', true), address('any')];
  const order = (status?: 'on' | 'off') =>
    usableFirst(book, [on('ERC20', false), on('TRC20', true)], status).map(
      ({ item, isUsable }) => `${item.address_id}${isUsable ? '' : '-'}`,
    );

  it('by their chain', () => expect(order('off')).toEqual(['open', 'unknown', 'any', 'closed-']));
  // Only the whitelisted address stays usable, even though its chain is unlisted. The others keep
  // the order of the book.
  it('by the whitelist, where it counts', () => expect(order('on')).toEqual(['unknown', 'closed-', 'open-', 'any-']));
});
