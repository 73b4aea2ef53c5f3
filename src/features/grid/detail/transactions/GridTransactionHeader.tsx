import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BadgeTitle, useProfitTexts } from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { canChange, isFirstGrid, profitCoinOf } from '../../pairGrid';
import { isSpotGrid } from '../../spotGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { GridAddPositionRecords } from './GridAddPositionRecords';
import { GridV4AccumulatedProfitSheet } from './GridV4AccumulatedProfitSheet';
import { OpeningAndClosing } from './OpeningAndClosing';
import { RecordLinks } from './RecordLinks';
import { tradesPerDay } from './transactions';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      gap: 12,
      marginTop: 12,
      marginHorizontal: 12,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    count: { flex: 1 },
    countTitle: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    countValue: { marginTop: 2, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    title: {
      marginTop: 20,
      marginHorizontal: 16,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
      color: theme.accent,
    },
    text: {
      marginTop: 4,
      marginBottom: 12,
      marginHorizontal: 16,
      fontSize: 12,
      lineHeight: 17,
      color: theme.accentSub,
    },
    total: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      marginHorizontal: 12,
      padding: 16,
      borderTopLeftRadius: 16,
      borderTopRightRadius: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    totalTitle: { flex: 1 },
    totalName: { fontSize: 14, lineHeight: 20, color: theme.accent },
    profit: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  });

function Counts() {
  const styles = useStyle(createStyles);
  const { $st } = useTranslators();
  const { bot, grid } = useOrderDetailEnv();
  const end = bot.isRunning ? now() : bot.closeTimestamp;
  // The first grids counted their orders, not the pairs of them.
  const count = isFirstGrid(bot) ? grid.transactionAmount : grid.trx_history;
  const counts = [
    ...(grid.trx_24h === undefined ? [] : [{ title: $st('grid_transaction_today'), value: String(grid.trx_24h) }]),
    {
      title: $st(isFirstGrid(bot) ? 'old_grid_transaction_count' : 'grid_transaction_history'),
      value: String(count),
    },
    { title: $st('grid_transaction_avg'), value: tradesPerDay(count, bot.timestamp, end) ?? UNKNOWN_FIGURE },
  ];
  return (
    <View style={styles.card}>
      {counts.map(({ title, value }) => (
        <View key={title} style={styles.count}>
          <Text style={styles.countTitle}>{title}</Text>
          <Text style={styles.countValue}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

/** What all pairs have earned together. Earlier grids know it before fees, or in the other coin. */
function useEarned(): number | undefined {
  const { bot, grid } = useOrderDetailEnv();
  const { profit } = useOrderProfit(bot).profit;
  return isSpotGrid(bot) ? grid.gridProfitOriginal : profit;
}

function TotalProfit() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const sheet = useAppSheet();
  const { $st } = useTranslators();
  const { amount, colorOf } = useProfitTexts();
  const { bot } = useOrderDetailEnv();
  const profit = useEarned();
  const coin = profitCoinOf(bot);
  const hasParts = isSpotGrid(bot);
  return (
    <TouchableOpacity
      style={styles.total}
      disabled={!hasParts}
      onPress={() => {
        if (hasParts) sheet.present(StackBottomSheetType.custom, <GridV4AccumulatedProfitSheet bot={bot} />);
      }}
    >
      <View style={styles.totalTitle}>
        <Text style={styles.totalName}>{$st('grid_transaction_detail_total')}</Text>
        <Text style={styles.countTitle}>{$st('grid_transaction_detail_fee_deduct')}</Text>
      </View>
      <View testID={gridDetailIds.total}>
        {profit ? (
          <BadgeTitle title={amount(profit, coin)} badge={coin} color={colorOf(profit)} style={styles.profit} />
        ) : (
          <Text style={styles.totalName}>{UNKNOWN_FIGURE}</Text>
        )}
      </View>
      {hasParts && <Icon name="info" size={16} color={theme.secondary} />}
    </TouchableOpacity>
  );
}

/** What stands above a grid's trades: how many they are, what it began and ended with, and what they earned. */
export function GridTransactionHeader() {
  const styles = useStyle(createStyles);
  const { bot } = useOrderDetailEnv();
  const { $st } = useTranslators();
  return (
    <View>
      <Counts />
      <OpeningAndClosing />
      <RecordLinks />
      <Text style={styles.title}>{$st('grid_transaction_detail_title')}</Text>
      <Text style={styles.text}>{$st('grid_transaction_detail_desc')}</Text>
      <TotalProfit />
      {canChange(bot) && <GridAddPositionRecords />}
    </View>
  );
}
