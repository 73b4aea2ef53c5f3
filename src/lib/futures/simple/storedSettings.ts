import { useCallback, useEffect, useState } from 'react';
import { getLocalStorage } from '@/lib/common/localStorage';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { FuturesTradeStops } from '@/lib/trade/wireFuturesTrade';
import { maxLeverageOf, useLeverageConfig } from '../contract/leverageTables';

const KEYS = {
  leverage: 'SimpleFuturesLeverageKey',
  invest: 'SimpleFuturesInvestKey',
  stops: 'SimpleFuturesTPSLKey',
} as const;
const USUAL = '10';

/**
 * Setting that begins with the value stored last time, until the user chooses another. A stored text that can't be read
 * doesn't count.
 */
function useStored<T>(key: string, usual: T, read: (text: string) => T | undefined) {
  const [chosen, choose] = useState<T>();
  const [stored, hold] = useState<T>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is read once, when the form opens
  useEffect(() => {
    const reading = getLocalStorage()
      .get(key)
      .subscribe((text) => {
        if (text) hold(read(text));
      });
    return () => reading.unsubscribe();
  }, []);
  return [chosen === undefined ? (stored ?? usual) : chosen, choose] as const;
}

const readNumber = (text: string): number | undefined => (Number(text) > 0 ? Number(text) : undefined);
const readText = (text: string): string => text;
function readStops(text: string): FuturesTradeStops | undefined {
  try {
    const stops = JSON.parse(text);
    return typeof stops?.data === 'object' && stops.data ? stops : undefined;
  } catch {
    return undefined;
  }
}

/**
 * The leverage of last time, as far as the contract offers it; 10 at most until the contract's highest leverage is
 * known.
 */
export function useSimpleLeverage({ symbol }: SymbolRecord) {
  const [wanted, choose] = useStored(KEYS.leverage, Number(USUAL), readNumber);
  const { data: table } = useLeverageConfig(symbol);
  const maxLeverage = maxLeverageOf(table);
  const leverage = Math.min(wanted, maxLeverage ?? Number(USUAL));
  /** True where the leverage is lower than the user's choice, so that the form can explain that. */
  const isLowered = maxLeverage !== undefined && wanted > maxLeverage;
  return { leverage, isLowered, choose };
}

export const useSimpleInvest = () => useStored(KEYS.invest, USUAL, readText);

export function useSimpleStops() {
  const [stops, choose] = useStored<FuturesTradeStops | null>(KEYS.stops, null, readStops);
  return [stops ?? undefined, useCallback((next?: FuturesTradeStops) => choose(next ?? null), [choose])] as const;
}

/** Stores the settings of a form. To be called once an order was opened with them. */
export function storeSimpleSettings(settings: {
  leverage: number;
  invest: string;
  tpslParams?: FuturesTradeStops;
}): void {
  const { set } = getLocalStorage();
  set(KEYS.leverage, String(settings.leverage));
  set(KEYS.invest, settings.invest);
  set(KEYS.stops, settings.tpslParams ? JSON.stringify(settings.tpslParams) : '');
}
