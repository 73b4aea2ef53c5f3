import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { noOutline } from '../layout/noOutline';
import { UiConstants } from '../layout/UiConstants';
import { getFitFontSize } from './AutoFitText';
import { Text } from './Text';
import { useReadFirst } from './useReadFirst';

const SIZE = 20;
/** Smallest font size of a title that can be read easily. A longer title gets a second line. */
const LEAST = 13;
/** Width between the two sides of a header, as a sum of font sizes: a letter is about half as wide as it is high. */
const BAR_ROOM = (UiConstants.screenWidth - 120) / 0.55;
/** Width of two lines. They hold less than twice as much as one, since a line ends with a whole word. */
const TWO_LINES = 1.6 * BAR_ROOM;

function inBar(length: number): TextStyle {
  const fontSize = getFitFontSize(BAR_ROOM, length, SIZE);
  return fontSize >= LEAST ? { fontSize } : { fontSize: getFitFontSize(TWO_LINES, length, LEAST), lineHeight: 18 };
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: {
      fontSize: SIZE,
      lineHeight: 28,
      fontWeight: '700',
      textAlign: 'center',
      color: theme.colorTextAccent,
    },
  });

interface Props {
  text: ReactNode;
  /** Style for place and colour. The size is the same for all titles. */
  style?: StyleProp<Omit<TextStyle, 'fontSize' | 'lineHeight' | 'fontWeight'>>;
  /** Id by which screen readers find the title of a dialog or sheet. */
  nativeID?: string;
  /** Makes a long title smaller, for a place in a header. */
  fits?: boolean;
  /** Whether screen readers begin with this title, since it names a new page or a result: see `useReadFirst`. */
  isReadFirst?: boolean;
  /** Whether screen readers announce a change of the title, such as the end of a wait. */
  isLive?: boolean;
}

/** The title of a page, a sheet or a dialog. */
export function CenterTitleText({ text, style, nativeID, fits, isReadFirst = false, isLive }: Props) {
  const styles = useStyle(createStyles);
  const bar = fits ? inBar(typeof text === 'string' ? text.length : 0) : undefined;
  const view = useReadFirst(isReadFirst && !!text);
  return (
    <Text
      ref={view}
      // Screen readers jump from heading to heading, so an empty title must not be one.
      role={text ? 'heading' : undefined}
      nativeID={nativeID}
      accessibilityLiveRegion={isLive ? 'polite' : undefined}
      // Short titles may take two lines too, for browsers that enlarge texts.
      numberOfLines={bar && 2}
      style={[styles.title, isReadFirst && noOutline, style, bar]}
    >
      {text}
    </Text>
  );
}
