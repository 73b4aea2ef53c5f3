/*
 * Builds the page of one coin from two sources: the list of all coins, in which it looks up the
 * coin of the route, and the records of that coin. The whole page waits for the list, but only the
 * card with the tabs waits for the records. The trade form and the card with waiting interest both
 * get the same reload callback, which reads both sources again after a change.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import { type FundCoin, type FundRecords, lastProfit } from '@/lib/earn/fundFigures';
import { Card } from '@/ui/layout/Card';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import { FMDetailCard } from '../parts/FMDetailCard';
import { FMInAndOut } from '../parts/FMInAndOut';
import { FMOperationTip } from '../parts/FMOperationTip';
import { FMOrderIncome } from '../parts/FMOrderIncome';
import { WaitingInterest } from '../parts/WaitingInterest';
import { useFMTrading } from '../trading/FMTradingView';
import { useFMArbitrageListInfo, useFundRecords } from '../useFund';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flexGrow: 1, padding: 12, paddingBottom: 40, gap: 12 },
    empty: { paddingVertical: 32, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
  });

const RECORDS_HEIGHT = 160;

/** Records of a coin in the fund: its interest, or what the user has put in and taken out. */
function Records({ item, records, tab }: { item: FundCoin; records: FundRecords; tab: SwitchTabItem }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isInterest = tab === SwitchTabItem.left;
  const { interests, transactions } = records;
  // On the interest tab a coin with a balance isn't empty even without records, because
  // FMOrderIncome then starts with a row for the next interest. Both places must test the total
  // alike, or the tab could be blank or lack that row.
  const isEmpty = isInterest ? interests.length === 0 && !(Number(item.total) > 0) : transactions.length === 0;
  if (isEmpty) {
    return <Text style={styles.empty}>{$st(isInterest ? 'fm_arbitrage_no_interest' : 'fm_arbitrage_no_moves')}</Text>;
  }
  return isInterest ? <FMOrderIncome item={item} records={records} /> : <FMInAndOut transactions={transactions} />;
}

/** Page of a coin in the fund: the user's balance and interest there, and buttons to put coins in and take them out. */
export default function FMDetailPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { coin = '' } = useRouteParams<'FMDetailPage'>();
  // Kept here, above the area that loads, so the chosen tab stays while the records are read
  // again.
  const [tab, setTab] = useState<SwitchTabItem>(SwitchTabItem.left);
  const coins = useFMArbitrageListInfo();
  const records = useFundRecords(coin);
  const openForm = useFMTrading();
  // Both are needed: a move changes the balance, which is in the list, as well as the records.
  const reload = () => {
    coins.reload();
    records.reload();
  };
  return (
    <TitledPage title={$st('fm_arbitrage_coin', { coin })}>
      <Loaded of={coins}>
        {(list) => {
          // The record is handed on as it is in the list, not copied, because WaitingInterest
          // compares it by identity to know whether it has been read again.
          const item = list.find((each) => each.coin === coin);
          // The list can be there and still lack this coin; then a message takes the place of all
          // the cards.
          if (!item) return <ListEmptyView text={$st('fm_arbitrage_gone', { coin })} />;
          // The sign of a running refresh follows the list alone, though pulling down reads the
          // records again too. The notice stands here without tellsRule, so this page only tells
          // that the fund is closed, not the daily rule.
          return (
            <ScrollView
              contentContainerStyle={styles.page}
              refreshControl={<RefreshControl refreshing={coins.isReloading} onRefresh={reload} />}
            >
              <FMOperationTip />
              <FMDetailCard
                item={item}
                lastProfit={records.data && lastProfit(records.data.interests, now())}
                onTrade={(type) => openForm(type, { item, onChanged: reload })}
              />
              <WaitingInterest item={item} onChanged={reload} />
              <Card>
                <SwitchTabBar
                  height={44}
                  leftTitle={$st('fm_arbitrage_tab_interest')}
                  rightTitle={$st('fm_arbitrage_tab_moves')}
                  value={tab}
                  pressToSwitch={false}
                  onSelected={setTab}
                />
                <Loaded of={records} height={RECORDS_HEIGHT}>
                  {(known) => <Records item={item} records={known} tab={tab} />}
                </Loaded>
              </Card>
            </ScrollView>
          );
        }}
      </Loaded>
    </TitledPage>
  );
}
