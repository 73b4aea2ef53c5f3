/*
 * Draws a heading and a table from plain strings and marks the row that is chosen. Title row and
 * body rows use the same row and cell styles, which is what keeps the columns in line without
 * measured widths.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

/**
 * Cells share the width equally, so three columns get a third each. The title and current styles
 * are applied after the cell style and override its colour.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    heading: { marginBottom: 10, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    box: { paddingVertical: 8, borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, gap: 4 },
    cell: { flex: 1, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accent },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.primary },
  });

interface Props {
  /**
   * Each title is also a React key, so no two may be equal. Give as many titles as a row has
   * cells, or the columns shift.
   */
  titles: readonly string[];
  /** The first cell names the row. */
  rows: readonly (readonly string[])[];
  /** The name of the row that is chosen now. */
  current: string;
}

/** Table that compares the choices for a setting. */
export function ComparisonTable({ titles, rows, current }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The name in a row's first cell is both its key and what is compared with current. The match is
  // exact: '3' marks all cells of the row named '3', while '03' marks none.
  return (
    <View>
      <Text role="heading" style={styles.heading}>
        {$st('martingale_volume_scale_comparison_table')}
      </Text>
      <View style={styles.box}>
        <View style={styles.row}>
          {titles.map((title) => (
            <Text key={title} style={[styles.cell, styles.title]}>
              {title}
            </Text>
          ))}
        </View>
        {rows.map(([name = '', ...cells]) => (
          <View key={name} style={styles.row}>
            {[name, ...cells].map((cell, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a cell is known by its column
              <Text key={column} style={[styles.cell, name === current && styles.current]}>
                {cell}
              </Text>
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}
