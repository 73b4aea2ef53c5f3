import { createHash } from 'node:crypto';
import { sha256 } from '@noble/hashes/sha2.js';
import { base58check, bech32 } from '@scure/base';

/** A network on which coins move. */
interface Network {
  /** Seconds between two blocks. A deposit counts after `confirmations` blocks. */
  readonly blockSeconds: number;
  readonly confirmations: number;
  /** Pattern of the network's addresses. */
  readonly form: RegExp;
  /** Makes an address of the network from letters that nobody else has. */
  readonly address: (letters: string) => string;
}

const hex = (letters: string) => `0x${letters.slice(0, 40)}`;
const EVM = { form: /^0x[0-9a-f]{40}$/i, address: hex };
const keyOf = (letters: string) => Buffer.from(letters.slice(0, 40), 'hex');
/** Addresses that end in a checksum; `version` decides their first letter. */
const hashed = (version: number, form: RegExp) => ({
  form,
  address: (letters: string) => base58check(sha256).encode(Uint8Array.of(version, ...keyOf(letters))),
});
const segwit = (prefix: string, form: RegExp) => ({
  form,
  address: (letters: string) => bech32.encode(prefix, [0, ...bech32.toWords(keyOf(letters))]),
});
/** Addresses that consist of `start` and `length` letters and digits. */
const longNames = (start: string, length: number) => ({
  form: new RegExp(`^${start}[a-zA-Z0-9]{${length}}$`),
  address: (letters: string) => start + letters.slice(0, length),
});

const NETWORKS = {
  ethereum: { ...EVM, blockSeconds: 12, confirmations: 12 },
  binance: { ...EVM, blockSeconds: 3, confirmations: 15 },
  tron: { ...hashed(0x41, /^T[a-zA-Z0-9]{33}$/), blockSeconds: 3, confirmations: 20 },
  bitcoin: { ...segwit('bc', /^(bc1[a-z0-9]{39,59}|[13][a-zA-Z0-9]{25,33})$/i), blockSeconds: 600, confirmations: 2 },
  ripple: { ...longNames('r', 33), blockSeconds: 4, confirmations: 1 },
  stellar: { ...longNames('G', 55), blockSeconds: 5, confirmations: 1 },
  solana: { ...longNames('S', 43), blockSeconds: 1, confirmations: 30 },
  classic: { ...EVM, blockSeconds: 13, confirmations: 60 },
  litecoin: {
    ...segwit('ltc', /^(ltc1[a-z0-9]{39,59}|[LM3][a-zA-Z0-9]{25,33})$/i),
    blockSeconds: 150,
    confirmations: 4,
  },
  dogecoin: { ...hashed(0x1e, /^[DA9][a-zA-Z0-9]{33}$/), blockSeconds: 60, confirmations: 20 },
  cardano: { ...longNames('addr1', 53), blockSeconds: 20, confirmations: 15 },
} satisfies Record<string, Network>;

export const WAYS = ['deposit', 'withdraw'] as const;
export type Way = (typeof WAYS)[number];

/** A coin on one of the chains that carry it. */
export interface Chain {
  readonly coin: string;
  /** The wallet service's name for the coin on this chain, such as "USDTTRC20". */
  readonly code: string;
  readonly protocol: string;
  readonly network: Network;
  /** Fee of a withdrawal, a decimal text in the coin; `least` is the smallest withdrawal. */
  readonly fee: string;
  readonly least: string;
  readonly decimals: number;
  /** Whether all users share one address; a number behind it tells whose a deposit is. */
  readonly hasTag: boolean;
  /** Direction that is closed for the time being. */
  readonly isClosedFor?: Way;
  /** Directions in which the coin moves on this chain at all. */
  readonly ways: readonly Way[];
}

type Row = [
  code: string,
  coin: string,
  protocol: string,
  network: keyof typeof NETWORKS,
  fee: string,
  least: string,
  more?: Partial<Chain>,
];

const ROWS: readonly Row[] = [
  ['BTC', 'BTC', 'Mainnet', 'bitcoin', '0.0002', '0.001'],
  ['ETH', 'ETH', 'ERC20', 'ethereum', '0.0015', '0.01'],
  ['ETHBSC', 'ETH', 'BEP20(BSC)', 'binance', '0.0002', '0.01'],
  ['USDTTRC20', 'USDT', 'TRC20', 'tron', '1', '10', { decimals: 6 }],
  ['USDTERC20', 'USDT', 'ERC20', 'ethereum', '4', '20', { decimals: 6 }],
  ['USDTBSC', 'USDT', 'BEP20(BSC)', 'binance', '0.3', '10', { isClosedFor: 'withdraw' }],
  ['USDCERC20', 'USDC', 'ERC20', 'ethereum', '4', '20', { decimals: 6 }],
  ['USDCBSC', 'USDC', 'BEP20(BSC)', 'binance', '0.3', '10', { isClosedFor: 'deposit' }],
  ['SOL', 'SOL', 'Mainnet', 'solana', '0.01', '0.1'],
  ['XRP', 'XRP', 'Mainnet', 'ripple', '0.25', '20', { decimals: 6, hasTag: true }],
  ['XLM', 'XLM', 'Mainnet', 'stellar', '0.02', '20', { decimals: 7, hasTag: true }],
  ['DOGE', 'DOGE', 'Mainnet', 'dogecoin', '4', '20'],
  ['LTC', 'LTC', 'Mainnet', 'litecoin', '0.001', '0.01'],
  ['ADA', 'ADA', 'Mainnet', 'cardano', '1', '5', { decimals: 6 }],
  ['ETC', 'ETC', 'Mainnet', 'classic', '0.01', '0.1'],
  ['MATIC', 'MATIC', 'ERC20', 'ethereum', '8', '20'],
  ['LINK', 'LINK', 'ERC20', 'ethereum', '0.4', '1'],
  ['UNI', 'UNI', 'ERC20', 'ethereum', '0.7', '2'],
  ['AAVE', 'AAVE', 'ERC20', 'ethereum', '0.06', '0.1'],
  ['SHIB', 'SHIB', 'ERC20', 'ethereum', '220000', '500000'],
];

/** Chains of all coins. The usual chain of each coin stands before its others. */
export const CHAINS: readonly Chain[] = ROWS.map(([code, coin, protocol, network, fee, least, more]) => ({
  code,
  coin,
  protocol,
  network: NETWORKS[network],
  fee,
  least,
  decimals: 8,
  hasTag: false,
  ways: WAYS,
  ...more,
}));

export interface ChainAddress {
  readonly address: string;
  readonly tag: string;
}

/**
 * Address at which a user receives a coin on a chain. It never changes, and together with its tag it belongs to nobody
 * else.
 */
export function addressOf(userId: string, { code, network, hasTag }: Chain): ChainAddress {
  const lettersOf = (owner: string) => createHash('sha256').update(`${owner}/${code}`).digest('hex');
  const letters = lettersOf(userId);
  if (!hasTag) return { address: network.address(letters), tag: '' };
  return { address: network.address(lettersOf('everybody')), tag: String(parseInt(letters.slice(0, 8), 16)) };
}
