import { catchError, defer, EMPTY, map, ReplaySubject, share } from 'rxjs';
import { getCDN } from '@/lib/common/ObservableUtils';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { useLatest } from '@/lib/common/streamHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { SWAP_CONFIG_PATH } from '@/lib/trade/wireOneStep';
import { getHostConfig } from '../host/HostConfig';
import { useAppEnvVersion } from '../host/HostConfigInitManager';

const common = { askMaxPer: number, bidMaxPer: number, askSpreadPer: number, bidSpreadPer: number, interval: number };

const readSymbolConfig = recordOf(
  { symbol: text, ...common, askMinAva: number, askMaxAva: number, bidMinAva: number, bidMaxAva: number },
  'symbol',
);
/** What the exchange keeps of a pair's orders, and how much may be changed at once. */
export type SwapSymbolConfig = ReadBy<typeof readSymbolConfig>;

const readFile = recordOf({ ...common, abLimits: listOf(readSymbolConfig), abLimitsV2: listOf(readSymbolConfig) });
export type SwapConfigFile = ReadBy<typeof readFile>;

/** Loaded once for the whole run of the app, or again after a failure. */
const file = defer(() => getCDN(getHostConfig().configHost + SWAP_CONFIG_PATH)).pipe(
  map(expecting(readFile)),
  share({ connector: () => new ReplaySubject(1), resetOnComplete: false, resetOnRefCountZero: false }),
);
const known = file.pipe(catchError(() => EMPTY));

export const useSwapConfig = (): SwapConfigFile | undefined => useLatest(known, 'swap configuration');

/** A pair's own entry takes its missing spreads from the file, and nothing else. */
export function symbolSwapConfig(config: SwapConfigFile, { base, quote }: PairName, isV1 = false): SwapSymbolConfig {
  const symbol = `${base}_${quote}`;
  const { abLimits, abLimitsV2, ...usual } = config;
  const own = (isV1 ? abLimits : abLimitsV2)?.find((entry) => entry.symbol === symbol);
  if (!own) return { ...usual, symbol };
  const { askSpreadPer = usual.askSpreadPer, bidSpreadPer = usual.bidSpreadPer } = own;
  return { ...own, askSpreadPer, bidSpreadPer };
}

export function useSymbolSwapConfig({ base, quote }: Partial<PairName>): SwapSymbolConfig | undefined {
  const config = useSwapConfig();
  const { isV1 } = useAppEnvVersion();
  return config && base && quote ? symbolSwapConfig(config, { base, quote }, isV1) : undefined;
}

const USUAL_SPREAD = 0.005;

/** What the exchange keeps of an order, as a part of what is given. */
export const spreadOf = (config: SwapSymbolConfig | undefined, isBuy: boolean): number =>
  (isBuy ? config?.askSpreadPer : config?.bidSpreadPer) || USUAL_SPREAD;

export interface SwapRates {
  usual: number;
  /** Those of pairs that have their own, as people read them: "BTC/USDT". */
  others: { rate: number; symbols: readonly string[] }[];
}

/** What one-step orders cost, at most: buying and selling a coin can differ. */
export function swapRates(config: SwapConfigFile, isV1 = false): SwapRates {
  const rateOf = (of: SwapSymbolConfig) => Math.max(spreadOf(of, true), spreadOf(of, false));
  const usual = rateOf({ ...config, symbol: '' });
  const own = (isV1 ? config.abLimits : config.abLimitsV2) ?? [];
  const others = new Map<number, string[]>();
  for (const { symbol } of own) {
    const [base = '', quote = ''] = symbol.split('_');
    const rate = rateOf(symbolSwapConfig(config, { base, quote }, isV1));
    if (rate !== usual) others.set(rate, [...(others.get(rate) ?? []), `${base}/${quote}`]);
  }
  return { usual, others: [...others].map(([rate, symbols]) => ({ rate, symbols })) };
}

/** Nothing until the exchange has told: a price list holds no guesses. */
export function useSwapRates(): SwapRates | undefined {
  const { isV1 } = useAppEnvVersion();
  const config = useSwapConfig();
  return config && swapRates(config, isV1);
}
