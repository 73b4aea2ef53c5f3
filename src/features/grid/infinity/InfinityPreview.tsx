import { useStr } from '@/core/i18n/useTranslators';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Notes } from '@/ui/text/Notes';

/** What the grid will do, in words; nothing until it is known. */
export function InfinityPreview({ params }: { params: InfinityUserParams }) {
  const $st = useStr();
  const { symbol, low, rate } = params;
  if (!isNumber(low) || !isNumber(rate)) return null;
  const profit = NumberCommonUtils.toPercent(SafeDecimal.mul(rate, 100), false);
  const { baseDisplay: base, quote } = symbol;
  return (
    <Notes
      lines={[
        $st('grid_infinity_preview_trades', { base, profit }),
        $st('grid_infinity_preview_bottom', { bottom: NumberUtils.numberWithCommas(low), quote }),
      ]}
    />
  );
}
