import { useTheme } from '@/core/theme/useTheme';
import { type GainTone, gainTone } from '@/lib/common/figures';

export function useToneColor(): (tone: GainTone) => string {
  const { increase, decrease, accentSub } = useTheme();
  return (tone) => ({ gain: increase, loss: decrease, none: accentSub })[tone];
}

/** Colour of a gain or loss, by its text. A text that reads as 0 or "--" is grey. */
export function useGainColor(): (text: string) => string {
  const colorOf = useToneColor();
  return (text) => colorOf(gainTone(text));
}
