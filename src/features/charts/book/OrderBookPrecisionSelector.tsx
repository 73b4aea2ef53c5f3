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
  /** Decimals of the prices that the book's levels are joined to. */
  decimals: number;
  onPrecisionChanged: (decimals: number) => void;
}

/** Joins the levels of an order book: the fewer decimals, the more of them stand on one line. */
export function OrderBookPrecisionSelector({ symbol, decimals, onPrecisionChanged }: Props) {
  const theme = useTheme();
  const $st = useStr();
  return (
    <DropDownView
      testID={chartIds.precision}
      accessibilityLabel={$st('order_book_precision')}
      contentStyle={styles.menu}
      dropDownItems={Array.from({ length: (symbol.precision || 4) + 1 }, (_, count) => ({
        title: String(count),
        onPress: () => onPrecisionChanged(count),
      }))}
    >
      <View style={[styles.anchor, { borderColor: theme.divider }]}>
        <Text style={[styles.text, { color: theme.accent }]}>{decimals}</Text>
      </View>
    </DropDownView>
  );
}
