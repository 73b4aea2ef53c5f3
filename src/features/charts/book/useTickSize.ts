import { useEffect, useMemo, useState } from 'react';
import { map, of, switchMap } from 'rxjs';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { isRecord } from '@/lib/common/isRecord';
import type { Reader } from '@/lib/common/readers';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { decimalsOf, precisionToTickSize, supportedTickSizes } from './tickSizes';

export interface TickSizeInfo {
  /** Step between two prices of the book: "0.01", "1" or "10". */
  tickSize: string;
  setTickerSize: (tickSize: string) => void;
  supportedTickSizes: readonly string[];
  /** Decimals of the tick size. */
  precision: number;
}

type Table = Record<string, unknown>;

/** Tick sizes for users who haven't chosen one yet. */
const FIRST_SIZES: Table = { 'BTC.PERP/USDT': '1', 'ETH.PERP/USDT': '0.1', 'ETH.PERP/BTC': '0.0001' };

const readTable: Reader<Table> = (value) => (isRecord(value) ? value : undefined);
const storedTable = () => LocalStorageManager.getObject<Table>(LocalStorageKey.TICK_SIZE_CONFIG, {}, readTable);
const isTickSize = (value: unknown): value is string => typeof value === 'string' && /^(0\.0*1|10{0,2})$/.test(value);

function store(symbol: string, tickSize: string): void {
  storedTable().subscribe((table) => {
    void LocalStorageManager.setObject(LocalStorageKey.TICK_SIZE_CONFIG, { ...table, [symbol]: tickSize });
  });
}

const olderKey = (symbol: string) =>
  `${LocalStorageKey.FUTURES_SYMBOL_ORDER_BOOK_PRECISION}_${symbol}${symbol === 'ETH.PERP/BTC' ? 'v1' : ''}`;

/** The tick size that the user has chosen for a pair. Older versions of the app stored each under its own key. */
const storedTickSize = (symbol: string) =>
  storedTable().pipe(
    switchMap((table) => {
      const known = table[symbol];
      if (isTickSize(known)) return of(known);
      return LocalStorageManager.getItem(olderKey(symbol)).pipe(
        map((decimals) => {
          if (!decimals || !/^\d$/.test(decimals)) return undefined;
          const tickSize = precisionToTickSize(Number(decimals));
          store(symbol, tickSize);
          return tickSize;
        }),
      );
    }),
  );

/**
 * Tick size in which the user reads a pair's order book. Until the user's choice is read from storage, it is the pair's
 * usual one.
 */
export function useTickSize(symbol: SymbolRecord): TickSizeInfo {
  const { symbol: name, precision } = symbol;
  const isFocused = usePageFocused();
  const supported = useMemo(() => supportedTickSizes({ symbol: name, precision }), [name, precision]);
  const [chosen, choose] = useState<{ of: string; tickSize: string }>();
  useEffect(() => {
    if (!isFocused) return;
    const reading = storedTickSize(name).subscribe((tickSize) => tickSize && choose({ of: name, tickSize }));
    return () => reading.unsubscribe();
  }, [name, isFocused]);
  const first = FIRST_SIZES[name];
  const tickSize = chosen?.of === name ? chosen.tickSize : isTickSize(first) ? first : (supported[0] ?? '1');
  return useMemo(
    () => ({
      tickSize,
      setTickerSize: (next) => {
        choose({ of: name, tickSize: next });
        store(name, next);
      },
      supportedTickSizes: supported,
      precision: decimalsOf(tickSize),
    }),
    [name, supported, tickSize],
  );
}
