/*
 * Lays out the form for a bot whose orders share one step rule and hands its values to the create
 * action. The component keeps no field values: `fields` comes from the parent and is combined with
 * the symbol into `params`, from which the error texts, the create action and the child fields
 * draw. An edit goes up through `onChange` as a partial change and comes back as new `fields`, so
 * the params and errors are worked out afresh on the next render.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { type BotCreateFormProps, SettingJumpItem } from '@/features/bots';
import { getMaxSafetyOrdersByVolumeScale } from '@/lib/bot-trading/martingale/limits';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { martingaleIds } from '../testIds';
import { Advanced, CreateFoot, Investment } from './FormFoot';
import { fieldErrors } from './fieldErrors';
import { type EvenFields, MartingaleDefaultVolumeScale } from './fields';
import { PriceStepField } from './PriceStepField';
import { ProfitFields } from './ProfitFields';
import { useCreateMartingale } from './useCreateMartingale';
import { useMartingaleParams } from './useMartingaleParams';

const styles = StyleSheet.create({ form: { gap: 18 } });

/**
 * The parent owns the values. `onChange` gets just the keys that were edited, so whoever passes it
 * has to merge them into the rest.
 */
interface Props extends BotCreateFormProps {
  fields: EvenFields;
  onChange: (change: Partial<EvenFields>) => void;
}

/** Form for a martingale with settings by hand, whose orders all follow one rule. */
export function MartingaleManualTrading({ fields, onChange, ...host }: Props) {
  const $st = useStr();
  const params = useMartingaleParams(fields, host.symbol);
  const errors = fieldErrors(params, $st);
  const { create, isBusy } = useCreateMartingale(host, params);
  // The fallbacks apply to fields that are undefined. An empty string is not replaced.
  const { safetyOrders = '', volume_scale: volumeScale = MartingaleDefaultVolumeScale } = fields;
  // The bounds for the number of safety orders depend on the volume scale, so they are worked out
  // again on each render and given to the picker below.
  const { minSafetyOrder: min, maxSafeOrder: max } = getMaxSafetyOrdersByVolumeScale(volumeScale);
  return (
    <View style={styles.form}>
      <PriceStepField params={params} fields={fields} errors={errors} onChange={onChange} />
      <ProfitFields params={params} errors={errors} onChange={onChange} />
      <View>
        <SettingJumpItem
          testID={martingaleIds.jump('volumeScale')}
          icon="steps"
          title={$st('martingale_order_volume_scale')}
          tip={$st('martingale_volume_scale_alert_tip')}
          value={$st('martingale_times', { scale: volumeScale })}
          onPress={() =>
            navigate('VolumeScalePicker', {
              volumeScale,
              // Fields hold figures as text, hence the conversion. The number of safety orders
              // isn't adapted to the new scale here, so one chosen under the old bounds stays
              // until it is picked again.
              onVolumeScaleChanged: (scale) => onChange({ volume_scale: String(scale) }),
            })
          }
        />
        <SettingJumpItem
          testID={martingaleIds.jump('safetyOrders')}
          icon="layers"
          title={$st('martingale_safety_orders')}
          tip={$st('martingale_safety_orders_alert_tip')}
          value={safetyOrders}
          onPress={() =>
            navigate('MartingaleSafetyOrderPicker', {
              safetyOrders,
              min,
              max,
              volumeScale,
              onSafetyOrdersChanged: (count) => onChange({ safetyOrders: count }),
            })
          }
        />
        <FieldNote error={errors.safetyOrders} />
      </View>
      <Investment params={params} amount={fields.amount} error={errors.invest} onChange={onChange} />
      <Advanced params={params} onChange={onChange} />
      <CreateFoot params={params} isBusy={isBusy} onCreate={create} />
    </View>
  );
}
