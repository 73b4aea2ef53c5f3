/*
 * Shows the bot's rule, a switch that filters the records, and the list of records itself. The
 * switch's value decides the `status` of the request, and the list loads its pages by token.
 * Nothing is requested until that value is known, so the list doesn't start with the wrong filter.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useCanChange, useDesk } from '@/features/bots';
import { ruleLine } from '@/lib/bot-trading/rebalance/ruleItems';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { RebalanceRecord } from '@/lib/trade/api/rebalanceOperations';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { LoadingView } from '@/ui/loading/LoadingView';
import { CardTip } from '@/ui/rows/CardTip';
import { Text } from '@/ui/text/Text';
import { openRulesSheet } from '../../edit/openRulesSheet';
import { useRebalanceDetail } from '../rebalanceDetail';
import { rebalanceDetailIds } from '../testIds';
import { SROrderRecordItem } from './SROrderRecordItem';
import { useDoneOnly } from './useDoneOnly';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tab: { flex: 1 },
    rule: { marginTop: 12, marginHorizontal: 12 },
    filter: {
      minHeight: 52,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    filterText: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
  });

/**
 * Sent as the status when the switch is on. When it is off no status is sent, which asks for
 * records of every status.
 */
const DONE = 'done';
/**
 * Names a record both for the paging and for the list's keys. It stands outside the components, so
 * it is the same function on each render.
 */
const idOf = ({ recordId }: RebalanceRecord): string => recordId;

/** Records of what the bot did, the latest first. With `status`, only records of that status. */
function useRecords(status: string | undefined) {
  const api = useTradeAPI();
  const { id: orderId, orderType, quote } = useRebalanceDetail().bot;
  // Reads one page and renames its records to the `items` that the paging takes. The token of one
  // page asks for the next; it is missing when the list is read from its beginning. The function
  // stays the same between renders until the bot's data, the API or the filter changes, so a new
  // filter also means a new reader.
  const read = useCallback(
    (nextPageToken?: string) =>
      api
        .querySROrderRecords({ orderId, orderType, quote, nextPageToken, status })
        .pipe(map((page) => ({ items: page.records, nextPageToken: page.nextPageToken }))),
    [api, orderId, orderType, quote, status],
  );
  const news = useNewsOfBot(orderId);
  return useTokenPages({ read, idOf, news });
}

/**
 * A component of its own, so that its hooks, and with them the requests, start only once the
 * filter is known.
 */
function RecordList({ doneOnly }: { doneOnly: boolean }) {
  const { quote } = useRebalanceDetail().bot;
  const records = useRecords(doneOnly ? DONE : undefined);
  return (
    <CommonRefreshList
      {...records}
      keyExtractor={idOf}
      renderItem={({ item }) => <SROrderRecordItem item={item} quote={quote} />}
      ItemSeparatorComponent={null}
    />
  );
}

/** Tab with the bot's rule and the records of what it did. */
export function SROrderRecordsTab() {
  const styles = useStyle(createStyles);
  const desk = useDesk();
  const { $st } = desk;
  const { bot, rule } = useRebalanceDetail();
  // Has three states: undefined while the choice for this bot isn't known, then true or false.
  // While it is undefined the switch is disabled and reads as off, and a loading view takes the
  // place of the list.
  const [doneOnly, setDoneOnly] = useDoneOnly(bot.id);
  const line = ruleLine(rule, $st);
  // Decides only whether the rule can be tapped; its text is shown either way.
  const canChange = useCanChange(bot);
  const changeRule = () => openRulesSheet(bot, desk);
  return (
    <View testID={rebalanceDetailIds.records} style={styles.tab}>
      <View style={styles.rule}>
        {line && <CardTip testID={rebalanceDetailIds.rule} text={line} onPress={canChange ? changeRule : undefined} />}
      </View>
      <View style={styles.filter}>
        <Text style={styles.filterText}>{$st('sr_filter_none_rebalance')}</Text>
        <ZorvikSwitch
          testID={rebalanceDetailIds.doneOnly}
          accessibilityLabel={$st('sr_filter_none_rebalance')}
          disabled={doneOnly === undefined}
          value={doneOnly === true}
          onValueChange={setDoneOnly}
        />
      </View>
      {/* The key makes a new list for each filter: records of the old one mustn't stay when the new request fails. */}
      {doneOnly === undefined ? <LoadingView /> : <RecordList key={String(doneOnly)} doneOnly={doneOnly} />}
    </View>
  );
}
