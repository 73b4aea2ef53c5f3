import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { checkAddressValid, findSavedAddress } from './savedAddresses';

const $st = (key: string) => key;
const TRON = `T${'a1'.repeat(16)}b`;
const ETHER = `0x${'ab'.repeat(20)}`;
/** Its capitals are a checksum. */
const SUMMED = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed';
const ON_ETHEREUM = { currency: 'ETH', coinName: 'ETH', protocol: 'ERC20' };
const ON_BNB = { currency: 'USDCBSC', coinName: 'USDC', protocol: 'BEP20(BSC)' };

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
  // Whatever the service calls it, the network counts.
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
  // Capitals follow other rules here: on Rootstock they depend on the chain's number, too.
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

describe('a destination is in the address book', () => {
  const saved = (address_id: string, fields: Partial<SavedAddress>) =>
    ({ address_id, coin: 'USDT', address: ETHER, ...fields }) as SavedAddress;
  const book = [
    saved('erc', { chain: 'ERC20' }),
    saved('bsc', { chain: 'BEP20(BSC)' }),
    saved('xrp', { coin: 'XRP', chain: 'MAINNET', address: 'r1', memo: '7' }),
    saved('old', { coin: 'BTC', address: 'bc1' }),
    saved('plain', { coin: 'ETH', address: SUMMED.toLowerCase() }),
    saved('listed', { coin: 'ETH', address: SUMMED, whitelist: true }),
    saved('tron', { chain: 'TRC20', address: TRON }),
  ];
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
