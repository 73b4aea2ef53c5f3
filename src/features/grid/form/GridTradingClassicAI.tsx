/*
 * Builds a grid from two sources: range and count from the chosen proposal, the investment from
 * the user. On each render the proposal's figures are laid over the stored fields, and the
 * resulting `params` feed the card, the errors, the preview and the creation alike. The figures
 * aren't written back to `fields`; the copy link hands them to the manual form.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type AIStrategy, strategyOf } from '@/lib/trade/api/aiStrategy';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { GridPreview } from './GridPreview';
import { InvestmentField } from './InvestmentField';
import { StrategyCard } from './StrategyCard';
import { useCreateGrid } from './useCreateGrid';
import { type GridFields, useGridParams } from './useGridParams';

const styles = StyleSheet.create({ form: { gap: 18 } });

interface Props extends BotCreateFormProps {
  strategy: AIStrategy;
  /**
   * `undefined` when the proposal has no options to choose from.
   */
  period: number | undefined;
  onPeriod: (period: number) => void;
  /** Fields of the form, of which the user only enters the investment. */
  fields: GridFields;
  onChange: (change: Partial<GridFields>) => void;
  copyToManual: (top: string, bottom: string, count: string) => void;
}

/** Form for a grid with the settings that the trade service suggests: the user only enters the investment. */
export function GridTradingClassicAI({ strategy, period, onPeriod, fields, onChange, copyToManual, ...host }: Props) {
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const chosen = strategyOf(strategy, period);
  // Prices are brought to the symbol's precision before anything is computed, so that the user
  // sees and copies the same prices that the grid is computed with.
  const price = (text: string) => NumberCommonUtils.formatterDecimalToStr(text, symbol.precision);
  // A missing count becomes an empty field instead of the text "undefined".
  const grid = { top: price(chosen.high), bottom: price(chosen.low), count: String(chosen.grid_count ?? '') };
  // `grid` has to come after `fields`, or a stored range and count would win over the proposal.
  // The limit of the opening trade is emptied because the user couldn't see it in this form.
  const params = useGridParams(
    { ...fields, ...grid, advanced: { ...fields.advanced, openPriceLimit: '' } },
    symbol,
    tradeAPI,
  );
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const { create, isBusy } = useCreateGrid(host, {
    params,
    copyType: OrderFollowType.ai,
  });
  // Range and count have no fields of their own here, so their errors share the note below the
  // card. If both are wrong, the range comes first.
  return (
    <View style={styles.form}>
      <View>
        <StrategyCard
          strategy={strategy}
          chosen={chosen}
          params={params}
          onPeriod={onPeriod}
          onCopy={() => copyToManual(grid.top, grid.bottom, grid.count)}
        />
        <FieldNote error={errors.range ?? errors.count} />
      </View>
      <InvestmentField params={params} error={errors.invest} onChange={(amount) => onChange({ amount })} />
      <GridPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
