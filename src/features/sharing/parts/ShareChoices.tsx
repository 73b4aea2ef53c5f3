/*
 * Offers the figures by name in a row that scrolls sideways, as another way to choose besides
 * swiping. It keeps no state: a press passes the position to `onChoose`, and the mark moves when
 * the parent returns a new `current`.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import type { ShareProfitItem } from '../ShareData';
import { sharingIds } from '../testIds';

/**
 * `row` must not grow, or the scroll view would take height from the pictures above it. `choices`
 * does grow, so that a few names stand in the middle, while a longer row can still be scrolled.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexGrow: 0, flexShrink: 0, marginTop: 12 },
    choices: { flexGrow: 1, justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
    choice: { paddingHorizontal: 14, paddingVertical: 7, borderRadius: 16, backgroundColor: theme.card },
    chosen: { backgroundColor: theme.primarySub },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    chosenText: { fontWeight: '500', color: theme.primary },
  });

interface Props {
  items: readonly ShareProfitItem[];
  /**
   * Position in `items`, counted from 0. A value outside the list would leave no button marked.
   */
  current: number;
  onChoose: (position: number) => void;
}

/** Buttons that choose a figure by its name. */
export function ShareChoices({ items, current, onChoose }: Props) {
  const styles = useStyle(createStyles);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.choices}
    >
      {items.map(({ title }, position) => {
        // Used for the look and for `aria-checked`, so screen readers are told the same as the
        // eye.
        const isChosen = position === current;
        return (
          <TouchableOpacity
            key={title}
            testID={sharingIds.choice(position)}
            accessibilityRole="radio"
            aria-checked={isChosen}
            style={[styles.choice, isChosen && styles.chosen]}
            onPress={() => onChoose(position)}
          >
            <Text style={[styles.text, isChosen && styles.chosenText]}>{title}</Text>
          </TouchableOpacity>
        );
      })}
    </ScrollView>
  );
}
