import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { TradeField } from '@/ui/inputs/TradeField';
import { FormPage } from '@/ui/layout/FormPage';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { martingaleIds } from '../testIds';
import { ComparisonTable } from './ComparisonTable';
import { safetyOrderTable } from './safetyOrderTable';
import { ThumbTextSlider } from './ThumbTextSlider';

const styles = StyleSheet.create({ body: { gap: 20, paddingTop: 16 } });

/** How many buys may follow the first one of a round. */
export default function MartingaleSafetyOrderPicker() {
  const $st = useStr();
  const goBack = useGoBack();
  const params = useRouteParams<'MartingaleSafetyOrderPicker'>();
  const { safetyOrders = '', min = 1, max = 1, volumeScale = '', onSafetyOrdersChanged } = params;
  const [count, setCount] = useState(safetyOrders);
  const table = useMemo(() => safetyOrderTable(volumeScale, max), [volumeScale, max]);
  const current = table.find((row) => row.safetyOrders === count);
  const within = SafeDecimal.min(max, SafeDecimal.max(min, new SafeDecimal(count))).toNumber();
  const save = () => {
    // A press needn't take the focus from the field.
    onSafetyOrdersChanged?.(String(within));
    goBack();
  };
  return (
    <FormPage header={<NavigationHeader title={$st('martingale_safety_orders')} />} bodyStyle={styles.body}>
      <TradeField
        testID={martingaleIds.picked}
        label={`${$st('martingale_safety_orders')} (${min}-${max})`}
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
        onValueChange={([next = within]) => setCount(String(next))}
      />
      <View>
        <LeftRightTextRow leftText={$st('martingale_initial_buy')} rightText={current?.initialBuy ?? UNKNOWN_FIGURE} />
        <LeftRightTextRow
          leftText={$st('martingale_utilization_of_funds')}
          rightText={current ? $st(current.riskLevel) : UNKNOWN_FIGURE}
        />
      </View>
      <PButton type="primary" block testID={martingaleIds.save} text={$st('save_button')} onPress={save} />
      <ComparisonTable
        titles={[
          $st('martingale_safety_orders'),
          $st('martingale_initial_buy'),
          $st('martingale_utilization_of_funds'),
        ]}
        rows={table.map((row) => [row.safetyOrders, row.initialBuy, $st(row.riskLevel)])}
        current={count}
      />
    </FormPage>
  );
}
