import { memo, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { GainTone } from '@/lib/common/figures';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';
import { BadgeTitle } from './BadgeTitle';

const HEIGHT = 64;
/** The panel's left edge leans by half its height. */
const LEAN = '-26.57deg';
/**
 * Largest product of a figure's font size and its number of characters, as a part of the window's width. Both parts add
 * up to more than 1, since a digit is little more than half as wide as high.
 */
const ROOM = { left: 0.61, right: 0.77 };
const WIDEST = 390;

const createStyles = (theme: Theme) => {
  const panel = (backgroundColor: string) => ({ borderColor: backgroundColor, backgroundColor });
  return StyleSheet.create({
    block: {
      height: HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: 12,
      borderRadius: 12,
      borderWidth: 1,
      overflow: 'hidden',
      ...ownSize,
    },
    // White letters need the darker tints, which are the same in both themes.
    gain: panel(theme.c_increase_1),
    loss: panel(theme.c_decrease_1),
    none: panel(theme.c_6E727D_5C6068),
    ended: panel(theme.c_6E727D_5C6068),
    plain: panel('#3969CB'),
    hollow: { backgroundColor: 'transparent' },
    panel: {
      position: 'absolute',
      top: -1,
      bottom: -1,
      right: -40,
      left: '47%',
      transform: [{ skewX: LEAN }],
    },
    left: { width: '42%' },
    right: { flexShrink: 1, alignItems: 'flex-end' },
    leftText: { marginTop: 4, lineHeight: 20, fontWeight: '500', color: theme.accent },
    profit: { marginTop: 4, lineHeight: 20, fontWeight: '500', color: '#FFFFFF' },
  });
};

/** "plain": the figure on the panel is no profit. */
export type ProfitTone = GainTone | 'ended' | 'plain';

interface Props {
  leftTitle: string;
  profitTitle: string;
  coin: string;
  /** Coin of the figure on the panel, if it isn't `coin`. */
  profitCoin?: string;
  /** Figure on the left, usually the investment. */
  left: string;
  /** Colour of the figure on the left, where that is a gain or a loss, too. */
  leftColor?: string;
  leftID?: string;
  /** A text, or a component whose text follows prices. */
  profit: ReactNode;
  /** Characters of the profit: a long one is written smaller. */
  profitLength: number;
  tone: ProfitTone;
}

/** The investment, and beside it the profit on a panel in the colour of its sign. */
export const RenderBorderContainer = memo(function RenderBorderContainer({ coin, tone, left, ...props }: Props) {
  const { leftColor, leftID = botIds.invested } = props;
  const styles = useStyle(createStyles);
  const width = Math.min(useWindowDimensions().width, WIDEST);
  const sizeFor = (room: number, characters: number) => ({ fontSize: getFitFontSize(room * width, characters, 16) });
  return (
    <View style={[styles.block, styles[tone], styles.hollow]}>
      <View style={[styles.panel, styles[tone]]} />
      <View style={styles.left}>
        <BadgeTitle title={props.leftTitle} badge={coin} />
        <Text
          testID={leftID}
          numberOfLines={1}
          style={[styles.leftText, sizeFor(ROOM.left, left.length), leftColor !== undefined && { color: leftColor }]}
        >
          {left}
        </Text>
      </View>
      <View style={styles.right}>
        <BadgeTitle title={props.profitTitle} badge={props.profitCoin ?? coin} color="#FFFFFF" />
        <Text testID={botIds.totalProfit} style={[styles.profit, sizeFor(ROOM.right, props.profitLength)]}>
          {props.profit}
        </Text>
      </View>
    </View>
  );
});
