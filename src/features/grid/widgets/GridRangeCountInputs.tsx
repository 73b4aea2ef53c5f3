/*
 * Renders the lower and the upper price side by side, with the number of prices below them. The
 * parent owns the three texts and gets each edit back through a setter. Nothing here compares the
 * two prices, or the number with the range in its label.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';

/**
 * `flex: 1` with `minWidth: 0` gives both price fields the same width, even if the content of one
 * is wider.
 */
const styles = StyleSheet.create({
  fields: { gap: 18 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1, minWidth: 0 },
});

/**
 * `gridRange` only goes into the label: another text there changes what users read, not what they
 * can enter.
 */
interface Props {
  symbol: Pick<SymbolRecord, 'baseDisplay' | 'quote' | 'precision'>;
  lowerPrice: string;
  upperPrice: string;
  grids: string;
  setLowerPrice: (text: string) => void;
  setUpperPrice: (text: string) => void;
  setGrids: (text: string) => void;
  /** Text that tells how many prices the grid may have. */
  gridRange?: string;
}

/** Fields for a grid's range and its number of prices, unchecked: for forms that check them elsewhere. */
export function GridRangeCountInputs({ symbol, gridRange = '2-150', ...props }: Props) {
  const $st = useStr();
  // Builds the explanation behind a field from two message keys. The coin is filled into the
  // content only, under its display name.
  const tipOf = (title: MessageKey, content: MessageKey) => ({
    title: $st(title),
    content: $st(content, { coin: symbol.baseDisplay }),
    enter: $st('button_ok'),
  });
  // Prices take the precision of the symbol, while the number of prices takes 0, as it is a whole
  // number.
  return (
    <View style={styles.fields}>
      <View style={styles.range}>
        <TradeField
          testID={gridIds.bottom}
          style={styles.price}
          label={`${$st('grid_order_low')} (${symbol.quote})`}
          tip={tipOf('grid_order_low', 'trade_lower_price_desc')}
          precision={symbol.precision}
          value={props.lowerPrice}
          onTextChanged={props.setLowerPrice}
        />
        <TradeField
          testID={gridIds.top}
          style={styles.price}
          label={`${$st('grid_order_high')} (${symbol.quote})`}
          tip={tipOf('grid_order_high', 'trade_upper_price_desc')}
          precision={symbol.precision}
          value={props.upperPrice}
          onTextChanged={props.setUpperPrice}
        />
      </View>
      <TradeField
        testID={gridIds.count}
        label={`${$st('gird_row_count')} (${gridRange})`}
        tip={tipOf('gird_row_count', 'trade_grid_count_desc')}
        hint={`${$st('trade_profit_per_grid_no_fee')}:`}
        precision={0}
        value={props.grids}
        onTextChanged={props.setGrids}
      />
    </View>
  );
}
