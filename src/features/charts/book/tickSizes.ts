import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

const perpetual = (...coins: string[]) => coins.flatMap((coin) => [`${coin}/USDT`, `${coin}.PERP/USDT`]);

/**
 * Pairs with such high prices that their book can also be read in steps of hundreds. `TENS` has those with steps of
 * tens.
 */
const HUNDREDS: ReadonlySet<string> = new Set([
  ...perpetual('BTC', 'ETH', 'YFI', 'MKR'),
  ...['BTC/USDC', 'BTC.PERP/VUJZYX', 'ETH/USDC', 'ETH.PERP/VUJZYX', 'PAXG/USDT'],
]);
const TENS: ReadonlySet<string> = new Set([
  ...HUNDREDS,
  ...perpetual('BNB', 'BCH', 'XMR', 'SOL'),
  ...['GNO/USDT', 'QNT/USDT'],
]);

/** Tick size with so many decimals: 3 gives "0.001". */
export const precisionToTickSize = (decimals: number | undefined): string =>
  decimals ? `0.${'1'.padStart(decimals, '0')}` : '1';

/** Decimals of a tick size: "0.01" gives 2, "10" gives 0. */
export const decimalsOf = (tickSize: string): number => tickSize.split('.')[1]?.length ?? 0;

/** Tick sizes in which a pair's prices can be read, the finest first. */
export function supportedTickSizes({ symbol, precision }: Pick<SymbolRecord, 'symbol' | 'precision'>): string[] {
  if (!precision) return ['1'];
  const sizes = Array.from({ length: precision + 1 }, (_, index) => precisionToTickSize(precision - index));
  if (TENS.has(symbol)) sizes.push('10');
  if (HUNDREDS.has(symbol)) sizes.push('100');
  return sizes;
}
