/*
 * Draws a ladder of orders as a read-only table, with one line for the titles and one for each
 * order. Both kinds of line come from the same helper, so their columns share one layout. Whether
 * the bot tracks the price decides if there is a fourth column.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MartingaleDIYRow } from '@/lib/bot-trading/martingale/customScale';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { paddingVertical: 8, borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, gap: 4 },
    cell: { flex: 1, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accent },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  rows: readonly MartingaleDIYRow[];
  /** Adds a column that tells how far the price has to rise again before the bot buys. */
  isTracking: boolean;
}

/** The orders of a round that was laid out one by one. */
export function LadderTable({ rows, isTracking }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A cell of false is left out, not drawn empty, so titles and rows must drop the same column to
  // stay aligned. The key also serves as the test id of an order, which the titles don't get.
  const line = (key: string, cells: readonly (string | false)[], isTitle = false) => (
    <View key={key} testID={isTitle ? undefined : martingaleIds.ladderRow(key)} style={styles.row}>
      {cells.map(
        (cell, place) =>
          cell !== false && (
            // biome-ignore lint/suspicious/noArrayIndexKey: a cell is known by its column
            <Text key={place} style={[styles.cell, isTitle && styles.title]}>
              {cell}
            </Text>
          ),
      )}
    </View>
  );
  return (
    <View style={styles.box}>
      {line(
        'titles',
        [
          $st('number_row_title'),
          $st('martingale_price_scale'),
          $st('martingale_DIY_shares'),
          isTracking && $st('martingale_DIY_trailing'),
        ],
        true,
      )}
      {rows.map(({ price_scale, shares, tp }, index) => {
        // Counting starts at one, and the number is used as key, test id and first cell alike.
        const number = NumberCommonUtils.complementDigit(index + 1, 2);
        // An empty tp is shown as 0%.
        return line(number, [number, `${price_scale}%`, shares, isTracking && `${tp || 0}%`]);
      })}
    </View>
  );
}
