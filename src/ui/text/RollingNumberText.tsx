import { memo, type ReactElement } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { NumberFormatOptions } from '@/lib/common/NumberFormatter';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { DigitColumn } from './DigitColumn';
import { Text } from './Text';

const ROLL_TIME = 1400;
const LINE = 1.25;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexShrink: 1 },
});

interface Props {
  animateToNumber: DecimalInput;
  fontStyle: TextStyle & { fontSize: number };
  numberFormatOptions?: NumberFormatOptions;
  animationDuration?: number;
  /** Part between a minus sign and the figure. */
  beforeNode?: ReactElement;
  testID?: string;
}

/**
 * A figure whose digits roll to their new values, like those of a mechanical counter. Screen readers read it as one
 * figure.
 */
export const RollingNumberText = memo(function RollingNumberText(props: Props) {
  const { animateToNumber, fontStyle, numberFormatOptions, animationDuration = ROLL_TIME, beforeNode, testID } = props;
  const { $num } = useTranslators();
  const value = new SafeDecimal(animateToNumber);
  const minus = value.lt(0) ? '-' : '';
  const figure = $num(value.abs(), numberFormatOptions);
  const height = fontStyle.lineHeight ?? Math.ceil(fontStyle.fontSize * LINE);
  const style = [fontStyle, { lineHeight: height }];
  return (
    <View accessible role="img" accessibilityLabel={minus + figure} style={styles.row} testID={testID}>
      {minus !== '' && <Text style={style}>{minus}</Text>}
      {beforeNode}
      {[...figure].map((character, index) => {
        // The key of a column is its position from the left.
        const key = String(index);
        if (!/\d/.test(character)) {
          return (
            <Text key={key} style={style}>
              {character}
            </Text>
          );
        }
        const column = { digit: Number(character), height, duration: animationDuration, style };
        return <DigitColumn key={key} {...column} />;
      })}
    </View>
  );
});
