import { StyleSheet } from 'react-native';
import { TradeField } from '@/ui/inputs/TradeField';
import { conditionalIds } from '../testIds';

// Three tags leave the field's name little room on the smallest phones.
const styles = StyleSheet.create({ tag: { paddingHorizontal: 7 } });

interface Props {
  title: string;
  value: string;
  /** Suggested values in percent, one tag each. */
  usual: readonly string[];
  error?: string;
  hint?: string;
  /** Decimals of the percentage. */
  precision?: number;
  onChange: (percent: string) => void;
}

/** Field for how far the price has to turn, in percent. */
export const TrailingField = ({ title, value, usual, precision = 1, onChange, ...notes }: Props) => (
  <TradeField
    {...notes}
    testID={conditionalIds.field('trailing')}
    label={`${title} (%)`}
    value={value}
    precision={precision}
    tag={usual.map((percent) => `${percent}%`)}
    tagWrapStyle={styles.tag}
    onSelectTagIndex={(index) => onChange(usual[index] ?? '')}
    onTextChanged={onChange}
  />
);
