/*
 * Lists the rewards of one kind, each as a card with the shared record head and a line for its
 * status. The rewards come from a live source whose data and reload state go straight into the
 * list, and each reward's coin is looked up by its currency while its card renders.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useCoinOf } from '@/core/wallet/dwCoins';
import { type Reward, type RewardKind, useRewards } from '@/core/wallet/rewards';
import { DWRecordStatus } from '@/lib/trade/wireFunds';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { Text } from '@/ui/text/Text';
import { historyIds } from '../testIds';
import { RecordHead } from './RecordHead';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 12, padding: 16 },
    card: { gap: 10, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    status: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * Only final states have a text here; textOf covers the rest.
 */
const STATUS_TEXTS = {
  [DWRecordStatus.complete]: 'dw_record_status_complete',
  [DWRecordStatus.failed]: 'dw_record_status_failed',
} as const;

/**
 * A status without an entry, even one that the enum doesn't know, reads as processing, so there is
 * always a text to translate.
 */
const textOf = (status: DWRecordStatus) =>
  Object.hasOwn(STATUS_TEXTS, status)
    ? STATUS_TEXTS[status as keyof typeof STATUS_TEXTS]
    : 'dw_record_status_processing';

/** List of the rewards of one kind that the exchange has given to the user. */
export default function RewardRecords(kind: RewardKind) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const rewards = useLiveList(useRewards(kind));
  const coinOf = useCoinOf();
  // Rows are keyed by position, so a reward that arrives on top takes over the row of the one
  // before it. That works while the cards keep no state of their own.
  return (
    <RefreshFlatList<Reward>
      {...rewards}
      keyExtractor={(_, position) => String(position)}
      contentContainerStyle={styles.list}
      renderItem={({ item }) => (
        <View testID={historyIds.record} style={styles.card}>
          <RecordHead record={item} coin={coinOf(item.currency)} />
          <Text style={styles.status}>{$st(textOf(item.status))}</Text>
        </View>
      )}
    />
  );
}
