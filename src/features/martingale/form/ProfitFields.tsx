/*
 * Asks for the take-profit percentage and, for a tracking bot, for the trailing percentage that
 * goes with it. The values are read from `params` and not from a separate `fields` prop, while
 * edits go to the parent as partial changes. The errors are worked out outside, so this component
 * only places them under the right field.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { MartingaleMinTakeProfitRate, TakeProfitTrailingPercentageMin } from '@/lib/bot-trading/martingale/limits';
import { isTracking, type MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { martingaleIds } from '../testIds';
import type { FieldErrors } from './fieldErrors';
import { PercentField } from './PercentField';
import type { CommonFields } from './useMartingaleParams';

const styles = StyleSheet.create({ fields: { gap: 18 } });

/**
 * `onChange` is typed with the common fields, since nothing here touches the step between orders.
 */
interface Props {
  params: MartingaleUserParams;
  errors: FieldErrors;
  onChange: (change: Partial<CommonFields>) => void;
}

/** Fields for the profit at which a round is sold. */
export function ProfitFields({ params, errors, onChange }: Props) {
  // The hints name the same minimums as the error texts, because both use the constants from the
  // limits module.
  const $st = useStr();
  return (
    <View style={styles.fields}>
      <PercentField
        testID={martingaleIds.field('takeProfit')}
        label={$st('martingale_take_profit_ratio')}
        value={params.takeProfitRatio}
        error={errors.takeProfit}
        hint={$st('martingale_least', { min: MartingaleMinTakeProfitRate })}
        onTextChanged={(takeProfitRatio) => onChange({ takeProfitRatio })}
      />
      {isTracking(params) && (
        <PercentField
          testID={martingaleIds.field('profitTrailing')}
          label={$st('martingale_take_profit_trailing_percentage')}
          value={params.take_profit_trailing_percentage}
          error={errors.profitTrailing}
          hint={$st('martingale_profit_trailing_range', { min: TakeProfitTrailingPercentageMin })}
          onTextChanged={(text) => onChange({ take_profit_trailing_percentage: text })}
        />
      )}
    </View>
  );
}
