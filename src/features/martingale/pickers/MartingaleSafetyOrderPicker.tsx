/*
 * Lets the user pick a count by typing or with a slider, and shows what follows from it. The text
 * in count is the single source: the slider, the facts and the marked table row derive from it at
 * each drawing. The field may hold a number outside the limits for a while, but the slider and the
 * save use the one brought within them.
 */
import { useMemo, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { fromTo } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TradeField } from '@/ui/inputs/TradeField';
import { martingaleIds } from '../testIds';
import { ComparisonTable } from './ComparisonTable';
import { PickerPage } from './PickerPage';
import { safetyOrderTable } from './safetyOrderTable';
import { ThumbTextSlider } from './ThumbTextSlider';

/** Sets how many buys may follow the first one of a round. */
export default function MartingaleSafetyOrderPicker() {
  const $st = useStr();
  const params = useRouteParams<'MartingaleSafetyOrderPicker'>();
  const { safetyOrders = '', min = 1, max = 1, volumeScale = '', onSafetyOrdersChanged } = params;
  const [count, setCount] = useState(safetyOrders);
  // Depends on the volume scale and the upper limit, not on the count, so typing doesn't build it
  // again.
  const table = useMemo(() => safetyOrderTable(volumeScale, max), [volumeScale, max]);
  // Looked up by the exact text. A count without a row leaves both facts as unknown figures.
  const current = table.find((row) => row.safetyOrders === count);
  // With limits 1 and 10, a typed 25 becomes 10 and a typed 0 becomes 1. The field keeps the typed
  // text until it loses the focus.
  const within = SafeDecimal.min(max, SafeDecimal.max(min, new SafeDecimal(count))).toNumber();
  const [orders, firstBuy, funds] = [
    $st('martingale_safety_orders'),
    $st('martingale_initial_buy'),
    $st('martingale_utilization_of_funds'),
  ];
  return (
    <PickerPage
      title={orders}
      facts={[
        { title: firstBuy, value: current?.initialBuy ?? UNKNOWN_FIGURE },
        { title: funds, value: current ? $st(current.riskLevel) : UNKNOWN_FIGURE },
      ]}
      onSave={() => {
        // Hands back a number within the limits. The typed one may still be outside: a press doesn't always take the
        // focus from the field.
        onSafetyOrdersChanged?.(String(within));
        // The page can close in any case, because the number handed back was brought within the
        // limits.
        return true;
      }}
      comparison={
        <ComparisonTable
          titles={[orders, firstBuy, funds]}
          rows={table.map((row) => [row.safetyOrders, row.initialBuy, $st(row.riskLevel)])}
          current={count}
        />
      }
    >
      <TradeField
        testID={martingaleIds.picked}
        label={`${orders} (${fromTo(min, max)})`}
        value={count}
        precision={0}
        textInputProps={{ maxLength: 3 }}
        onBlur={() => setCount(String(within))}
        onTextChanged={setCount}
      />
      <ThumbTextSlider
        value={within}
        minimumValue={min}
        maximumValue={max}
        step={1}
        thumbText={String(within)}
        onValueChange={([next = within]) => setCount(String(Math.round(next)))}
      />
    </PickerPage>
  );
}
