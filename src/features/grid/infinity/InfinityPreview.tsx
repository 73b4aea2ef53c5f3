/*
 * Renders two translated notes from the settings of an infinity form, one about the profit of its
 * trades and one about its bottom price. It renders nothing while either setting is missing.
 */
import { useStr } from '@/core/i18n/useTranslators';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { isSet } from '@/lib/bot-trading/isSet';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Notes } from '@/ui/text/Notes';

/** Tells in words what the grid will do; nothing until its settings are known. */
export function InfinityPreview({ params }: { params: InfinityUserParams }) {
  const $st = useStr();
  const { symbol, low, rate } = params;
  if (!isSet(low) || !isSet(rate)) return null;
  // The rate is a fraction, while the text shows a percentage: 0.01 becomes 1.
  const profit = percentText(SafeDecimal.mul(rate, 100));
  const { baseDisplay: base, quote } = symbol;
  return (
    <Notes
      lines={[
        $st('grid_infinity_preview_trades', { base, profit }),
        $st('grid_infinity_preview_bottom', { bottom: priceText(low, { exact: true }), quote }),
      ]}
    />
  );
}
