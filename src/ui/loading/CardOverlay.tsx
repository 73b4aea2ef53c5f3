import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Text } from '../text/Text';
import { ChasingDots } from './LoadingView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    cover: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 12,
      padding: 20,
      borderRadius: 12,
      backgroundColor: `${theme.card}F2`,
    },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', textAlign: 'center' },
    text: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    track: { width: '70%', height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: theme.secondarySub },
    done: { height: '100%', borderRadius: 2, backgroundColor: theme.primary },
  });

interface Props {
  title?: string;
  text?: string;
  /** How much of the work is done, from 0 to 1. Absent when nobody knows how long it takes. */
  progress?: number;
  /** Whether the user sees the card. Nothing moves on a card out of sight. */
  isVisible?: boolean;
  /** Buttons, such as one that stops the work. */
  children?: ReactNode;
}

/** Covers a card while its contents are being changed. Put it into the card as the last child. */
export function CardOverlay({ title, text, progress, isVisible = true, children }: Props) {
  const styles = useStyle(createStyles);
  const { colorLoading } = useTheme();
  const percent = progress === undefined ? undefined : Math.round(Math.min(Math.max(progress, 0), 1) * 100);
  return (
    <View style={styles.cover}>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={title}
        aria-valuenow={percent}
        style={percent !== undefined && styles.track}
      >
        {percent === undefined ? (
          isVisible && <ChasingDots size={32} color={colorLoading} />
        ) : (
          <View style={[styles.done, { width: `${percent}%` }]} />
        )}
      </View>
      {title !== undefined && <Text style={styles.title}>{title}</Text>}
      {text !== undefined && <Text style={styles.text}>{text}</Text>}
      {children}
    </View>
  );
}
