import { Text, type TextProps } from './Text';

/** Characters share the width; a short text isn't larger than the largest size. */
export const getFitFontSize = (textWidth: number, characters: number, maxFontSize: number): number =>
  Math.min(textWidth / Math.max(characters, 1), maxFontSize);

interface Props extends Omit<TextProps, 'children'> {
  textWidth: number;
  maxFontSize: number;
  children: string;
}

/** One line whose size follows from its length: nothing is measured, so it suits figures that tick. */
export const AutoFitText = ({ textWidth, maxFontSize, style, children, ...props }: Props) => (
  <Text
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={0.05}
    {...props}
    style={[style, { fontSize: getFitFontSize(textWidth, children.length, maxFontSize) }]}
  >
    {children}
  </Text>
);
