/*
 * Lets the user copy a spot grid by choosing only an investment. The followed order fills the grid
 * fields, and the parameters derived from them feed the error texts, the preview and the creation,
 * so all of these describe the same grid. An order that isn't a spot grid, or no order at all,
 * leads to the classic form instead. Whoever wants to change more can open the full form from the
 * table of settings.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type BotCreateFormProps, ParameterRow, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { Text } from '@/ui/text/Text';
import { gridParameters } from '../gridParameters';
import { isSpotGrid, type SpotGrid } from '../spotGrid';
import { gridIds } from '../testIds';
import { GridPreview } from './GridPreview';
import GridTradingClassic from './GridTradingClassic';
import { InvestmentField } from './InvestmentField';
import { useCreateGrid } from './useCreateGrid';
import { useGridFields } from './useGridFields';
import { useGridParams } from './useGridParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    box: { paddingHorizontal: 16, paddingVertical: 8, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    tip: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Form for a copy of somebody else's grid: its settings, and a field for the investment. */
function CopyOfGrid({ order, ...host }: BotCreateFormProps & { order: SpotGrid }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Only the amount is ever changed here, so range, count and advanced settings stay as the order
  // gave them. That is also why the count of the fields can serve as followedCount. The advanced
  // settings are taken apart from the rest so that one of them can be replaced below.
  const [{ advanced, ...fields }, change] = useGridFields({ order });
  // The copy is paid for in one coin, whatever the original began with.
  const params = useGridParams(
    { ...fields, advanced: { ...advanced, useAllCoins: false } },
    host.symbol,
    host.tradeAPI,
    { followedCount: Number(fields.count) },
  );
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  // Gets the adjusted parameters, not the raw fields, so the bot is created with the single-coin
  // funding that the preview shows.
  const { create, isBusy } = useCreateGrid(host, { params });
  // Hands over the order itself, so an investment typed on this form isn't carried along.
  const openAll = () =>
    navigate(MainRouterName.CreateBotDetails, { params: { type: 'createOrder', value: { order } } });
  // Range and count have no field of their own here, so their errors share one note under the
  // table. When both are wrong, the range comes first and the count error shows once the range is
  // right.
  return (
    <View style={styles.form}>
      <View>
        <View style={styles.box} testID={gridIds.proposal}>
          {gridParameters(order, $st).map(([title, value]) => (
            <ParameterRow key={title} title={title} value={value} />
          ))}
          <ParameterRow
            title={$st('trade_profit_per_grid_no_fee')}
            value={profitPerGridDesc(params.profitPerGrid) || UNKNOWN_FIGURE}
          />
          <ParameterRow testID={gridIds.copyToManual} title={$st('grid_ai_copy')} value="" onPress={openAll} />
        </View>
        <FieldNote error={errors.range ?? errors.count} />
      </View>
      <InvestmentField params={params} error={errors.invest} onChange={(amount) => change({ amount })} />
      <GridPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
      <Text style={styles.tip}>{$st('copy_rank_bot_tip')}</Text>
    </View>
  );
}

/**
 * Form for a copy of somebody else's grid. With another pair it is the usual form: the copied settings don't fit there.
 */
export default function CopyGridTradingBotAI(props: BotCreateFormProps) {
  // The check also narrows the type, which is what allows the order to be passed as a SpotGrid.
  // The classic form gets the props unchanged, including the followed order.
  const order = props.followOrder?.order;
  return isSpotGrid(order) ? <CopyOfGrid {...props} order={order} /> : <GridTradingClassic {...props} />;
}
