import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { HIDDEN_AMOUNT } from '../text/hiddenAmount';
import { Text } from '../text/Text';

const styles = StyleSheet.create({
  row: { minHeight: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  fact: { fontSize: 11, lineHeight: 16 },
});

interface Fact {
  label: string;
  value: string;
  /** Whether the value is hidden together with the page's other amounts. */
  isAmount?: boolean;
}

const factText = ({ label, value, isAmount }: Fact, hidesAmounts: boolean): string =>
  `${label}: ${isAmount && hidesAmounts ? HIDDEN_AMOUNT : value}`;

/** Text that screen readers say for a point of the chart. */
export const factsText = (facts: readonly Fact[], hidesAmounts = false): string =>
  facts.map((fact) => factText(fact, hidesAmounts)).join(', ');

interface Props {
  /** Facts about the marked point. Without any, the line stays empty but keeps its height. */
  facts?: readonly Fact[];
  color?: string;
  hidesAmounts?: boolean;
  /** Called at a tap on the line. Usually it removes the mark. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Line of text under a `LineChart` with facts about the marked point. */
export function ChartMarker({ facts = [], color, hidesAmounts = false, onPress, style }: Props) {
  const texts = facts.map((fact) => (
    <Text key={fact.label} style={[styles.fact, color !== undefined && { color }]}>
      {factText(fact, hidesAmounts)}
    </Text>
  ));
  if (!onPress || facts.length === 0) return <View style={[styles.row, style]}>{texts}</View>;
  return (
    <TouchableOpacity hitSlop={10} style={[styles.row, style]} onPress={onPress}>
      {texts}
    </TouchableOpacity>
  );
}
