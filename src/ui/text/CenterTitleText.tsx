import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UiConstants } from '../layout/UiConstants';
import { getFitFontSize } from './AutoFitText';
import { Text } from './Text';

const SIZE = 20;
/** Between the two sides of a header; a letter is about half as wide as it is high. */
const BAR_ROOM = (UiConstants.screenWidth - 120) / 0.55;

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
  /** In a bar with room for one line, where a long title gets smaller. */
  fits?: boolean;
}

/** The title of a page, a sheet or a dialog. */
export function CenterTitleText({ text, style, nativeID, fits }: Props) {
  const styles = useStyle(createStyles);
  const length = typeof text === 'string' ? text.length : 0;
  return (
    <Text
      role="heading"
      nativeID={nativeID}
      numberOfLines={fits ? 1 : undefined}
      style={[styles.title, style, fits && { fontSize: getFitFontSize(BAR_ROOM, length, SIZE) }]}
    >
      {text}
    </Text>
  );
}
