/*
 * Shows the recent conversions of small balances, one row per group of coins changed together. A
 * live reading asks the exchange for the converted coins of a period, groupRecords turns them into
 * records, and the page hands data, loading state and reload to a refreshable list. Pressing a row
 * opens the details page with that record's coins, so they aren't requested again.
 */
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { DAY, MINUTE } from '@/lib/common/durations';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { now } from '@/lib/common/serverTime';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { refreshStateOf } from '@/ui/lists/refreshStateOf';
import { Text } from '@/ui/text/Text';
import { convertIds } from '../convert/testIds';
import { groupRecords, receivedOf, type SwapRecord, TARGET } from './smallBalances';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    row: {
      minHeight: 60,
      marginHorizontal: 16,
      marginTop: 8,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderRadius: 12,
      backgroundColor: theme.card,
    },
    left: { flex: 1 },
    coins: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    time: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    received: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

const PERIOD = 60 * DAY;
/**
 * How far into the future the app asks for records (ms). The exchange's clock isn't known exactly, and what has just
 * been changed has to be among them.
 */
const AHEAD = MINUTE;

/** Small balances that the user has changed in the last 60 days. */
function useSwapRecords() {
  const api = useTradeAPI();
  return useOwnLive('small balances', (reloads) =>
    followByReading({
      name: 'small balances',
      // The period is worked out inside read, so a repeated reading moves it along with the clock.
      // A period computed once outside would stay fixed and miss newer conversions.
      read: () => {
        // AHEAD shifts both ends: the request still covers 60 days, from one minute less than 60
        // days ago to one minute from now.
        const end = now() + AHEAD;
        // groupRecords compares a coin with the newest time of the last record, so it needs the
        // coins newest first. Coins at 100,000, 70,000 and 35,000 ms give two records: a distance
        // of 30,000 is within its limit of 60,000, while 65,000 isn't.
        return api.querySwapRecords(end - PERIOD, end).pipe(map(groupRecords));
      },
      gaps: outcomeLost,
      reloads,
    }),
  );
}

/**
 * The amount on the right adds up just the coins that were changed to TARGET, while the count on
 * the left takes in the record's whole list.
 */
function RecordRow({ record }: { record: SwapRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const title = useDateFormatter().year_minute(record.timestamp);
  return (
    <TouchableOpacity
      testID={convertIds.smallRecord}
      style={styles.row}
      onPress={() => navigate(MainRouterName.AssetSwapRecordDetails, { coins: record.coins, title })}
    >
      <View style={styles.left}>
        <Text style={styles.coins}>{$st('small_coins', { count: record.coins.length })}</Text>
        <Text style={styles.time}>{title}</Text>
      </View>
      <Text style={styles.received}>{amountText(receivedOf(record), TARGET, { exact: true })}</Text>
      <Icon name="chevronRight" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Page that lists when small balances were changed, and what they brought. */
export default function AssetSwapRecordsPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The timestamp can serve as the list key: with coins newest first, a new record starts more
  // than a minute before the previous one, so two records can't share a time.
  const records = useSwapRecords();
  return (
    <TitledPage title={$st('small_records')}>
      <RefreshFlatList
        style={styles.list}
        data={records.data ?? []}
        refreshState={refreshStateOf(records)}
        footerEmptyDataText={$st('small_records_none')}
        onHeaderRefresh={records.reload}
        keyExtractor={({ timestamp }) => String(timestamp)}
        renderItem={({ item }) => <RecordRow record={item} />}
      />
    </TitledPage>
  );
}
