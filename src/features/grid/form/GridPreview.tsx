/*
 * Puts the form's parameters into a few sentences about the coming grid. Everything waits for a
 * usable range; after that the sentence about the trades is shown in each case, while the start
 * condition and the profit join it only where there is something to tell.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { typedConditionText } from '@/features/bots';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isSet } from '@/lib/bot-trading/isSet';
import { priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Notes } from '@/ui/text/Notes';
import { outsideText } from '../outsideText';

/** Tells in words what the grid will do; nothing until its range is known. */
export function GridPreview({ params }: { params: GridUserParams }) {
  const $st = useStr();
  const { symbol, trend, top, bottom, profitPerGrid } = params;
  // The ends must differ: with both at 100, nothing is shown. The `isSet` checks stand first, so
  // that no decimal is made from a missing end.
  const isRange = isSet(bottom) && isSet(top) && new SafeDecimal(top).gt(bottom);
  if (!isRange) return null;
  const { baseDisplay: base, quote } = symbol;
  // A single level without a gain drops the profit line: 0.4 and -0.1 give an empty text.
  const profit = profitPerGrid?.every((each) => each.gt(0)) ? profitPerGridDesc(profitPerGrid) : '';
  const waitsFor = typedConditionText(params, $st);
  return (
    <Notes
      lines={[
        waitsFor && `${waitsFor}.`,
        $st(trend === 'short' ? 'grid_preview_reverse_trades' : 'grid_preview_trades', {
          base,
          quote,
          bottom: priceText(bottom, { exact: true }),
          top: priceText(top, { exact: true }),
        }),
        profit && $st('grid_preview_profit', { profit }),
        outsideText(params, $st),
      ]}
    />
  );
}
