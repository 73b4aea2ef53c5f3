/*
 * Puts together what stands above a grid's trades: counts, opening and closing figures, links to
 * records, a title and the total profit. The parts take the bot and its grid record from
 * `useOrderDetailEnv`, not from props, so they depend on being rendered where that is available.
 * The kind of grid decides which figures are used, and a bot seen through copy trading loses the
 * sheet behind the total and the profits of changes.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TotalProfit, TradeCounts, TradesTitle, tradesPerDay, useFromCopyTrade } from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { canChange, isFirstGrid, isReverse, profitCoinOf } from '../../pairGrid';
import { ChangeProfits } from '../../records/ChangeProfits';
import { isSpotGrid } from '../../spotGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { GridV4AccumulatedProfitSheet } from './GridV4AccumulatedProfitSheet';
import { OpeningAndClosing } from './OpeningAndClosing';
import { RecordLinks } from './RecordLinks';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ changes: { marginHorizontal: 12, paddingHorizontal: 16, backgroundColor: theme.card } });

function Counts() {
  const { $st } = useTranslators();
  const { bot, grid } = useOrderDetailEnv();
  // A running bot is averaged up to the present, a stopped one up to its close, so that its
  // average doesn't sink as time goes by.
  const end = bot.isRunning ? now() : bot.closeTimestamp;
  // The first grids counted single orders, not pairs of a buy and a sale.
  const count = isFirstGrid(bot) ? grid.transactionAmount : grid.trx_history;
  // A missing count for the day drops its entry, while a 0 is still shown, as the test is for
  // undefined. An average that can't be told becomes `UNKNOWN_FIGURE`.
  const counts = [
    ...(grid.trx_24h === undefined ? [] : [[$st('grid_transaction_today'), String(grid.trx_24h)] as const]),
    [$st(isFirstGrid(bot) ? 'old_grid_transaction_count' : 'grid_transaction_history'), String(count)],
    [$st('grid_transaction_avg'), tradesPerDay(count, bot.timestamp, end) ?? UNKNOWN_FIGURE],
  ] as const;
  return <TradeCounts counts={counts} />;
}

/**
 * Profit of all pairs together. The records of earlier grids have it before fees, or in the other coin, so theirs is
 * calculated.
 */
function useEarned(): number | undefined {
  const { bot, grid } = useOrderDetailEnv();
  // Called for spot grids too, though they don't use the result: hooks have to run in the same
  // order at every render.
  const { profit } = useOrderProfit(bot).profit;
  return isSpotGrid(bot) ? grid.gridProfitOriginal : profit;
}

function EarnedInAll() {
  const sheet = useAppSheet();
  const { $st } = useTranslators();
  const { bot } = useOrderDetailEnv();
  const profit = useEarned();
  const isOfOthers = useFromCopyTrade();
  // The sheet reads fields of a spot grid, so other grids get no handler, and neither does a bot
  // seen through copy trading.
  const open =
    isSpotGrid(bot) && !isOfOthers
      ? () => sheet.present(StackBottomSheetType.custom, <GridV4AccumulatedProfitSheet bot={bot} />)
      : undefined;
  return (
    <TotalProfit
      title={$st('grid_transaction_detail_total')}
      profit={profit}
      coin={profitCoinOf(bot)}
      testID={gridDetailIds.total}
      onPress={open}
    />
  );
}

/** Header above the trades of a grid: their number, what the grid began and ended with, and what the trades earned. */
export function GridTransactionHeader() {
  const styles = useStyle(createStyles);
  const { bot } = useOrderDetailEnv();
  const { $st } = useTranslators();
  const isOfOthers = useFromCopyTrade();
  return (
    <View>
      <Counts />
      <OpeningAndClosing />
      <RecordLinks />
      <TradesTitle
        title={$st('grid_transaction_detail_title')}
        text={$st(isReverse(bot) ? 'grid_transaction_reverse_desc' : 'grid_transaction_detail_desc')}
      />
      <EarnedInAll />
      {canChange(bot) && !isOfOthers && (
        <ChangeProfits bot={bot} title="grid_pro_profit_add_position" style={styles.changes} />
      )}
    </View>
  );
}
