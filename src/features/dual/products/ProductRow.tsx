/*
 * Shows one product of a list as a row with two separate targets: the figures, which choose the
 * product, and a button, which opens its details. The row keeps no state and learns from its props
 * whether it is the chosen one. The distance between strike and price comes from a child that
 * reads the price itself.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DCMActivityType } from '@/lib/earn/wireDual';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { dualIds } from '../testIds';
import { StrikeDistance } from './StrikeDistance';

/**
 * The border is there in both states, and only its colour changes. Without the transparent one, a
 * row would gain a border when chosen and its content would shift.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 64,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: 'transparent',
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    figures: { flex: 1, flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 8 },
    part: { flex: 1 },
    figure: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  product: DualProduct;
  /**
   * Place in the list, used here for the test ID of the row only. The button has an ID made from
   * the product instead, which stays with the product when the order changes.
   */
  position: number;
  isChosen: boolean;
  onChoose: () => void;
  onOpen: () => void;
}

/**
 * Row with the strike and the return of a product. A press shows the product on the chart, the button opens its terms.
 */
export function DualCoinFMProductItem({ product, position, isChosen, onChoose, onOpen }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // The same text is shown as a figure and read out in the button's label. The details buttons of
  // a list all look alike, so the strike is what tells them apart for a screen reader.
  const strike = priceText(product.strike, { exact: true });
  // The outer view can't be pressed itself. The figures and the button lie next to each other in
  // it, so a press on the button doesn't choose the row as well.
  return (
    <View testID={dualIds.productAt(position)} style={[styles.row, isChosen && styles.chosen]}>
      <TouchableOpacity accessibilityState={{ selected: isChosen }} style={styles.figures} onPress={onChoose}>
        <View style={styles.part}>
          <Text style={styles.figure}>{strike}</Text>
          <StrikeDistance of={product} style={styles.small} />
        </View>
        <View style={styles.part}>
          <Text style={[styles.figure, { color: colorOf(product.annualized) }]}>{product.annualized}</Text>
          <Text style={styles.small}>
            {$st(product.extra?.activity_type === DCMActivityType.user_first ? 'dual_first_bonus' : 'dual_annualized')}
          </Text>
        </View>
      </TouchableOpacity>
      <PButton
        small
        testID={dualIds.product(product.product_id)}
        text={$st('dual_details')}
        accessibilityLabel={`${$st('dual_details')}: ${strike}`}
        onPress={onOpen}
      />
    </View>
  );
}
