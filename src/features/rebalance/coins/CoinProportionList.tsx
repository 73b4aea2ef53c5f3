/*
 * Draws one row per coin of a portfolio: icon, name, bar and share. The shares come in as
 * fractions and are turned into percent text once, and that text feeds both the bar and the label.
 * All rows get one computed width for the name, taken from the longest one.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import { parseDisplay } from '@/lib/trade/symbolNames';
import { PercentBar } from '@/ui/charts/PercentBar';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';
import { shareText } from './portfolioChanges';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
    line: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    name: { fontSize: 14, color: theme.accent },
    track: { flex: 1 },
    share: { minWidth: 52, fontSize: 13, fontWeight: '500', textAlign: 'right', color: theme.accent },
  });

interface Props {
  /**
   * Despite its name, `percent` is a fraction: 0.125 is shown as "12.5%".
   */
  portfolio: readonly { base: string; percent: string | number }[];
  /** Width of one character of a coin's name. It lets the bars of all rows begin at one line. */
  oneCharacterWidth?: number;
  coinIconSize?: number;
  coinNameStyle?: StyleProp<TextStyle>;
  percentDisplayStyle?: StyleProp<TextStyle>;
  /** Style of each row. */
  style?: StyleProp<ViewStyle>;
}

/** The coins of a portfolio with their shares, to read only. */
export function CoinProportionList({ portfolio, oneCharacterWidth = 10, coinIconSize = 24, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const coins = portfolio.map(({ base, percent }) => {
    const { baseDisplay, isLeverage } = parseDisplay(base, SR_QUOTE);
    // An empty display name falls back to `base`, and the fallback also counts in the width below.
    return { base, name: baseDisplay || base, isLeverage, share: shareText(percent) };
  });
  // With names of 3 and 5 characters and the default of 10 for each, the width is 5 * 10 + 4 = 54.
  // The leading 1 matters for an empty portfolio, where `Math.max` without arguments would give
  // -Infinity.
  const width = Math.max(1, ...coins.map(({ name }) => name.length)) * oneCharacterWidth + 4;
  // The rows come back as a bare array without a view around them, so the parent decides on their
  // layout.
  return coins.map(({ base, name, isLeverage, share }, position) => (
    <View
      key={base}
      testID={rebalanceIds.proportion(base)}
      style={[styles.row, position > 0 && styles.line, props.style]}
    >
      <IconCoinMarket target={base} size={coinIconSize} isLeverage={isLeverage} />
      <Text numberOfLines={1} style={[styles.name, { width }, props.coinNameStyle]}>
        {name}
      </Text>
      <View style={styles.track}>
        <PercentBar width="100%" percent={share} direction="left" color={theme.primary} />
      </View>
      <Text style={[styles.share, props.percentDisplayStyle]}>{share}</Text>
    </View>
  ));
}
