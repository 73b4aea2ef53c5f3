import type { Theme } from '@/core/theme/createThemeData';

/** Rising and falling prices; those that don't move, or whose change isn't known, stand in the colour of plain text. */
export function priceColor(
  ticker: { changePercent?: number } | undefined,
  { increase, decrease, accent }: Pick<Theme, 'increase' | 'decrease' | 'accent'>,
): string {
  if (!ticker?.changePercent) return accent;
  return ticker.changePercent > 0 ? increase : decrease;
}
