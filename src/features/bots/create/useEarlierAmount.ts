import { useEffect, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

interface Bounds {
  /** Empty while it isn't known. */
  least: string;
  available: string;
  /** Decimals of the amount. */
  places: number;
}

/**
 * What a new bot can begin with of the money that an earlier one had: that may have come back as other coins. It stays as it
 * was where there isn't enough for any bot. What a bot needs may have grown, too: the form says so, and people decide.
 */
export function startableAmount(earlier: string, { least, available, places }: Bounds): string {
  const most = new SafeDecimal(available).toDP(places, SafeDecimal.ROUND_DOWN);
  return most.lt(least) ? earlier : SafeDecimal.min(most, earlier).toString();
}

/**
 * For forms that a moved bot fills in: fits its amount to what there is now, unless the user was quicker. Whoever sets up
 * one bot after another can be here before the money of the last one has left the balance: then it is fitted again.
 * Answers what to say where the balance is lower than what the earlier bot had.
 */
export function useEarlierAmount(
  { earlier, text }: AmountInput,
  bounds: Bounds,
  quote: string,
  onChange: (amount: AmountInput) => void,
): string | undefined {
  const $st = useStr();
  const [missing, setMissing] = useState<string>();
  const [fitted, setFitted] = useState<{ before: string; text: string }>();
  const isKnown = bounds.least !== '' && bounds.available !== '';
  useEffect(() => {
    const before = earlier ? text : text === fitted?.text ? fitted.before : undefined;
    if (before === undefined || !isKnown) return;
    const isTooMuch = new SafeDecimal(text).gt(bounds.available);
    if (isTooMuch) setMissing(before);
    const fitting = startableAmount(before, bounds);
    if (!earlier && (!isTooMuch || fitting === text)) return;
    setFitted({ before, text: fitting });
    onChange({ moved: 'text', text: fitting, slider: 0 });
  });
  return missing && $st('earlier_bot_had_more', { amount: amountText(missing, quote), coin: quote });
}
