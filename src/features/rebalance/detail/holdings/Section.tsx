/*
 * Puts a heading, with an optional text at its right, above a rounded card that holds whatever
 * children it is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

/**
 * Only the subtitle may shrink: a long one wraps at the right while the title keeps its width.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      marginTop: 20,
      marginHorizontal: 16,
    },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    subTitle: { flexShrink: 1, fontSize: 12, lineHeight: 17, textAlign: 'right', color: theme.accentSub },
    card: { margin: 12, paddingHorizontal: 14, borderRadius: 16, backgroundColor: theme.card },
  });

interface Props {
  title: string;
  /**
   * Without it the title stands alone at the left of the heading.
   */
  subTitle?: string;
  /**
   * Rows bring their own height and dividers; the card adds only its side padding.
   */
  children: ReactNode;
}

/** A card with its title above it. */
export function Section({ title, subTitle, children }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        {subTitle && <Text style={styles.subTitle}>{subTitle}</Text>}
      </View>
      <View style={styles.card}>{children}</View>
    </View>
  );
}
