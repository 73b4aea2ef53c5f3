import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from './Text';

const styles = StyleSheet.create({ marked: { fontWeight: '700' } });

const MARKS = /<tag>(.*?)<\/tag>/;

interface Props {
  /** Words that stand out are between `<tag>` and `</tag>`. */
  text: string;
  style?: StyleProp<TextStyle>;
  /** Bold, if nothing else is wanted. */
  markStyle?: StyleProp<TextStyle>;
}

/** A text with some words that stand out. */
export const MarkedText = ({ text, style, markStyle = styles.marked }: Props) => (
  <Text style={style}>
    {text.split(MARKS).map((part, position) =>
      position % 2 ? (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts of one text stay in their places
        <Text key={position} style={markStyle}>
          {part}
        </Text>
      ) : (
        part
      ),
    )}
  </Text>
);
