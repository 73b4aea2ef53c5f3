/*
 * Draws two cards of plain shapes that fade in and out together while bots load.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { Frame } from '@/ui/loading/frames';
import { Loop } from '@/ui/loading/Loop';

/**
 * The last frame equals the first, so the loop starts over without a jump.
 */
const BREATH: readonly Frame[] = [{ opacity: 1 }, { opacity: 0.45 }, { opacity: 1 }];

/**
 * The parts fill the card exactly: 32 + 64 + 34 + 36 for the shapes, 3 × 14 for the gaps and 2 ×
 * 14 for the padding make 236. `shape` is spread first so that a style can override its radius, as
 * `icon` does to become a circle.
 */
const createStyles = (theme: Theme) => {
  const shape = { borderRadius: 6, backgroundColor: theme.c_F2F4F7_26282C };
  return StyleSheet.create({
    card: { height: 236, marginHorizontal: 12, marginBottom: 12, padding: 14, gap: 14, borderRadius: 16 },
    ground: { backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    icon: { ...shape, width: 32, height: 32, borderRadius: 16 },
    title: { ...shape, width: 160, height: 14 },
    block: { ...shape, height: 64, borderRadius: 12 },
    row: { ...shape, height: 34 },
    bar: { ...shape, height: 36 },
  });
};

/** Placeholders for the cards of bots that are still loading. */
export function BotListLoading() {
  const styles = useStyle(createStyles);
  // One element can stand in both places below, since it has neither state nor props that differ.
  const card = (
    <View style={[styles.card, styles.ground]}>
      <View style={styles.head}>
        <View style={styles.icon} />
        <View style={styles.title} />
      </View>
      <View style={styles.block} />
      <View style={styles.row} />
      <View style={styles.bar} />
    </View>
  );
  return (
    <Loop frames={BREATH} duration={1800}>
      {card}
      {card}
    </Loop>
  );
}
