import type { StyleProp, TextStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { highlighted } from './guides';

interface Props {
  text: string;
  highlight?: string;
  numberOfLines?: number;
  style: StyleProp<TextStyle>;
}

/** A text with some of its words in the brand's colour. */
export function HighlightedText({ text, highlight, ...props }: Props) {
  const { primary: color } = useTheme();
  return (
    <Text {...props}>
      {highlighted(text, highlight).map((piece, index) =>
        index % 2 === 0 ? (
          piece
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same words may stand twice
          <Text key={index} style={{ color }}>
            {piece}
          </Text>
        ),
      )}
    </Text>
  );
}
