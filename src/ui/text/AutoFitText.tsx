import type { TextStyle } from 'react-native';
import { ownSize } from './ownSize';
import { Text, type TextProps } from './Text';

/** Characters share the width; a short text isn't larger than the largest size. */
export const getFitFontSize = (textWidth: number, characters: number, maxFontSize: number): number =>
  Math.min(textWidth / Math.max(characters, 1), maxFontSize);

/** How wide the characters of figures and symbols are, as parts of the font size. */
const POINT = 0.28;
const DIGIT = 0.58;
const CAPITAL = 0.7;
const widthOf = (character: string): number => {
  if (/[.,: ]/.test(character)) return POINT;
  return /[A-Z%]/.test(character) ? CAPITAL : DIGIT;
};

/** The largest size in which a text fits its room, in points. It is whole: some browsers round the widths of letters up. */
export const sizeInRoom = (text: string, room: number, maxFontSize: number): number =>
  Math.min(Math.floor(room / [...text].reduce((width, character) => width + widthOf(character), 0)), maxFontSize);

/** How much browsers enlarge texts for people who wish it. */
const ENLARGED = 1.5;

/** Keeps a text of this size from growing out of its room there. */
export const heldInRoom = (text: string, room: number, fontSize: number): TextStyle | undefined =>
  sizeInRoom(text, room, fontSize * ENLARGED) < fontSize * ENLARGED ? ownSize : undefined;

/** Smaller letters can't be read. */
const LEAST = 10;

/** What a text may take: points of the screen, or the sizes of all its characters together. */
type Width = { room: number; textWidth?: undefined } | { textWidth: number; room?: undefined };

type Props = Omit<TextProps, 'children'> &
  Width & {
    maxFontSize: number;
    children: string;
    /** What is shown in place of a text that would have to be smaller than can be read. */
    short?: string;
  };

/** One line whose size follows from its length: nothing is measured, so it suits figures that tick. */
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
