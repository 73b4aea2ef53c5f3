/*
 * Checks which message key `checkAddressValid` answers for a typed address, or that it answers
 * nothing. The first table runs hand-written addresses through the checks, so it also pins their
 * order. The later tests are about checksums: they build addresses from fixed bytes, change one
 * letter with `mistyped`, and ask through `toldOf` which coins and chains notice.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { base58check, bech32, bech32m } from '@scure/base';
import { checkAddressValid } from './addressRules';

/**
 * Answers the key itself, so the cases compare keys and depend on no language.
 */
const $st = (key: string) => key;
/**
 * Has 1 + 32 + 1 = 34 characters, just the least for TRC20. In no case below does its checksum
 * decide.
 */
const TRON = `T${'a1'.repeat(16)}b`;
/**
 * All its letters are small, so it has no checksum to fail and only its form and length count.
 */
const ETHER = `0x${'ab'.repeat(20)}`;
/** An address whose capital letters are a checksum. */
const SUMMED = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed';
const ON_ETHEREUM = { currency: 'ETH', coinName: 'ETH', protocol: 'ERC20' };
const ON_BNB = { currency: 'USDCBSC', coinName: 'USDC', protocol: 'BEP20(BSC)' };

// The first broken rule is the one told: `bc1q.x` also has a dot, but for USDT its beginning comes
// first. Lengths lie at the limits: of Ethereum's form, 41 characters are too short, while 43 pass
// that check and are told as mistyped. Without a chain, BTC still needs 25 characters, and
// `bc1qxy2kgdygjrsqtzq2n0yr` has 24.
it.each([
  ['', { currency: 'BTC' }, 'balance_withdraw_address_blank'],
  ['b', { currency: 'BTC' }, 'withdraw_address_invalid_larger'],
  ['bc1q.x', { currency: 'USDT' }, 'withdraw_btc_lighting_invalid'],
  ['a.b', { currency: 'BTC' }, 'balance_withdraw_address_error'],
  ['a b', { currency: 'BTC' }, 'balance_withdraw_address_error'],
  ['a.b', { currency: 'EOS' }, undefined],
  [TRON, { currency: 'USDT' }, undefined],
  [ETHER, { currency: 'USDT' }, 'withdraw_address_invalid_usdt'],
  [ETHER.toUpperCase(), { currency: 'USDTERC20' }, undefined],
  [TRON, { currency: 'USDTERC20' }, 'withdraw_address_invalid_erc20'],
  // The network counts, whatever name the service gives the coin.
  [ETHER, { currency: 'USDTTRC20', coinName: 'USDT', protocol: 'TRC20' }, 'withdraw_address_invalid_usdt'],
  [ETHER, { currency: 'BTC' }, undefined],
  [TRON.slice(1), { currency: 'USDTTRC20', protocol: 'TRC20' }, 'withdraw_address_invalid_larger'],
  [SUMMED, ON_ETHEREUM, undefined],
  [SUMMED.replace('BeAed', 'Beaed'), ON_ETHEREUM, 'withdraw_address_mistyped'],
  [SUMMED.replace('6053', '6054'), ON_BNB, 'withdraw_address_mistyped'],
  [SUMMED.toLowerCase(), ON_BNB, undefined],
  [`${ETHER}0`, ON_BNB, 'withdraw_address_mistyped'],
  [ETHER.replace('ab', 'ag'), ON_ETHEREUM, 'withdraw_address_mistyped'],
  [ETHER.slice(0, -1), ON_ETHEREUM, 'withdraw_address_invalid_larger'],
  [TRON, ON_BNB, 'withdraw_address_invalid_erc20'],
  [ETHER.slice(0, -1), { currency: 'ETH', coinName: 'ETH', protocol: 'Mainnet' }, 'withdraw_address_invalid_larger'],
  [
    SUMMED.replace('6053', '6054'),
    { currency: 'ETC', coinName: 'ETC', protocol: 'Mainnet' },
    'withdraw_address_mistyped',
  ],
  ...[
    { currency: 'ETHARB', coinName: 'ETH', protocol: 'ARBITRUM' },
    { currency: 'ETHOP', coinName: 'ETH', protocol: 'Optimism' },
    { currency: 'USDCMATIC', coinName: 'USDC', protocol: 'MATIC' },
    { currency: 'MATIC', coinName: 'MATIC', protocol: 'Mainnet' },
  ].flatMap((coin): [string, typeof coin, string | undefined][] => [
    [SUMMED, coin, undefined],
    [SUMMED.replace('6053', '6054'), coin, 'withdraw_address_mistyped'],
  ]),
  // Capitals follow other rules on Rootstock: they also depend on the chain's number.
  [
    '0x5aaEB6053f3e94c9b9a09f33669435E7ef1bEAeD',
    { currency: 'RBTC', coinName: 'RBTC', protocol: 'Mainnet' },
    undefined,
  ],
  [ETHER.slice(0, -1), { currency: 'USDTHECO', coinName: 'USDT', protocol: 'HECO' }, 'withdraw_address_invalid_larger'],
  ['bc1qxy2kgdygjrsqtzq2n0yr', { currency: 'BTC', coinName: 'BTC' }, 'withdraw_address_invalid_larger'],
  ['1BoatSLRHtKNngkdXEeobR76b53LETtpyT', { currency: 'BTC', coinName: 'BTC' }, undefined],
  ['alice', { currency: 'HIVE', coinName: 'HIVE' }, undefined],
])('%s for %j: %s', (address, coin, told) => {
  expect(checkAddressValid(address, coin, $st)).toBe(told);
});

