/*
 * Draws one row of a coin list, with its name, icon and, where several coins can be chosen, a
 * mark. The row holds no state: selection and the limit come in as props, and a press reports the
 * coin to the parent. It is memoised, so a row whose props are unchanged is not drawn again with
 * its list.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';

/**
 * Shared with the coin list, which needs the exact height of its rows. The row style below uses it
 * too, so the two stay equal.
 */
export const COIN_ROW_HEIGHT = 60;

/**
 * The unselected row has a transparent border of the same width, so selecting it does not shift
 * its content. The empty circle is 22 wide like the check icon, so the mark keeps its size when it
 * changes.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    place: { height: COIN_ROW_HEIGHT, paddingHorizontal: 16, paddingVertical: 4 },
    row: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: 'transparent',
    },
    selected: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    name: { flex: 1, fontSize: 15, fontWeight: '500', color: theme.accent },
    dimmed: { opacity: 0.3 },
    empty: { width: 22, height: 22, borderWidth: 1, borderRadius: 11, borderColor: theme.secondary },
  });

interface Props {
  symbol: SRSymbol;
  /**
   * Receives the coin, so a parent can give all rows the same function. A new function on each
   * render would defeat the memo.
   */
  onPress: (symbol: SRSymbol) => void;
  isSelect?: boolean;
  /** The most coins are chosen, so unchosen ones are dimmed. A press on them still says why. */
  disableWhileNotSelect?: boolean;
  /** Several coins can be chosen, not only one. */
  isMultiple?: boolean;
}

/** A coin that can be chosen. */
export const SRMultiChooseCoinItem = memo(function SRMultiChooseCoinItem(props: Props) {
  // Several coins is the default, so a list for a single coin must pass false.
  const { symbol, onPress, isSelect = false, disableWhileNotSelect = false, isMultiple = true } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Chosen coins stay bright when the limit is reached, as they can still be removed.
  const isDimmed = disableWhileNotSelect && !isSelect;
  // Dimming changes the look alone and the press still reaches the parent. A single choice has the
  // role of a button, and its checked state is left undefined.
  return (
    <View style={styles.place}>
      <TouchableOpacity
        testID={rebalanceIds.choice(symbol.base)}
        accessibilityRole={isMultiple ? 'checkbox' : 'button'}
        aria-checked={isMultiple ? isSelect : undefined}
        style={[styles.row, isSelect && styles.selected, isDimmed && styles.dimmed]}
        onPress={() => onPress(symbol)}
      >
        <IconCoinMarket target={symbol.baseDisplay} size={28} isLeverage={symbol.isLeverage} />
        <Text numberOfLines={1} style={styles.name}>
          {symbol.baseDisplay}
        </Text>
        {isMultiple &&
          (isSelect ? <Icon name="checkSolid" size={22} color={theme.primary} /> : <View style={styles.empty} />)}
      </TouchableOpacity>
    </View>
  );
});
