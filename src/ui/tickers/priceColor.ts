import type { Theme } from '@/core/theme/createThemeData';

/**
 * Colour of a rising or falling price. A price without a change, or with an unknown one, has the colour of plain text.
 */
export function priceColor(
  ticker: { changePercent?: number } | undefined,
  { increase, decrease, accent }: Pick<Theme, 'increase' | 'decrease' | 'accent'>,
): string {
  if (!ticker?.changePercent) return accent;
  return ticker.changePercent > 0 ? increase : decrease;
}
