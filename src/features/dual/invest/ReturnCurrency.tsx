/*
 * Asks for the products that share base, quote, type, strike and end with the given one, and
 * offers their coins as chips. A tap hands the other product to onChoose. The chosen chip follows
 * the product prop, so it moves only when the parent passes the new product back, which the form
 * does after it has read that product's terms.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { type DualProduct, isBaseSide } from '@/lib/earn/dualFigures';
import { Text } from '@/ui/text/Text';
import { DualCoinFMFilterOption, FilterChips } from '../products/FilterPanels';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 16, gap: 8 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props {
  product: DualProduct;
  /**
   * Gets the listed product, not an offer: the receiver still has to ask for its current terms. A
   * tap on the coin already chosen doesn't call it.
   */
  onChoose: (product: DualProduct) => void;
}

/** Lets the user choose the dollar coin of a product. Hidden where the product has only one. */
export function DualReturnCurrency({ product, onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, quote, dual_type, strike, expire_time } = product;
  // The currency is left out, since it is what tells the answers apart. Equal lowest and highest
  // strikes admit that one strike only.
  const query = {
    base,
    quote,
    dual_type,
    start_time: expire_time,
    timespan: 1,
    min_strike: strike,
    max_strike: strike,
  };
  // The query object is new at each render, but its JSON text stays equal while the fields do, so
  // it can serve as the key. Switching to another coin of the same list keeps the key too. Without
  // data the list is empty and the row stays hidden.
  const { data = [] } = useAnswer(JSON.stringify(query), () => DCMV2.queryProductsV2(query));
  if (data.length < 2) return null;
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{$st(isBaseSide(product) ? 'dual_select_return_currency' : 'dual_select_coin')}</Text>
      <FilterChips>
        {data.map((other) => (
          <DualCoinFMFilterOption
            key={other.product_id}
            testID={dualIds.currency(other.currency)}
            text={other.currency}
            selected={other.currency === product.currency}
            onPress={() => other.currency !== product.currency && onChoose(other)}
          />
        ))}
      </FilterChips>
    </View>
  );
}
