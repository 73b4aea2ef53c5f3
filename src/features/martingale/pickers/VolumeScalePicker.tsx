import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { getMaxSafetyOrdersByVolumeScale, getVolumeScaleConfig } from '@/lib/bot-trading/martingale/limits';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { TradeField } from '@/ui/inputs/TradeField';
import { FormPage } from '@/ui/layout/FormPage';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { martingaleIds } from '../testIds';
import { ComparisonTable } from './ComparisonTable';
import { ThumbTextSlider } from './ThumbTextSlider';

const styles = StyleSheet.create({ body: { gap: 20, paddingTop: 16 } });

const LEAST = 1;
const MOST = 2;
/** Written as the form has it: one decimal. */
const written = (scale: number): string => new SafeDecimal(scale).toDP(1).toString();

/** How many times each safety order is as large as the one before. */
export default function VolumeScalePicker() {
  const $st = useStr();
  const goBack = useGoBack();
  const { volumeScale, onVolumeScaleChanged } = useRouteParams<'VolumeScalePicker'>();
  const [scale, setScale] = useState(Number(volumeScale) || LEAST);
  const type = (text: string) => {
    const typed = new SafeDecimal(text);
    if (typed.isZero()) return;
    setScale(SafeDecimal.min(MOST, SafeDecimal.max(LEAST, typed)).toNumber());
  };
  const save = () => {
    onVolumeScaleChanged?.(scale);
    goBack();
  };
  return (
    <FormPage header={<NavigationHeader title={$st('martingale_order_volume_scale')} />} bodyStyle={styles.body}>
      <TradeField
        testID={martingaleIds.picked}
        label={$st('martingale_volume_scale_input_label', { min: '1.0', max: '2.0' })}
        value={written(scale)}
        precision={1}
        onTextChanged={type}
      />
      <ThumbTextSlider
        value={scale}
        minimumValue={LEAST}
        maximumValue={MOST}
        step={0.1}
        thumbText={written(scale)}
        onValueChange={([next = scale]) => setScale(Number(written(next)))}
      />
      <View>
        <LeftRightTextRow
          leftText={$st('martingale_volume_scale_pick_safety_orders')}
          rightText={String(getMaxSafetyOrdersByVolumeScale(scale).maxSafeOrder)}
        />
      </View>
      <PButton type="primary" block testID={martingaleIds.save} text={$st('save_button')} onPress={save} />
      <ComparisonTable
        titles={[$st('martingale_order_volume_scale'), $st('martingale_volume_scale_pick_safety_orders')]}
        rows={getVolumeScaleConfig().map((row) => [String(row.volumeScale), String(row.maxSafeOrder)])}
        current={written(scale)}
      />
    </FormPage>
  );
}
