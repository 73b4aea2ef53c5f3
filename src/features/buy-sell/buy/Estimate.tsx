/*
 * Draws a list of money facts as rows with the title on the left and the value on the right, in
 * the order in which they are given.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { buyIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rows: { paddingHorizontal: 4, paddingVertical: 4 },
    row: { marginTop: 0, paddingVertical: 5 },
    label: { color: theme.accentSub },
  });

/** Rows that tell what a purchase brings and costs. */
export function Estimate({ data }: { data: readonly MoneyFact[] }) {
  // The name of a fact is both its React key and the source of its test id, so no two facts in one
  // list may share a name.
  const styles = useStyle(createStyles);
  return (
    <View style={styles.rows}>
      {data.map(({ name, title, value }) => (
        <View key={name} testID={buyIds.figure(name)}>
          <LeftRightTextRow leftText={title} rightText={value} leftTextStyle={styles.label} style={styles.row} />
        </View>
      ))}
    </View>
  );
}
