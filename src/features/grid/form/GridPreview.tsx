import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 6, padding: 14, borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

const { numberWithCommas } = NumberUtils;

/** What the grid will do, in words; nothing until its range is known. */
export function GridPreview({ params }: { params: GridUserParams }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { symbol, trend, top, bottom, currentPrice, triggerPrice, profitPerGrid } = params;
  const isRange = isNumber(bottom) && isNumber(top) && new SafeDecimal(top).gt(bottom);
  if (!isRange) return null;
  const { baseDisplay: base, quote } = symbol;
  const profit = profitPerGrid?.every((each) => each.gt(0)) ? profitPerGridDesc(profitPerGrid) : '';
  const isWaiting = isNumber(triggerPrice);
  const isOutside =
    !isWaiting &&
    isNumber(currentPrice) &&
    (new SafeDecimal(currentPrice).gt(top) || new SafeDecimal(currentPrice).lt(bottom));
  const lines = [
    isWaiting && $st('grid_preview_trigger', { price: numberWithCommas(triggerPrice), quote }),
    $st(trend === 'short' ? 'grid_preview_reverse_trades' : 'grid_preview_trades', {
      base,
      quote,
      bottom: numberWithCommas(bottom),
      top: numberWithCommas(top),
    }),
    profit && $st('grid_preview_profit', { profit }),
    isOutside && $st('grid_preview_outside'),
  ];
  return (
    <View style={styles.box}>
      {lines.map(
        (line) =>
          line && (
            <Text key={line} style={styles.text}>
              {line}
            </Text>
          ),
      )}
    </View>
  );
}
