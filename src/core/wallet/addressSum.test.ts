/*
 * Checks that `hasWrongSum` notices one changed letter on the chains whose checksums it knows, and
 * answers false on others. Good addresses are either published ones or encoded here from fixed
 * bytes, and `mistyped` makes the bad one from each.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { base58check, bech32, bech32m } from '@scure/base';
import { hasWrongSum } from './addressSum';

const key = (length: number) => Uint8Array.from({ length }, (_, at) => at * 7 + 1);
/**
 * The version byte is covered by the checksum together with the 20 bytes behind it.
 */
const hashed = (version: number) => base58check(sha256).encode(Uint8Array.of(version, ...key(20)));
const segwit = (prefix: string, length = 20) => bech32.encode(prefix, [0, ...bech32.toWords(key(length))]);
/**
 * Version 1 is written as p, for which `hasRightSum` takes bech32m. Encoded with bech32, a good
 * address would count as wrong.
 */
const taproot = (prefix: string) => bech32m.encode(prefix, [1, ...bech32m.toWords(key(32))]);

const BITCOIN = { coinName: 'BTC', protocol: 'Mainnet' };
const LITECOIN = { coinName: 'LTC', protocol: 'MAINNET' };
const DOGECOIN = { coinName: 'DOGE', protocol: 'Mainnet' };
const TRON = { coinName: 'USDT', protocol: 'TRC20' };
const OMNI = { coinName: 'USDT', protocol: 'OMNI' };

/** An address with a wrong letter in its middle, one that such addresses can have. */
function mistyped(address: string): string {
  // For 34 characters this is index 17, well behind the prefix and the version, so the same kind
  // of checksum is still tried.
  const at = Math.floor(address.length / 2);
  const other = address[at]?.toLowerCase() === 'x' ? 'y' : 'x';
  return address.slice(0, at) + other + address.slice(at + 1);
}

test.each([
  // Published ones.
  ['1BoatSLRHtKNngkdXEeobR76b53LETtpyT', BITCOIN],
  ['3P14159f73E4gFr7JterCCQh9QjiTjiZrG', BITCOIN],
  ['bc1qw508d6qejxtdg4y5r3zarvary0c5xw7kv8f3t4', BITCOIN],
  ['bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqzk5jj0', BITCOIN],
  ['TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t', TRON],
  // One address of every kind, made here.
  [hashed(0), BITCOIN],
  [hashed(5), BITCOIN],
  [segwit('bc'), BITCOIN],
  [segwit('bc', 32), BITCOIN],
  [taproot('bc'), BITCOIN],
  [hashed(0x30), LITECOIN],
  [hashed(0x32), LITECOIN],
  [segwit('ltc'), LITECOIN],
  [taproot('ltc'), LITECOIN],
  [hashed(0x1e), DOGECOIN],
  [hashed(0x16), DOGECOIN],
  [hashed(0x41), TRON],
  [hashed(0), OMNI],
])('%s is good on %j, and not with a wrong letter', (address, coin) => {
  expect(hasWrongSum(address, coin)).toBe(false);
  expect(hasWrongSum(mistyped(address), coin)).toBe(true);
});

test('pictures to scan have such addresses in capitals', () => {
  expect(hasWrongSum(segwit('bc').toUpperCase(), BITCOIN)).toBe(false);
  expect(hasWrongSum(mistyped(taproot('bc')).toUpperCase(), BITCOIN)).toBe(true);
});

// The address is wrong for Bitcoin, yet false is expected: neither the chain nor the coin on its
// main chain is listed. BTC counts only together with MAINNET, and the empty coin falls back to
// empty names.
test.each([
  { coinName: 'BTC', protocol: 'BEP20(BSC)' },
  { coinName: 'SOL', protocol: 'Mainnet' },
  { coinName: 'XRP', protocol: 'Mainnet' },
  { coinName: 'ADA', protocol: 'Mainnet' },
  { coinName: 'BCH', protocol: 'Mainnet' },
  { coinName: 'TRX', protocol: 'Mainnet' },
  {},
])('nothing is said of %j', (coin) => expect(hasWrongSum(mistyped(hashed(0)), coin)).toBe(false));

test('nothing is said of private addresses of Litecoin', () => {
  expect(hasWrongSum(`ltcmweb1qq${'x'.repeat(110)}`, LITECOIN)).toBe(false);
});
