import { sha256 } from '@noble/hashes/sha2.js';
import { base58check, bech32, bech32m } from '@scure/base';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** Chains of tokens whose addresses have a checksum. Tokens on OMNI live at Bitcoin's addresses. */
const TOKEN_CHAINS = ['TRC20', 'OMNI'];
/** Coins on chains of their own whose addresses have a checksum. */
const COINS = ['BTC', 'LTC', 'DOGE'];

/** The letter behind the 1 is the address's version, which tells how its checksum is made. */
const SEGWIT = /^(?:bc|ltc)1(.)/i;
/** Litecoin's private addresses aren't checked: they are longer than this checksum allows. */
const PRIVATE = /^ltcmweb1/i;

const withHash = base58check(sha256);

function hasRightSum(address: string): boolean {
  const version = SEGWIT.exec(address)?.[1];
  if (version) return (version.toLowerCase() === 'q' ? bech32 : bech32m).decodeUnsafe(address) !== undefined;
  try {
    return withHash.decode(address).length > 0;
  } catch {
    return false;
  }
}

/** Whether a letter of an address is wrong. On chains whose sums aren't known here, that can't be told. */
export function hasWrongSum(address: string, { coinName = '', protocol = '' }: Partial<DWCoinInfo>): boolean {
  const chain = protocol.toUpperCase();
  const isKnown = TOKEN_CHAINS.includes(chain) || (chain === 'MAINNET' && COINS.includes(coinName));
  return isKnown && !PRIVATE.test(address) && !hasRightSum(address);
}
