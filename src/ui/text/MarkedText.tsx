import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from './Text';

const styles = StyleSheet.create({ marked: { fontWeight: '700' } });

const MARKS = /<tag>(.*?)<\/tag>/;

interface Props {
  /** The text, with highlighted words between `<tag>` and `</tag>`. */
  text: string;
  style?: StyleProp<TextStyle>;
  /** Style of the highlighted words; bold by default. */
  markStyle?: StyleProp<TextStyle>;
}

/** A text with some highlighted words. */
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
