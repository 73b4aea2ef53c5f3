/*
 * Lists the user's rebates, each with its kind, time and amount. useTokenPages reads them through
 * requestRebates, which takes the token of a page and adds ids to the rebates in it. What the hook
 * returns is spread into the list, so paging is left to those two, and this page only turns a
 * rebate into a row.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { RebateType } from '@/lib/account/wireRebates';
import { amountText } from '@/lib/common/figures';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Text } from '@/ui/text/Text';
import { type Rebate, requestRebates } from '../rebates';
import { referralIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, marginHorizontal: 20, flexDirection: 'row', alignItems: 'center', gap: 12 },
    what: { flex: 1, gap: 2 },
    kind: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    time: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    amount: {
      flexShrink: 1,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
      textAlign: 'right',
      color: theme.increase,
    },
  });

/**
 * Used both for joining pages and as the key of a row, so the two agree on which rebates are the
 * same. The id is made by withIds, since the service sends none.
 */
const idOf = ({ id }: Rebate): string => id;

/** Page that lists each rebate from the user's invitations. */
export default function MyReferralListPage() {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  const $st = useStr();
  const pages = useTokenPages({ read: requestRebates, idOf });
  // Names for the kinds of rebate; perpetual trades and perpetual bots share one. A kind that
  // isn't here shows up in the list as the service's own word, so a new one is still visible
  // before it gets a name.
  const kinds: Record<string, string> = {
    [RebateType.SPOT]: $st('rebate_spot'),
    [RebateType.PERPETUAL]: $st('rebate_futures'),
    [RebateType.PERPETUAL_BOT]: $st('rebate_futures'),
    [RebateType.LEVERAGE_TOKEN]: $st('rebate_leveraged'),
    [RebateType.ARBITRAGE]: $st('rebate_arbitrage'),
    [RebateType.DUAL]: $st('rebate_dual'),
  };
  // A rebate may come without a type, as the reader doesn't require it. The default '' then leaves
  // the line of the kind blank instead of failing.
  return (
    <TitledPage title={$st('rebate_list_title')}>
      <CommonRefreshList
        {...pages}
        keyExtractor={idOf}
        footerEmptyDataText={$st('rebate_none')}
        renderItem={({ item: { timestamp, rebate_type = '', value, coin } }) => (
          <View testID={referralIds.rebate} style={styles.row}>
            <View style={styles.what}>
              <Text style={styles.kind}>{kinds[rebate_type] ?? rebate_type}</Text>
              <Text style={styles.time}>{dates.year_second(timestamp)}</Text>
            </View>
            <Text style={styles.amount}>{amountText(value, coin, { sign: true })}</Text>
          </View>
        )}
      />
    </TitledPage>
  );
}
