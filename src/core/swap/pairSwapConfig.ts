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
/** The part of a pair's orders that the exchange keeps, and how much can be converted at once. */
export type SwapSymbolConfig = ReadBy<typeof readSymbolConfig>;

const readFile = recordOf({ ...common, abLimits: listOf(readSymbolConfig), abLimitsV2: listOf(readSymbolConfig) });
export type SwapConfigFile = ReadBy<typeof readFile>;

/** The configuration file, loaded once in a run of the app, and again only after a failure. */
const file = defer(() => getCDN(getHostConfig().configHost + SWAP_CONFIG_PATH)).pipe(
  map(expecting(readFile)),
  share({ connector: () => new ReplaySubject(1), resetOnComplete: false, resetOnRefCountZero: false }),
);
const known = file.pipe(catchError(() => EMPTY));

export const useSwapConfig = (): SwapConfigFile | undefined => useLatest(known, 'swap configuration');

/**
 * Configuration of a pair. If the pair has an entry of its own, only missing spreads come from the general part of the
 * file.
 */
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

/** The part of the amount that the exchange keeps, such as 0.005. */
export const spreadOf = (config: SwapSymbolConfig | undefined, isBuy: boolean): number =>
  (isBuy ? config?.askSpreadPer : config?.bidSpreadPer) || USUAL_SPREAD;

export interface SwapRates {
  usual: number;
  /** Rates of the pairs that have their own. The pairs' names are written as users read them: "BTC/USDT". */
  others: { rate: number; symbols: readonly string[] }[];
}

/** The highest rates that converting coins can cost: those for buying and selling a coin can differ. */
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

/** Rates for a price list; nothing until the exchange has sent them, since a price list must not guess. */
export function useSwapRates(): SwapRates | undefined {
  const { isV1 } = useAppEnvVersion();
  const config = useSwapConfig();
  return config && swapRates(config, isV1);
}
