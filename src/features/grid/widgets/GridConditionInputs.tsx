/*
 * Renders the fields for trigger, stop loss and take profit from one table of rows. The parent
 * owns the texts, and each edit goes back to it through the setter of that row.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';

const styles = StyleSheet.create({ fields: { gap: 16 } });

interface Props {
  symbol: Pick<SymbolRecord, 'precision'>;
  conditional: string;
  setConditional: (text: string) => void;
  stopLoss: string;
  setStopLoss: (text: string) => void;
  takeProfit: string;
  setTakeProfit: (text: string) => void;
}

/** Fields for the prices at which a grid starts and ends, unchecked and without explanations. */
export function GridConditionInputs({ symbol: { precision }, ...props }: Props) {
  const $st = useStr();
  // Each row lists its values in the order in which the map below unpacks them. `as const` makes
  // the rows tuples, so text and setter keep their own types. The test id is also the React key
  // and must differ between rows.
  const fields = [
    [gridIds.trigger, $st('trade_conditional'), props.conditional, props.setConditional],
    [gridIds.stopLoss, $st('trade_stop_loss'), props.stopLoss, props.setStopLoss],
    [gridIds.takeProfit, $st('trade_take_profit'), props.takeProfit, props.setTakeProfit],
  ] as const;
  return (
    <View style={styles.fields}>
      {fields.map(([testID, label, value, onTextChanged]) => (
        <TradeField key={testID} {...{ testID, label, value, precision, onTextChanged }} />
      ))}
    </View>
  );
}
