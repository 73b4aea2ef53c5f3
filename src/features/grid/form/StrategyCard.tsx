import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';
import type { AIStrategy, strategyOf } from './aiStrategy';
import { useGridAIStrategyInfoSheet } from './GridAIStrategyInfoSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 14, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
    info: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 32 },
    infoText: { fontSize: 13, color: theme.accentSub },
    periods: { flexDirection: 'row', gap: 6 },
    period: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 16 },
    current: { backgroundColor: theme.primarySub },
    periodText: { fontSize: 13, color: theme.accentSub },
    currentText: { fontWeight: '700', color: theme.primary },
    annualized: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
    caption: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '500', textAlign: 'right', color: theme.accent },
    copy: { minHeight: 32, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2 },
    copyText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

const percentOf = (fraction: string | undefined, sign = false): string =>
  NumberCommonUtils.toPercent(SafeDecimal.known(fraction)?.mul(100), sign);

interface Props {
  strategy: AIStrategy;
  chosen: ReturnType<typeof strategyOf>;
  params: GridUserParams;
  onPeriod: (period: number) => void;
  onCopy: () => void;
}

/** The proposed grid, and how it did. */
export function StrategyCard({ strategy, chosen, params, onPeriod, onCopy }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const explain = useGridAIStrategyInfoSheet();
  const { numberWithCommas } = NumberUtils;
  const isLoss = new SafeDecimal(chosen.annualized).lt(0);
  const facts = [
    {
      title: $st('trade_price_range'),
      value: `${numberWithCommas(params.bottom)} - ${numberWithCommas(params.top)} ${params.symbol.quote}`,
    },
    { title: $st('gird_row_count'), value: params.count },
    { title: $st('trade_profit_per_grid_no_fee'), value: profitPerGridDesc(params.profitPerGrid) || UNKNOWN_FIGURE },
    { title: $st('grid_ai2_max_drop'), value: percentOf(chosen.max_draw_down) },
    { title: $st('grid_ai2_volatility'), value: percentOf(chosen.volatility) },
  ];
  return (
    <View style={styles.card} testID={gridIds.proposal}>
      <View style={styles.head}>
        <TouchableOpacity style={styles.info} accessibilityHint={$st('show_help')} onPress={explain}>
          <Text style={styles.infoText}>{$st('grid_ai_backtest')}</Text>
          <Icon name="info" size={15} color={theme.accentSub} />
        </TouchableOpacity>
        <View role="tablist" style={styles.periods}>
          {strategy.options?.map(({ period: days }) => {
            const isCurrent = days === chosen.period;
            return (
              <TouchableOpacity
                key={days}
                testID={gridIds.period(days)}
                accessibilityRole="tab"
                aria-selected={isCurrent}
                style={[styles.period, isCurrent && styles.current]}
                onPress={() => onPeriod(days)}
              >
                <Text style={[styles.periodText, isCurrent && styles.currentText]}>
                  {$st('grid_ai_days', { days })}
                </Text>
              </TouchableOpacity>
            );
          })}
        </View>
      </View>
      <View>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.annualized, { color: isLoss ? theme.decrease : theme.increase }]}
        >
          {percentOf(chosen.annualized, true)}
        </Text>
        <Text style={styles.caption}>{$st('grid_ai_annualized')}</Text>
      </View>
      {facts.map(({ title, value }) => (
        <View key={title} style={styles.fact}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
      <TouchableOpacity testID={gridIds.copyToManual} style={styles.copy} onPress={onCopy}>
        <Text style={styles.copyText}>{$st('grid_ai_copy')}</Text>
        <Icon name="chevronRight" size={16} color={theme.primary} />
      </TouchableOpacity>
    </View>
  );
}
