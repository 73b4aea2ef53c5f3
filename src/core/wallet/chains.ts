import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { Translate } from '../i18n/translate';

/** The chains that the app offers. Those with higher numbers come first. */
const WEIGHTS: Readonly<Record<string, number>> = {
  MAINNET: 101,
  TRC20: 100,
  ERC20: 90,
  'BEP20(BSC)': 80,
  HECO: 70,
  OMNI: 10,
};

/** Usual chain of a coin, if it isn't the one with the highest number. */
const USUAL_CHAIN: Readonly<Record<string, string>> = { USDT: 'TRC20' };

const weightOf = ({ protocol }: DWCoinInfo): number => WEIGHTS[protocol.toUpperCase()] ?? 0;

const isSame = (one: string, other: string): boolean => one.toUpperCase() === other.toUpperCase();

/** A coin on each chain that the app offers, with its usual chain first. */
export const getCoinProtocolTypes = (coinName: string, list: readonly DWCoinInfo[]): DWCoinInfo[] =>
  list
    .filter((coin) => isSame(coin.coinName, coinName) && weightOf(coin) > 0)
    .sort((one, other) => weightOf(other) - weightOf(one));

/**
 * A coin on a given chain; nothing when the coin isn't offered there: with another coin or chain instead, the user
 * would lose money. Without `protocol`, the coin on its usual chain, or else on another one.
 */
export function findCoin(list: readonly DWCoinInfo[], coinName: string, protocol?: string): DWCoinInfo | undefined {
  const chains = list.filter((coin) => isSame(coin.coinName, coinName));
  const wanted = protocol ?? USUAL_CHAIN[coinName.toUpperCase()];
  const found = wanted && chains.find((coin) => isSame(coin.protocol, wanted));
  if (found || protocol) return found || undefined;
  return getCoinProtocolTypes(coinName, list)[0] ?? chains[0];
}

/** Name of a coin with its chain, if it has one: "USDT(TRC20)". */
export function getCurrencyDisplayName({ coinName, protocol }: DWCoinInfo, $st: Translate): string {
  if (!protocol) return coinName;
  return `${coinName}(${isSame(protocol, 'Mainnet') ? $st('dw_coin_main_chain_desc') : protocol})`;
}

/** Short and full name of a coin: "BTC - Bitcoin". */
export const getDisplayName = ({ coinName, fullName }: DWCoinInfo): string =>
  fullName ? `${coinName} - ${fullName}` : coinName;

/** The coin's own word for the text that tells whose deposit it is, when several users share an address. */
export const getMemoOrTag = (coinName: string): 'Tag' | 'Memo' => (isSame(coinName, 'XRP') ? 'Tag' : 'Memo');