/**
 * Gives the same bytes at each run: 1, 8, 15 and so on. The last of 32 is 31 * 7 + 1 = 218, so
 * none overflows.
 */
const key = (length: number) => Uint8Array.from({ length }, (_, at) => at * 7 + 1);
const hashed = (version: number) => base58check(sha256).encode(Uint8Array.of(version, ...key(20)));
/**
 * The version 0 is a 5-bit word already, so it stays outside `toWords`. It is written as q, which
 * makes `hasRightSum` choose bech32.
 */
const segwit = (prefix: string, length = 20) => bech32.encode(prefix, [0, ...bech32.toWords(key(length))]);
const taproot = (prefix: string) => bech32m.encode(prefix, [1, ...bech32m.toWords(key(32))]);

const BITCOIN = { coinName: 'BTC', protocol: 'Mainnet' };
const LITECOIN = { coinName: 'LTC', protocol: 'MAINNET' };
const DOGECOIN = { coinName: 'DOGE', protocol: 'Mainnet' };
const ON_TRON = { coinName: 'USDT', protocol: 'TRC20' };
const OMNI = { coinName: 'USDT', protocol: 'OMNI' };

const MISTYPED = 'withdraw_address_mistyped';
/**
 * With an empty currency, `coinName` and `protocol` alone choose the rules.
 */
const toldOf = (address: string, coin: object) => checkAddressValid(address, { currency: '', ...coin }, $st);

/** Changes a character in the middle of an address to another one that such addresses can have. */
function mistyped(address: string): string {
  const at = Math.floor(address.length / 2);
  // Base58 and bech32 both have x and y, so only the checksum can give the change away.
  const other = address[at]?.toLowerCase() === 'x' ? 'y' : 'x';
  return address.slice(0, at) + other + address.slice(at + 1);
}

test.each([
  // Published addresses.
  ['1BoatSLRHtKNngkdXEeobR76b53LETtpyT', BITCOIN],
  ['3P14159f73E4gFr7JterCCQh9QjiTjiZrG', BITCOIN],
  ['bc1qw508d6qejxtdg4y5r3zarvary0c5xw7kv8f3t4', BITCOIN],
  ['bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqzk5jj0', BITCOIN],
  ['TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t', ON_TRON],
  // One address of each type, made by this test.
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
  [hashed(0x41), ON_TRON],
  [hashed(0), OMNI],
])('%s is good on %j, and not with a wrong letter', (address, coin) => {
  expect(toldOf(address, coin)).toBeUndefined();
  expect(toldOf(mistyped(address), coin)).toBe(MISTYPED);
});

test('pictures to scan have such addresses in capitals', () => {
  expect(toldOf(segwit('bc').toUpperCase(), BITCOIN)).toBeUndefined();
  // The capitals come after the change: a small x among them would fail for mixed case, whatever
  // the sum.
  expect(toldOf(mistyped(taproot('bc')).toUpperCase(), BITCOIN)).toBe(MISTYPED);
});

// On BEP20(BSC) the address is still refused, as it doesn't begin with 0x. So the test rules out
// one key and doesn't expect `undefined`.
test.each([
  { coinName: 'BTC', protocol: 'BEP20(BSC)' },
  { coinName: 'SOL', protocol: 'Mainnet' },
  { coinName: 'XRP', protocol: 'Mainnet' },
  { coinName: 'ADA', protocol: 'Mainnet' },
  { coinName: 'BCH', protocol: 'Mainnet' },
  { coinName: 'TRX', protocol: 'Mainnet' },
  {},
])('no wrong letter is told on %j', (coin) => expect(toldOf(mistyped(hashed(0)), coin)).not.toBe(MISTYPED));

test('nothing is said of private addresses of Litecoin', () => {
  // Has 120 characters and no real checksum. It passes only because `hasRightSum` lets this prefix
  // through before it decodes anything.
  expect(toldOf(`ltcmweb1qq${'x'.repeat(110)}`, LITECOIN)).toBeUndefined();
});
