/*
 * Draws one coin of the wallet as a pressable row: icon and names, then the amount above its
 * tradable or frozen part, then the worth in dollars above the coin's share. Amounts arrive as
 * strings or undefined, and are formatted here in a full and a short form for texts that fit
 * themselves to their column. The column widths come from a hook that the list's header uses as
 * well. A press hands the coin's names back to the parent.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { isLeveragedToken } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PercentBar } from '@/ui/charts/PercentBar';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useDesignUnits } from '@/ui/layout/UiUtils';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { shortAmount } from '@/ui/numbers/shortAmount';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import type { CoinName } from '../coinRows';
import { walletIds } from '../testIds';

/**
 * Height that a row takes up in the list, with the gap below it: 70 points of card and 8 of
 * margin. The styles subtract the same 8 that they add as margin, so the sum stays 78.
 */
export const ROW_HEIGHT = 78;
/** Widths of the columns with figures. They shrink on the smallest phones, where names need their room too. */
export function useColumnWidths() {
  const sized = useDesignUnits();
  return { amount: sized(112), worth: sized(96) };
}

/**
 * Both lines of a row keep their height in each column: 20 points for the name or figure and 16
 * for the small text or share, 36 together. `minWidth: 0` lets long names give way to the figures.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      height: ROW_HEIGHT - 8,
      marginBottom: 8,
      marginHorizontal: 14,
      paddingHorizontal: 12,
      borderRadius: 16,
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: theme.card,
    },
    names: { flex: 1, minWidth: 0, marginLeft: 8, marginRight: 6 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: theme.accent },
    small: { fontSize: 11, lineHeight: 16, color: theme.accentSub },
    column: { alignItems: 'flex-end', ...ownSize },
    figure: { lineHeight: 20, fontWeight: '500', color: theme.accent },
    share: { height: 16, justifyContent: 'center' },
  });

interface Props extends CoinName {
  /**
   * The user's whole amount of the coin. `part` is what they can trade of it, or what is frozen. Undefined while the
   * amounts aren't known.
   */
  quantity: string | undefined;
  part: string | undefined;
  /**
   * Picks the wording for `part`: tradable when true, frozen when false. It has to change together
   * with `part`, or the row names the wrong amount.
   */
  isPartTradable: boolean;
  USD: string | undefined;
  /**
   * Undefined draws the sign for an unknown figure in place of the bar. The share stays visible
   * when `isHidden` is set, since it doesn't pass through `shown`.
   */
  share: `${number}%` | undefined;
  isHidden: boolean;
  /**
   * Takes the coin as its argument, so a parent can give one function to many rows. A new function
   * on each render would defeat `memo`.
   */
  onPress: (coin: CoinName) => void;
}

/** Row for a coin that the user has. */
export const SpotBalanceRow = memo(function SpotBalanceRow({ base, baseDisplay, fullName, share, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const columns = useColumnWidths();
  // Masks the finished text, in its full and its short form alike, so the amount can't show
  // through whichever form is drawn. For the short worth, the replacement first puts the dollar
  // sign behind a minus: "-12" becomes "-$12", and "12" becomes "$12".
  const shown = (text: string) => (props.isHidden ? HIDDEN_AMOUNT : text);
  // Masks the amount alone, so the words around it still say whether it is tradable or frozen.
  const partText = (amount: string) =>
    $st(props.isPartTradable ? 'balance_tradable_values' : 'balance_tradable_frozen', { value: shown(amount) });
  return (
    <TouchableOpacity
      testID={walletIds.coin(base)}
      style={styles.row}
      onPress={() => props.onPress({ base, baseDisplay, fullName })}
    >
      <IconCoinMarket target={base} isLeverage={isLeveragedToken(base)} size={28} />
      <View style={styles.names}>
        <Text style={styles.name} numberOfLines={1}>
          {baseDisplay}
        </Text>
        <Text style={styles.small} numberOfLines={1}>
          {fullName || baseDisplay}
        </Text>
      </View>
      <View style={[styles.column, { width: columns.amount }]}>
        <AutoFitText
          textWidth={columns.amount * 1.75}
          maxFontSize={14}
          short={shown(shortAmount(props.quantity))}
          style={styles.figure}
        >
          {shown(amountText(props.quantity, base, { unit: false }))}
        </AutoFitText>
        <AutoFitText
          textWidth={columns.amount * 1.85}
          maxFontSize={11}
          short={partText(shortAmount(props.part))}
          style={styles.small}
        >
          {partText(amountText(props.part, base, { unit: false }))}
        </AutoFitText>
      </View>
      <View style={[styles.column, { width: columns.worth }]}>
        <AutoFitText
          textWidth={columns.worth * 1.6}
          maxFontSize={14}
          short={shown(shortAmount(props.USD).replace(/^-?/, '$&$$'))}
          style={styles.figure}
        >
          {shown(dollarAmount(props.USD))}
        </AutoFitText>
        <View style={styles.share}>
          {share ? (
            <PercentBar
              width={columns.worth - 55}
              percent={share}
              color={theme.isLight ? '#FFD9C7' : '#5C6068'}
              showText
            />
          ) : (
            <Text style={styles.small}>{UNKNOWN_FIGURE}</Text>
          )}
        </View>
      </View>
    </TouchableOpacity>
  );
});
