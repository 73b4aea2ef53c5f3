/*
 * Draws the lowest and highest price and the number of prices as controlled fields. The typed
 * texts come in as range, while the units, the precision, the limit on the count and the profit
 * come from the parameters derived from them. An edit is reported as a change of one field, and
 * the parent is expected to work out new parameters and errors and pass them back.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { FieldErrors } from '@/lib/bot-trading/grid/createCheck';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';
import type { GridFields } from './useGridParams';

const styles = StyleSheet.create({
  fields: { gap: 18 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1, minWidth: 0 },
});

/**
 * Kept as text, so that an unfinished entry such as "0." isn't lost while the user types.
 */
export type RangeTexts = Pick<GridFields, 'bottom' | 'top' | 'count'>;

interface Props {
  /** The range as the user typed it. */
  range: RangeTexts;
  /** Parameters that follow from the range. */
  params: GridUserParams;
  errors: FieldErrors;
  onChange: (change: Partial<RangeTexts>) => void;
}

/** Fields for the prices between which a grid trades, and for the number of prices. */
export function GridBasicParamsComponent({ range, params, errors, onChange }: Props) {
  const $st = useStr();
  const { symbol, realMaxGrids } = params;
  // An empty description means there is no profit to show yet, and the count field then hints at
  // the largest allowed count.
  const profit = profitPerGridDesc(params.profitPerGrid);
  // A range error concerns both prices together, so both fields are marked wrong and the message
  // appears once beneath them.
  const priceField = (testID: string, name: 'bottom' | 'top', label: string) => (
    <TradeField
      testID={testID}
      style={styles.price}
      label={`${label} (${symbol.quote})`}
      value={range[name]}
      precision={symbol.precision}
      isWrong={!!errors.range}
      onTextChanged={(text) => onChange({ [name]: text })}
    />
  );
  // The profit hint counts the intervals between prices, not the prices: a count of 10 is
  // described as 9 grids.
  return (
    <View style={styles.fields}>
      <View>
        <View style={styles.range}>
          {priceField(gridIds.bottom, 'bottom', $st('grid_order_low'))}
          {priceField(gridIds.top, 'top', $st('grid_order_high'))}
        </View>
        <FieldNote error={errors.range} />
      </View>
      <TradeField
        testID={gridIds.count}
        label={$st('gird_row_count')}
        value={range.count}
        precision={0}
        error={errors.count}
        hint={
          profit
            ? $st('grid_form_profit', { profit, grids: Number(range.count) - 1 })
            : $st('grid_form_count_hint', { max: realMaxGrids })
        }
        onTextChanged={(count) => onChange({ count })}
      />
    </View>
  );
}
