/*
 * Shows the entry page of dual investments as one scrolling list: a row about the user's own
 * investments, the groups of products on offer, and rows that lead to further pages. The groups
 * and the user's orders are read by separate hooks, so the own row has its text whether or not the
 * groups have arrived. Pulling the list down reloads the groups alone, and its spinner follows
 * that same read. A press on a group hands the whole group to the details page as a route
 * parameter.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { isSettled } from '@/lib/earn/dualFigures';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { WayRow } from '@/ui/rows/WayRow';
import { Text } from '@/ui/text/Text';
import { useOrderList } from '../orders/useOrderList';
import { usePlanMoney } from '../orders/usePlanMoney';
import { DualCoinFMGroupCard } from '../products/GroupCard';
import { dualIds } from '../testIds';

const GROUPS_HEIGHT = 240;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, paddingBottom: 40, gap: 12 },
    title: { marginTop: 8, paddingHorizontal: 4, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    text: { paddingHorizontal: 4, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * The reload signal from useOwnLive is passed into followByReading, which ties the page's pull to
 * refresh to this read. The name is the label that this read goes by.
 */
const useDualShowProducts = () =>
  useOwnLive('dual groups', (reloads) =>
    followByReading({
      name: 'queryDualShowGroup',
      // Puts the groups in ascending order of their sort number, so 3, 1, 2 is shown as 1, 2, 3.
      // The sort changes the received array itself and returns that same array, so nothing else
      // should count on the order in which it arrived.
      read: () => DCMV2.queryDualShowGroup().pipe(map((groups) => groups.sort((a, b) => a.sort - b.sort))),
      reloads,
    }),
  );

/** Text about what the user has: money in plans, or how many investments are running or can be collected. */
function useOwnText(): string {
  const $st = useStr();
  const { data } = useOrderList();
  // The plan money is worked out from the same order list that is counted below, so both parts of
  // the text rest on one reading.
  const inPlans = usePlanMoney(data);
  // Money in plans comes first: as soon as there is an amount to show, the orders are not counted
  // at all.
  if (inPlans) return $st('dual_own_plans', { amount: inPlans });
  if (!data || (data.length === 0 && inPlans === undefined)) return $st('dual_own_text');
  // Settled orders go before running ones. With five orders of which two are settled, the text
  // speaks of 2 to collect and leaves out the other three; with none settled it speaks of 5
  // running.
  const due = data.filter(isSettled).length;
  return due > 0 ? $st('dual_own_due', { count: due }) : $st('dual_own_running', { count: data.length });
}

/** Home page of dual investments: the user's investments, their profit, and everything on offer. */
export default function DualHomePage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const groups = useDualShowProducts();
  const ownText = useOwnText();
  // The key of a group card joins base, currency and dual_type, because the same pair of coins can
  // be offered in both directions. Two groups that agree in all three would clash as React keys.
  return (
    <TitledPage title={$st('dual_title')}>
      <ScrollView
        contentContainerStyle={styles.list}
        refreshControl={<RefreshControl refreshing={groups.isReloading} onRefresh={groups.reload} />}
      >
        <Text style={styles.text}>{$st('dual_home_text')}</Text>
        <WayRow
          isCard
          testID={dualIds.entry('own')}
          icon="wallet"
          title={$st('dual_orders_title')}
          text={ownText}
          onPress={() => navigate('DualOrders')}
        />
        <Text style={styles.title}>{$st('dual_products_title')}</Text>
        <Loaded of={groups} height={GROUPS_HEIGHT} empty={$st('dual_v2_coin_fm_no_product')}>
          {(list) => (
            <View style={{ gap: 12 }}>
              {list.map((group) => (
                <DualCoinFMGroupCard
                  key={`${group.base} ${group.currency} ${group.dual_type}`}
                  group={group}
                  onPress={() => navigate(MainRouterName.DualCoinFMDetails, { data: group })}
                />
              ))}
            </View>
          )}
        </Loaded>
        <WayRow
          isCard
          testID={dualIds.entry('line')}
          icon="candles"
          title={$st('dual_on_line')}
          text={$st('dual_on_line_text')}
          onPress={() => navigate('dual_investment')}
        />
        <WayRow
          isCard
          testID={dualIds.entry('takeProfit')}
          icon="trendUp"
          title={$st('dual_take_profit')}
          text={$st('dual_take_profit_text')}
          onPress={() => navigate('DualTakeProfitGroups')}
        />
        <WayRow
          isCard
          testID={dualIds.entry('earned')}
          icon="lineChart"
          title={$st('dual_earned_title')}
          text={$st('dual_earned_text')}
          onPress={() => navigate('StructuredOverviewPage')}
        />
      </ScrollView>
    </TitledPage>
  );
}
