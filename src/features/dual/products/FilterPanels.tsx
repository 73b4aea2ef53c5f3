/*
 * Holds the building blocks of the product filters: a row of chips of which each acts as a radio
 * button, and a panel with two price fields. The chips keep no state, so whoever renders them
 * decides which one is selected. The panel keeps what the user types as a draft of its own and
 * passes it on through a callback when a button is pressed. Until then the filters in use stay as
 * they are.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TradeField } from '@/ui/inputs/TradeField';
import { Text } from '@/ui/text/Text';
import type { DualGroup } from '../routes';
import { dualIds } from '../testIds';
import type { ProductFilters } from './productFilters';

/**
 * Precision handed to both price fields, so that the lowest and the highest strike can be typed
 * equally finely.
 */
const STRIKE_PLACES = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    chip: {
      minHeight: 40,
      paddingHorizontal: 14,
      justifyContent: 'center',
      borderRadius: 20,
      borderWidth: 1,
      borderColor: theme.divider,
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    text: { fontSize: 13, lineHeight: 18, color: theme.accent },
    chosenText: { fontWeight: '700', color: theme.primary },
    strikes: { gap: 12 },
    fields: { flexDirection: 'row', gap: 12 },
    field: { flex: 1 },
    price: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface OptionProps {
  text: string;
  selected: boolean;
  testID?: string;
  onPress: () => void;
}

/**
 * The chip only reports presses and shows the state it is given. The checked state for screen
 * readers and the two highlight styles all follow from the same flag, so they can't disagree.
 */
export function DualCoinFMFilterOption({ text, selected, testID, onPress }: OptionProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      style={[styles.chip, selected && styles.chosen]}
      onPress={onPress}
    >
      <Text style={[styles.text, selected && styles.chosenText]}>{text}</Text>
    </TouchableOpacity>
  );
}

export const FilterChips = ({ children }: { children: ReactNode }) => (
  <View style={useStyle(createStyles).chips}>{children}</View>
);

interface StrikeProps {
  group: DualGroup;
  filters: ProductFilters;
  /** How many products have a strike within the bounds. */
  countOf: (bounds: Pick<ProductFilters, 'minStrike' | 'maxStrike'>) => number;
  /**
   * Receives both bounds at once, as text. An empty string stands for no bound, which is also what
   * the reset button passes for both.
   */
  onApply: (bounds: Pick<ProductFilters, 'minStrike' | 'maxStrike'>) => void;
}

/** Lowest and highest strike to filter by. They count once the user confirms them. */
export function StrikePanel({ group: { base, quote }, filters, countOf, onApply }: StrikeProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The filters only give the first values of the two fields. If they change while the panel stays
  // mounted, the fields keep what they have, so a panel that should show new filters has to be
  // mounted again.
  const [minStrike, setMin] = useState(filters.minStrike);
  const [maxStrike, setMax] = useState(filters.maxStrike);
  const index = useDualIndexPriceWithEnable(base, true, quote)?.index;
  // Counted anew at each render from the draft, not from the filters in use, so the number on the
  // button follows the typing. Crossed bounds need no check of their own: no strike is both at
  // least 100 and at most 90, so the count is 0 and the button is disabled.
  const number = countOf({ minStrike, maxStrike });
  return (
    <View style={styles.strikes}>
      <View style={styles.fields}>
        <TradeField
          style={styles.field}
          testID={dualIds.minStrike}
          label={$st('dual_min_strike')}
          value={minStrike}
          precision={STRIKE_PLACES}
          onTextChanged={setMin}
        />
        <TradeField
          style={styles.field}
          testID={dualIds.maxStrike}
          label={$st('dual_max_strike')}
          value={maxStrike}
          precision={STRIKE_PLACES}
          onTextChanged={setMax}
        />
      </View>
      <Text style={styles.price}>{$st('dual_price_now', { base, price: priceText(index) })}</Text>
      <ButtonRow
        buttons={[
          { text: $st('dual_reset'), onPress: () => onApply({ minStrike: '', maxStrike: '' }) },
          {
            text: $st('dual_show_products', { number }),
            disabled: number === 0,
            onPress: () => onApply({ minStrike, maxStrike }),
          },
        ]}
      />
    </View>
  );
}
