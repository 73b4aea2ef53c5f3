import type { TextStyle } from 'react-native';
import { ownSize } from './ownSize';
import { Text, type TextProps } from './Text';

/** Font size for a text of so many characters, which share the width. It is never larger than `maxFontSize`. */
export const getFitFontSize = (textWidth: number, characters: number, maxFontSize: number): number =>
  Math.min(textWidth / Math.max(characters, 1), maxFontSize);

/** Widths of the characters in figures and symbols, as parts of the font size. */
const POINT = 0.28;
const DIGIT = 0.58;
const CAPITAL = 0.7;
const widthOf = (character: string): number => {
  if (/[.,: ]/.test(character)) return POINT;
  return /[A-Z%]/.test(character) ? CAPITAL : DIGIT;
};

/**
 * The largest font size, in points, at which a text fits its room. It is a whole number, since some browsers round the
 * widths of letters up.
 */
export const sizeInRoom = (text: string, room: number, maxFontSize: number): number =>
  Math.min(Math.floor(room / [...text].reduce((width, character) => width + widthOf(character), 0)), maxFontSize);

/** How much browsers enlarge texts for users who want larger ones. */
const ENLARGED = 1.5;

/** Style that stops the browser from enlarging a text, if it would then grow out of its room. */
export const heldInRoom = (text: string, room: number, fontSize: number): TextStyle | undefined =>
  sizeInRoom(text, room, fontSize * ENLARGED) < fontSize * ENLARGED ? ownSize : undefined;

/** Smallest font size that can be read. */
const LEAST = 10;

/** Width for the text: in points of the screen, or as the sum of the font sizes of all its characters. */
type Width = { room: number; textWidth?: undefined } | { textWidth: number; room?: undefined };

type Props = Omit<TextProps, 'children'> &
  Width & {
    maxFontSize: number;
    children: string;
    /** Shorter text, shown when the full one would be too small to read. */
    short?: string;
  };

/**
 * One line of text, with a size that follows from its length. The app measures nothing, so the text suits figures that
 * keep changing.
 */
export function AutoFitText({ textWidth, room, maxFontSize, short, style, children, ...props }: Props) {
  const sizeOf = (text: string) =>
    room === undefined ? getFitFontSize(textWidth, text.length, maxFontSize) : sizeInRoom(text, room, maxFontSize);
  const text = short !== undefined && sizeOf(children) < LEAST ? short : children;
  const fontSize = Math.max(LEAST, sizeOf(text));
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={LEAST / fontSize}
      {...props}
      style={[room !== undefined && heldInRoom(text, room, fontSize), style, { fontSize }]}
    >
      {text}
    </Text>
  );
}
