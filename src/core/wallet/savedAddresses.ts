import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { finalize, type Observable, Subject } from 'rxjs';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { followByReading } from '@/lib/common/follow';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MessageKey } from '@/locales/en';
import type { Translate } from '../i18n/translate';
import { type LiveData, useOwnLive } from '../useLive';
import { hasWrongSum } from './addressSum';

const changes = new Subject<void>();

/** For a request that changes saved addresses: whatever becomes of it, open lists read them again. */
export const changingAddresses = <T>(request: Observable<T>): Observable<T> =>
  request.pipe(finalize(() => changes.next()));

/** Also read anew whenever the screen comes to the front. */
const useAddresses = (coinName: string | undefined, read: () => Observable<SavedAddress[]>) =>
  useOwnLive(
    ['saved addresses', coinName],
    coinName === ''
      ? undefined
      : (reloads) => followByReading({ name: 'saved_addresses', read, news: changes, reloads }),
  );

/** The addresses that the user has saved, of all coins. */
export const useAddressBookListData = (): LiveData<SavedAddress[]> =>
  useAddresses(undefined, AssetAPILib.getAddressBookItems);

/** Those of one coin on all its chains; without a coin nothing is asked for. */
export const useAddressWithCoin = (coinName: string): LiveData<SavedAddress[]> =>
  useAddresses(coinName, () => AssetAPILib.getAddressBookWithCoin(coinName));

export type Destination = Pick<SavedAddress, 'coin' | 'chain' | 'address' | 'memo'>;

/** Chains are written "Mainnet" and "MAINNET". */
export const isSameChain = (one = '', other = ''): boolean => one.toUpperCase() === other.toUpperCase();

const ETHER_FORM = /^0x([0-9a-f]{40})$/i;

/** Capitals are part of an address, but for those of Ethereum's form: there they only show typing mistakes. */
const isSameAddress = (one: string, other: string): boolean =>
  one === other || (ETHER_FORM.test(one) && one.toLowerCase() === other.toLowerCase());

/**
 * The saved address that stands for a destination. One address can be saved for several chains, and with several memos:
 * each leads somewhere else. A chain that either side doesn't name counts as the same.
 */
export const findSavedAddress = (
  list: readonly SavedAddress[],
  { coin, chain, address, memo = '' }: Destination,
): SavedAddress | undefined => {
  const same = list.filter(
    (saved) =>
      saved.coin === coin &&
      isSameAddress(saved.address, address) &&
      (saved.memo ?? '') === memo &&
      (!chain || !saved.chain || isSameChain(saved.chain, chain)),
  );
  // One address can be saved twice, with different capitals, and be on the whitelist only once.
  return same.find(({ whitelist }) => whitelist) ?? same[0];
};

const CARELESS = /^[A-Za-z0-9]+$/;

/** Of every address on a network. */
const ETHER_LENGTH = 42;
const TRON_LENGTH = 34;

/**
 * Ethereum, and chains whose addresses follow its rule for capitals. Others with such addresses have rules of their
 * own.
 */
const ETHER_CHAINS = ['ERC20', 'BEP20', 'BEP20(BSC)', 'HECO', 'ARBITRUM', 'OPTIMISM', 'MATIC'];
/** Coins whose own chains follow the same rule. */
const ETHERS = ['ETH', 'ETC', 'MATIC'];

/**
 * Coins whose addresses have at least `LEAST_LENGTH` letters. On other chains an address can be a short name that
 * people choose.
 */
const LONG_ADDRESSES = ['BTC', 'LTC', 'DOGE', 'XRP', 'XLM', 'SOL', 'ADA'];
const LEAST_LENGTH = 25;

/**
 * Whether it is 0x and 40 digits, unharmed: which of its letters are capitals tells whether a digit is wrong. In one
 * that was written without regard to that, nothing can be checked.
 */
function isEtherAddress(address: string): boolean {
  const [, digits = ''] = ETHER_FORM.exec(address) ?? [];
  const plain = digits.toLowerCase();
  if (digits === plain || digits === digits.toUpperCase()) return digits !== '';
  const sums = bytesToHex(keccak_256(utf8ToBytes(plain)));
  return digits === plain.replace(/./g, (digit, at) => (Number(`0x${sums[at]}`) >= 8 ? digit.toUpperCase() : digit));
}

/** What is wrong with a typed address, in a sentence; nothing when it may be one. The exchange has the last word. */
export function checkAddressValid(
  address: string,
  { currency, coinName = '', protocol = '' }: Pick<DWCoinInfo, 'currency'> & Partial<DWCoinInfo>,
  $st: Translate,
): string | undefined {
  const begins = (start: string) => address.toUpperCase().startsWith(start);
  const isOnTron = isSameChain(protocol, 'TRC20');
  const isTether = currency === 'USDT' || (coinName === 'USDT' && isOnTron);
  const isOnEther =
    currency === 'USDTERC20' ||
    ETHER_CHAINS.some((chain) => isSameChain(protocol, chain)) ||
    (ETHERS.includes(coinName) && isSameChain(protocol, 'Mainnet'));
  const otherLeast = LONG_ADDRESSES.includes(coinName) ? LEAST_LENGTH : 0;
  const least = isOnEther ? ETHER_LENGTH : isOnTron ? TRON_LENGTH : otherLeast;
  const rules: [isWrong: boolean, key: MessageKey][] = [
    [address === '', 'balance_withdraw_address_blank'],
    [address.length < 2, 'withdraw_address_invalid_larger'],
    [isTether && begins('BC'), 'withdraw_btc_lighting_invalid'],
    [currency !== 'EOS' && !CARELESS.test(address), 'balance_withdraw_address_error'],
    [isOnEther && !begins('0X'), 'withdraw_address_invalid_erc20'],
    [isTether && begins('0X'), 'withdraw_address_invalid_usdt'],
    [address.length < least, 'withdraw_address_invalid_larger'],
    [isOnEther && !isEtherAddress(address), 'withdraw_address_mistyped'],
    [hasWrongSum(address, { coinName, protocol }), 'withdraw_address_mistyped'],
  ];
  const broken = rules.find(([isWrong]) => isWrong);
  return broken && $st(broken[1]);
}
