import { useStr } from '@/core/i18n/useTranslators';
import { typedConditionText } from '@/features/bots';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isSet } from '@/lib/bot-trading/isSet';
import { priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Notes } from '@/ui/text/Notes';

/** What the grid will do, in words; nothing until its range is known. */
export function GridPreview({ params }: { params: GridUserParams }) {
  const $st = useStr();
  const { symbol, trend, top, bottom, currentPrice, triggerPrice, profitPerGrid } = params;
  const isRange = isSet(bottom) && isSet(top) && new SafeDecimal(top).gt(bottom);
  if (!isRange) return null;
  const { baseDisplay: base, quote } = symbol;
  const profit = profitPerGrid?.every((each) => each.gt(0)) ? profitPerGridDesc(profitPerGrid) : '';
  const isWaiting = isSet(triggerPrice);
  const waitsFor = typedConditionText(params, $st);
  const isOutside =
    !isWaiting &&
    isSet(currentPrice) &&
    (new SafeDecimal(currentPrice).gt(top) || new SafeDecimal(currentPrice).lt(bottom));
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
        isOutside && $st('grid_preview_outside'),
      ]}
    />
  );
}
