import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { getMaxSafetyOrdersByVolumeScale, getVolumeScaleConfig } from '@/lib/bot-trading/martingale/limits';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TradeField } from '@/ui/inputs/TradeField';
import { martingaleIds } from '../testIds';
import { ComparisonTable } from './ComparisonTable';
import { PickerPage } from './PickerPage';
import { ThumbTextSlider } from './ThumbTextSlider';

const LEAST = 1;
const MOST = 2;
/** The scale as the form writes it, with up to one decimal. */
const written = (scale: number): string => new SafeDecimal(scale).toDP(1).toString();

/** Sets how many times each safety order is as large as the one before. */
export default function VolumeScalePicker() {
  const $st = useStr();
  const { volumeScale, onVolumeScaleChanged } = useRouteParams<'VolumeScalePicker'>();
  const [scale, setScale] = useState(Number(volumeScale) || LEAST);
  // The field keeps its text until it is left: on the way to "1.2" it may be empty. A scale that is too large gives way
  // to the largest at once, as in every field with a limit.
  const [typed, setTyped] = useState<string>();
  const type = (text: string) => {
    const number = new SafeDecimal(text);
    setTyped(number.gt(MOST) ? undefined : text);
    if (number.isZero()) return;
    setScale(SafeDecimal.min(MOST, SafeDecimal.max(LEAST, number)).toNumber());
  };
  const most = $st('martingale_volume_scale_pick_safety_orders');
  return (
    <PickerPage
      title={$st('martingale_order_volume_scale')}
      facts={[{ title: most, value: String(getMaxSafetyOrdersByVolumeScale(scale).maxSafeOrder) }]}
      onSave={() => {
        onVolumeScaleChanged?.(scale);
        return true;
      }}
      comparison={
        <ComparisonTable
          titles={[$st('martingale_order_volume_scale'), most]}
          rows={getVolumeScaleConfig().map((row) => [String(row.volumeScale), String(row.maxSafeOrder)])}
          current={written(scale)}
        />
      }
    >
      <TradeField
        testID={martingaleIds.picked}
        label={$st('martingale_volume_scale_input_label', { min: '1.0', max: '2.0' })}
        value={typed ?? written(scale)}
        precision={1}
        onBlur={() => setTyped(undefined)}
        onTextChanged={type}
      />
      <ThumbTextSlider
        value={scale}
        minimumValue={LEAST}
        maximumValue={MOST}
        step={0.1}
        thumbText={written(scale)}
        onValueChange={([next = scale]) => {
          setTyped(undefined);
          setScale(Number(written(next)));
        }}
      />
    </PickerPage>
  );
}
