import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { Translate } from '../i18n/translate';

/** The chains that are offered: the higher, the earlier. */
const WEIGHTS: Readonly<Record<string, number>> = {
  MAINNET: 101,
  TRC20: 100,
  ERC20: 90,
  'BEP20(BSC)': 80,
  HECO: 70,
  OMNI: 10,
};

/** Where it isn't the heaviest one. */
const USUAL_CHAIN: Readonly<Record<string, string>> = { USDT: 'TRC20' };

const weightOf = ({ protocol }: DWCoinInfo): number => WEIGHTS[protocol.toUpperCase()] ?? 0;

const isSame = (one: string, other: string): boolean => one.toUpperCase() === other.toUpperCase();

/** A coin on each chain that is offered, its usual one first. */
export const getCoinProtocolTypes = (coinName: string, list: readonly DWCoinInfo[]): DWCoinInfo[] =>
  list
    .filter((coin) => isSame(coin.coinName, coinName) && weightOf(coin) > 0)
    .sort((one, other) => weightOf(other) - weightOf(one));

/**
 * A coin on one chain; without a chain on its usual one. Nothing when it isn't offered there: another coin or chain in its
 * place would lose people's money.
 */
export function findCoin(list: readonly DWCoinInfo[], coinName: string, protocol?: string): DWCoinInfo | undefined {
  const chains = list.filter((coin) => isSame(coin.coinName, coinName));
  const wanted = protocol ?? USUAL_CHAIN[coinName.toUpperCase()];
  const found = wanted && chains.find((coin) => isSame(coin.protocol, wanted));
  if (found || protocol) return found || undefined;
  return getCoinProtocolTypes(coinName, list)[0] ?? chains[0];
}

/** "USDT(TRC20)" */
export const getCurrencyDisplayName = ({ coinName, protocol }: DWCoinInfo, $st: Translate): string =>
  `${coinName}(${isSame(protocol, 'Mainnet') ? $st('dw_coin_main_chain_desc') : protocol})`;

/** "BTC - Bitcoin" */
export const getDisplayName = ({ coinName, fullName }: DWCoinInfo): string =>
  fullName ? `${coinName} - ${fullName}` : coinName;

/** What a coin calls the text that tells whose a deposit at a shared address is. */
export const getMemoOrTag = (coinName: string): 'Tag' | 'Memo' => (isSame(coinName, 'XRP') ? 'Tag' : 'Memo');
