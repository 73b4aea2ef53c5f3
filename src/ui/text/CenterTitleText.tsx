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
/** Smaller letters are hard to read: a longer title takes a second line. */
const LEAST = 13;
/** Between the two sides of a header; a letter is about half as wide as it is high. */
const BAR_ROOM = (UiConstants.screenWidth - 120) / 0.55;
/** A line ends with a word, not with the room. */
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
  /** For its place and colour: its size is the same everywhere. */
  style?: StyleProp<Omit<TextStyle, 'fontSize' | 'lineHeight' | 'fontWeight'>>;
  /** Names what has this title to screen readers. */
  nativeID?: string;
  /** In a bar, where a long title gets smaller. */
  fits?: boolean;
  /** Tells of a new page, or of what came of one: see `useReadFirst`. */
  isReadFirst?: boolean;
  /** Tells the end of a wait: it is said when it changes. */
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
      // Screen readers go from heading to heading: an empty one would be a stop without a word.
      role={text ? 'heading' : undefined}
      nativeID={nativeID}
      accessibilityLiveRegion={isLive ? 'polite' : undefined}
      // Where a browser enlarges texts, short ones need them too.
      numberOfLines={bar && 2}
      style={[styles.title, isReadFirst && noOutline, style, bar]}
    >
      {text}
    </Text>
  );
}
