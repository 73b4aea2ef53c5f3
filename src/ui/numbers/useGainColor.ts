import { useTheme } from '@/core/theme/useTheme';

/** The colour of a gain or loss by its text, whose sign it follows: what reads as nothing, or "--", has none. */
export function useGainColor(): (text: string) => string {
  const { increase, decrease, accentSub } = useTheme();
  return (text) => {
    if (text.startsWith('+')) return increase;
    return /^-[^-]/.test(text) ? decrease : accentSub;
  };
}
