import { Text, type TextProps } from './Text';

/** Characters share the width; a short text isn't larger than the largest size. */
export const getFitFontSize = (textWidth: number, characters: number, maxFontSize: number): number =>
  Math.min(textWidth / Math.max(characters, 1), maxFontSize);

/** Smaller letters can't be read. */
const LEAST = 10;

interface Props extends Omit<TextProps, 'children'> {
  textWidth: number;
  maxFontSize: number;
  children: string;
  /** What is shown in place of a text that would have to be smaller than can be read. */
  short?: string;
}

/** One line whose size follows from its length: nothing is measured, so it suits figures that tick. */
export function AutoFitText({ textWidth, maxFontSize, short, style, children, ...props }: Props) {
  const text = short !== undefined && textWidth / children.length < LEAST ? short : children;
  const fontSize = Math.max(LEAST, getFitFontSize(textWidth, text.length, maxFontSize));
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={LEAST / fontSize}
      {...props}
      style={[style, { fontSize }]}
    >
      {text}
    </Text>
  );
}
