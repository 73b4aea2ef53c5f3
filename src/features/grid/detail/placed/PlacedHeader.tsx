import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { heldAmount } from '@/ui/numbers/shortAmount';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { isFirstGrid } from '../../pairGrid';
import { isSpotGrid } from '../../spotGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { AllocationSheet } from './AllocationSheet';
import { ProfitHeader } from './ProfitHeader';
import type { LadderRow } from './placedOrders';

/** Space around and between the figures, in points of the page's width. */
const AROUND = 56;
const GAP = 16;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    figures: { flexDirection: 'row', gap: GAP },
    /** The figures stand in one line, even where a title takes two. */
    figure: { flex: 1, justifyContent: 'flex-end' },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { marginTop: 4, lineHeight: 24, fontWeight: '700', color: theme.accent },
    more: { alignItems: 'center', marginTop: 6, marginBottom: -8 },
  });

/** Header above the orders of a grid. */
export function PlacedHeader({ ladder }: { ladder?: readonly LadderRow[] }) {
  const { bot } = useOrderDetailEnv();
  return isFirstGrid(bot) ? <ProfitHeader /> : <Coins ladder={ladder} />;
}

/** The coins that the grid has to sell and to buy with. A press tells how many of them are in its orders. */
function Coins({ ladder }: { ladder?: readonly LadderRow[] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const sheet = useAppSheet();
  const $st = useStr();
  const { bot, grid, symbolInfo } = useOrderDetailEnv();
  const { baseDisplay, quote, state } = bot;
  const isOpen = state === ExchangeOrderStatus.submitted;
  const page = usePageWidth();
  const isReverse = grid.trend === GRID_TREND.short;
  // A grid that has sold all its coins has no average price for them.
  const hasCost = isReverse || grid.baseAmount > 0;
  const cost = {
    title: $st(isReverse ? 'trade_detail_net_sell_cost' : 'trade_detail_net_buy_cost'),
    value: hasCost ? priceText(grid.avgOpenPrice, symbolInfo ?? bot) : UNKNOWN_FIGURE,
  };
  const figures: { title: string; value: string; short?: string }[] = [
    { title: $st('total_sell_orders', { base: baseDisplay }), ...heldAmount(Math.abs(grid.baseAmount), baseDisplay) },
    { title: $st('total_buy_orders', { quote }), ...heldAmount(Math.abs(grid.quoteAmount), quote) },
    // For grids of the latest kind, the average price stands in the sheet that a press opens.
    ...(isSpotGrid(bot) ? [] : [cost]),
  ];
  const room = (page - AROUND + GAP) / figures.length - GAP;
  return (
    <TouchableOpacity
      testID={gridDetailIds.coins}
      style={styles.card}
      disabled={!isOpen || !ladder}
      onPress={() =>
        sheet.present(
          StackBottomSheetType.custom,
          <AllocationSheet bot={bot} grid={grid} symbolInfo={symbolInfo} ladder={ladder ?? []} />,
          ['70%'],
        )
      }
    >
      <View style={styles.figures}>
        {figures.map(({ title, value, short }) => (
          <View key={title} style={styles.figure}>
            <Text style={styles.title}>{title}</Text>
            <AutoFitText room={room} maxFontSize={18} short={short} style={styles.value}>
              {isOpen ? value : UNKNOWN_FIGURE}
            </AutoFitText>
          </View>
        ))}
      </View>
      {isOpen && ladder && (
        <View style={styles.more}>
          <Icon name="chevronDown" size={16} color={theme.secondary} />
        </View>
      )}
    </TouchableOpacity>
  );
}
