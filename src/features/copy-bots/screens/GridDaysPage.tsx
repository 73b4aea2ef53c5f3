/*
 * Lists a grid's profit entries page by page and opens the detail page of the entry that is
 * tapped. One report drives it all: it makes the reader of the pages, its order id selects the
 * news that the paging hook listens to, and it goes along to the detail page.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { WireGridProfit } from '@/lib/trade/wireCopyTrade';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { DayRow } from '../report/DayRow';
import { useGridReport, useReadGridDays } from '../report/useGridDays';

const styles = StyleSheet.create({ row: { paddingHorizontal: 20 } });

/**
 * Serves the paging hook and the list's keys alike, so entries have to differ in their timestamp.
 */
const idOf = ({ timestamp }: WireGridProfit): string => String(timestamp);

/** Page that lists a grid's profit day by day. */
export default function GridDaysPage() {
  const $st = useStr();
  // Spread into the detail page's params before the tapped entry's timestamp, which therefore wins
  // over one in the report.
  const report = useGridReport();
  const pages = useTokenPages({ read: useReadGridDays(report), idOf, news: useNewsOfBot(report.qv_order_id) });
  return (
    <TitledPage title={$st('copy_bot_mine_bot_profit_daily')}>
      <CommonRefreshList
        {...pages}
        keyExtractor={idOf}
        footerEmptyDataText={$st('copy_bot_report_empty')}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <DayRow
              day={item}
              onPress={() =>
                navigate(MainRouterName.GridV4BotReportDayDetailPage, { ...report, timestamp: Number(item.timestamp) })
              }
            />
          </View>
        )}
      />
    </TitledPage>
  );
}
