/*
 * Draws an amount as a row of boxes with one character each. The number is formatted, filled up
 * with dashes on the left and split; digits go to a rolling `DigitColumn`, a dash becomes an empty
 * box and other characters are plain text.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { DigitColumn } from '@/ui/text/DigitColumn';
import { Text } from '@/ui/text/Text';
import { formatNumberLength } from './formatNumberLength';

/**
 * Used both for formatting and for filling up, so that the two agree on the width of the row.
 */
const PLACES = 11;
const DECIMALS = 4;
const ROLL_TIME = 600;
/**
 * Box, line height and digit column share this value; if they differed, digits would sit off
 * centre or be cut by the hidden overflow.
 */
const HEIGHT = 32;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 4 },
    box: {
      flex: 1,
      height: HEIGHT,
      overflow: 'hidden',
      alignItems: 'center',
      borderRadius: 4,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    digit: { fontSize: 16, lineHeight: HEIGHT, fontWeight: '700', textAlign: 'center', color: theme.accent },
  });

interface Props {
  /** The amount; absent while it isn't known, which leaves the boxes empty. */
  animateToNumber: DecimalInput | undefined;
  testID?: string;
}

/** Amount of dollars that looks like a mechanical counter: its digits roll to their new places. */
export const AnimatedNumber = memo(function AnimatedNumber({ animateToNumber, testID }: Props) {
  const styles = useStyle(createStyles);
  // An unknown amount becomes an empty text, which the padding turns into eleven dashes and so
  // into eleven empty boxes. A text of seven characters such as "12.3400" would get four empty
  // boxes in front.
  const figure = animateToNumber === undefined ? '' : formatNumberLength(animateToNumber, DECIMALS, PLACES);
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={amountText(animateToNumber, 'USDT')}
      style={styles.row}
      testID={testID}
    >
      {[...figure.padStart(PLACES, '-')].map((character, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place from the left
        <View key={index} style={styles.box}>
          {/\d/.test(character) ? (
            <DigitColumn digit={Number(character)} height={HEIGHT} duration={ROLL_TIME} style={styles.digit} />
          ) : (
            <Text style={styles.digit}>{character === '-' ? '' : character}</Text>
          )}
        </View>
      ))}
    </View>
  );
});
