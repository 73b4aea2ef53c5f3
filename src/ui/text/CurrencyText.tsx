/*
 * Draws two texts side by side, each through `WeightText` with its own style, so that the currency
 * can be smaller than the amount.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { WeightText } from './WeightText';

/**
 * Aligned at the top, so a smaller currency stands raised.
 */
const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'flex-start', gap: 2 } });

interface Props {
  text: string;
  currency: string;
  textStyle?: StyleProp<TextStyle>;
  currencyStyle?: StyleProp<TextStyle>;
}

/** An amount followed by its currency. */
export const CurrencyText = ({ text, currency, textStyle, currencyStyle }: Props) => (
  <View style={styles.row}>
    <WeightText style={textStyle}>{text}</WeightText>
    <WeightText style={currencyStyle}>{currency}</WeightText>
  </View>
);
