/*
 * Shows a suggested grid with its backtest figures, and lets the user change the period or copy
 * the settings. Range, row count and profit come from `params`, while drop, volatility, yield and
 * the marked period come from `chosen`, so both must describe the same suggestion or the card
 * mixes two grids. The card keeps no state of its own: a press on a period goes out through
 * `onPeriod`, and the card changes once new props come in. `ProposalCard` gets the finished texts
 * and lays them out.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { fromTo, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { AIStrategy, strategyOf } from '@/lib/trade/api/aiStrategy';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';
import { useGridAIStrategyInfoSheet } from './GridAIStrategyInfoSheet';
import { ProposalCard, percentOf } from './ProposalCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
    info: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 32 },
    infoText: { fontSize: 13, color: theme.accentSub },
    periods: { flexDirection: 'row', gap: 6 },
    period: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 16 },
    current: { backgroundColor: theme.primarySub },
    periodText: { fontSize: 13, color: theme.accentSub },
    currentText: { fontWeight: '700', color: theme.primary },
  });

interface Props {
  /**
   * Read here for its `options` alone, which become the tabs; without options the row of tabs
   * stays empty.
   */
  strategy: AIStrategy;
  /**
   * The type follows the return type of `strategyOf`, so a change there shows up here at compile
   * time.
   */
  chosen: ReturnType<typeof strategyOf>;
  params: GridUserParams;
  /**
   * Gets the period of the pressed tab, even if that tab is the current one already.
   */
  onPeriod: (period: number) => void;
  onCopy: () => void;
}

/** Card with the suggested grid and its results in the backtest. */
export function StrategyCard({ strategy, chosen, params, onPeriod, onCopy }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const explain = useGridAIStrategyInfoSheet();
  // The profit text uses `||` and not `??`, so an empty text is replaced by `UNKNOWN_FIGURE` as
  // well and the row never stands without a value.
  const facts = [
    {
      title: $st('trade_price_range'),
      value: `${fromTo(priceText(params.bottom, { exact: true }), priceText(params.top, { exact: true }))} ${params.symbol.quote}`,
    },
    { title: $st('gird_row_count'), value: params.count },
    { title: $st('trade_profit_per_grid_no_fee'), value: profitPerGridDesc(params.profitPerGrid) || UNKNOWN_FIGURE },
    { title: $st('grid_ai2_max_drop'), value: percentOf(chosen.max_draw_down) },
    { title: $st('grid_ai2_volatility'), value: percentOf(chosen.volatility) },
  ];
  return (
    <ProposalCard
      head={
        <View style={styles.head}>
          <TouchableOpacity style={styles.info} accessibilityHint={$st('show_help')} onPress={explain}>
            <Text style={styles.infoText}>{$st('grid_ai_backtest')}</Text>
            <Icon name="info" size={15} color={theme.accentSub} />
          </TouchableOpacity>
          <View role="tablist" style={styles.periods}>
            {strategy.options?.map(({ period: days }) => {
              // The mark follows `chosen` and not the last press, so it can't run ahead of the
              // figures on the card. The caption uses the same period: 7 is passed on as `days:
              // 7`, and without a period the caption names no number of days.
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
      }
      yielded={chosen.annualized}
      caption={chosen.period ? $st('grid_ai_annualized_days', { days: chosen.period }) : $st('grid_ai_annualized')}
      facts={facts}
      copyText={$st('grid_ai_copy')}
      onCopy={onCopy}
    />
  );
}
