/*
 * Shows the current number of decimals as a small button that opens a menu with the other choices.
 * It keeps no choice itself: a pick goes to `onPrecisionChanged`, and the button changes once the
 * caller passes the new `decimals` back.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { DropDownView } from '@/ui/popovers/DropDownView';
import { Text } from '@/ui/text/Text';
import { chartIds } from '../testIds';

const styles = StyleSheet.create({
  anchor: {
    minWidth: 30,
    height: 22,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { fontSize: 12 },
  menu: { minWidth: 80 },
});

interface Props {
  symbol: SymbolRecord;
  /** Decimals to which the prices of the book's levels are rounded. */
  decimals: number;
  onPrecisionChanged: (decimals: number) => void;
}

/** Menu that joins levels of an order book: the fewer decimals, the more levels share a line. */
export function OrderBookPrecisionSelector({ symbol, decimals, onPrecisionChanged }: Props) {
  const theme = useTheme();
  const $st = useStr();
  return (
    <DropDownView
      testID={chartIds.precision}
      accessibilityLabel={$st('order_book_precision')}
      contentStyle={styles.menu}
      dropDownItems={Array.from({ length: (symbol.precision ?? 4) + 1 }, (_, count) => ({
        title: String(count),
        // The index is the number of decimals, and the extra item makes room for 0: a precision of
        // 2 gives 0, 1 and 2. Without a precision the menu ends at 4, the same fallback as in
        // `useBookDecimals`, so the initial value is on it.
        onPress: () => onPrecisionChanged(count),
      }))}
    >
      <View style={[styles.anchor, { borderColor: theme.divider }]}>
        <Text style={[styles.text, { color: theme.accent }]}>{decimals}</Text>
      </View>
    </DropDownView>
  );
}
