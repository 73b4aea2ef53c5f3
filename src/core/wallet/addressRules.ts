import { sha256 } from '@noble/hashes/sha2.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { base58check, bech32, bech32m } from '@scure/base';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MessageKey } from '@/locales/en';
import type { Translate } from '../i18n/translate';

const ETHER_FORM = /^0x([0-9a-f]{40})$/i;

/**
 * Whether two addresses are the same. Capitals count, except in addresses of Ethereum's form, where they only help to
 * find typing mistakes.
 */
export const isSameAddress = (one: string, other: string): boolean =>
  one === other || (ETHER_FORM.test(one) && one.toLowerCase() === other.toLowerCase());

/**
 * Whether an address is 0x and 40 digits without a mistake. The capitals among its letters are a checksum. An address
 * written all in capitals or all in small letters has none, and can't be checked.
 */
function isEtherAddress(address: string): boolean {
  const [, digits = ''] = ETHER_FORM.exec(address) ?? [];
  const plain = digits.toLowerCase();
  if (digits === plain || digits === digits.toUpperCase()) return digits !== '';
  const sums = bytesToHex(keccak_256(utf8ToBytes(plain)));
  return digits === plain.replace(/./g, (digit, at) => (Number(`0x${sums[at]}`) >= 8 ? digit.toUpperCase() : digit));
}

/**
 * Matches newer addresses of Bitcoin and Litecoin. The character behind the 1 is the version, which decides how the
 * checksum is made.
 */
const SEGWIT = /^(?:bc|ltc)1(.)/i;
/** Matches Litecoin's private addresses. They aren't checked, since they are longer than this checksum allows. */
const PRIVATE = /^ltcmweb1/i;

const withHash = base58check(sha256);

/** Whether an address matches its checksum, on chains that make it the way Bitcoin does. */
function hasRightSum(address: string): boolean {
  if (PRIVATE.test(address)) return true;
  const version = SEGWIT.exec(address)?.[1];
  if (version) return (version.toLowerCase() === 'q' ? bech32 : bech32m).decodeUnsafe(address) !== undefined;
  try {
    return withHash.decode(address).length > 0;
  } catch {
    return false;
  }
}

interface AddressRules {
  /** Number of characters in the shortest address. */
  least?: number;
  /** Whether the address matches its checksum. Absent for addresses without one. */
  isRight?: (address: string) => boolean;
}

/**
 * Rules for chains that use capitals as Ethereum does. Some other chains have such addresses too, but with rules of
 * their own.
 */
const ETHER: AddressRules = { least: 42, isRight: isEtherAddress };
const SUMMED: AddressRules = { least: 25, isRight: hasRightSum };
const LONG: AddressRules = { least: 25 };

/**
 * Rules by chain, or by coin and chain. On a chain that isn't listed, an address can be a short name that somebody has
 * chosen.
 */
const CHAINS: Readonly<Record<string, AddressRules>> = {
  ERC20: ETHER,
  'ETH-MAINNET': ETHER,
  'ETC-MAINNET': ETHER,
  BEP20: ETHER,
  'BEP20(BSC)': ETHER,
  HECO: ETHER,
  ARBITRUM: ETHER,
  OPTIMISM: ETHER,
  MATIC: ETHER,
  'MATIC-MAINNET': ETHER,
  TRC20: { least: 34, isRight: hasRightSum },
  // Tokens on Omni use Bitcoin's addresses.
  OMNI: { isRight: hasRightSum },
  'BTC-MAINNET': SUMMED,
  'LTC-MAINNET': SUMMED,
  'DOGE-MAINNET': SUMMED,
  'ADA-MAINNET': LONG,
  'SOL-MAINNET': LONG,
  'XLM-MAINNET': LONG,
  'XRP-MAINNET': LONG,
};

type Coin = Pick<DWCoinInfo, 'currency'> & Partial<DWCoinInfo>;

function rulesOf({ currency, coinName = '', protocol = '' }: Coin): AddressRules {
  const chain = currency === 'USDTERC20' ? 'ERC20' : protocol.toUpperCase();
  const known = CHAINS[`${coinName}-${chain}`] ?? CHAINS[chain];
  if (known) return known;
  // If a coin has long addresses on its own chain, it has no short ones on other chains, nor where the service names no
  // chain. For coins with Ethereum's addresses, this isn't known.
  const own = CHAINS[`${coinName}-MAINNET`];
  return own && own !== ETHER ? LONG : {};
}

/**
 * Sentence that says what is wrong with a typed address; nothing when the address may be right. The exchange makes the
 * final check.
 */
export function checkAddressValid(address: string, coin: Coin, $st: Translate): string | undefined {
  const begins = (start: string) => address.toUpperCase().startsWith(start);
  const { currency, coinName, protocol } = coin;
  const isTether = currency === 'USDT' || (coinName === 'USDT' && protocol?.toUpperCase() === 'TRC20');
  const rules = rulesOf(coin);
  const { least = 0, isRight } = rules;
  const checks: [isWrong: boolean, key: MessageKey][] = [
    [address === '', 'balance_withdraw_address_blank'],
    [address.length < 2, 'withdraw_address_invalid_larger'],
    [isTether && begins('BC'), 'withdraw_btc_lighting_invalid'],
    [currency !== 'EOS' && !/^[A-Za-z0-9]+$/.test(address), 'balance_withdraw_address_error'],
    [rules === ETHER && !begins('0X'), 'withdraw_address_invalid_erc20'],
    [isTether && begins('0X'), 'withdraw_address_invalid_usdt'],
    [address.length < least, 'withdraw_address_invalid_larger'],
    [isRight !== undefined && !isRight(address), 'withdraw_address_mistyped'],
  ];
  const broken = checks.find(([isWrong]) => isWrong);
  return broken && $st(broken[1]);
}
