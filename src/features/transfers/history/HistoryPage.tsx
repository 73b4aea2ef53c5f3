/*
 * Page with one tab for deposits and one for withdrawals, each holding a pager of record lists.
 * The route's parameters pick the first tab and the first list; after that, the page keeps the
 * chosen list in its own state and shares it between the tabs. A list that only deposits have,
 * such as a reward, makes the withdrawals fall back to their first list.
 */
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TitledPage } from '@/ui/layout/TitledPage';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import { TransactionRouterName } from '../routes';
import { historyIds } from '../testIds';
import { RecordPages } from './RecordPages';

/**
 * Created once, outside the component: a navigator made during rendering would be a new component
 * type each time, and its tabs would lose their state.
 */
const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) => StyleSheet.create({ scene: { backgroundColor: theme.bgSub } });

const { depositRecord, withdrawRecord } = TransactionRouterName;

/** History of deposits and withdrawals: dollars, coins and rewards. */
export default function HistoryPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Any screen but the withdrawals opens the deposits. Only the deposits receive the default
  // channel.
  const { screen, subScreenActivity, defaultChannel } = useRouteParams<'dwHistory'>();
  // The list that is chosen for deposits is chosen for withdrawals, too.
  const [chosen, choose] = useState(subScreenActivity);
  // The tabs render through functions, so that a new choice reaches both as props. With no back
  // behavior, going back leaves the page instead of returning to the first tab.
  return (
    <TitledPage title={$st('history_title')}>
      <Tab.Navigator
        backBehavior="none"
        initialRouteName={screen === withdrawRecord ? withdrawRecord : depositRecord}
        tabBar={(props) => <TopTabBar {...props} />}
        screenLayout={(page) => <TopTabPage {...page} />}
        // A swipe changes the list within a tab, so it doesn't change the tab.
        screenOptions={{ lazy: true, swipeEnabled: false, sceneStyle: styles.scene }}
      >
        <Tab.Screen
          name={depositRecord}
          options={{ title: $st('balance_transaction_deposit_title'), tabBarButtonTestID: historyIds.tab('deposit') }}
        >
          {() => <RecordPages type="deposit" chosen={chosen} onChoose={choose} defaultChannel={defaultChannel} />}
        </Tab.Screen>
        <Tab.Screen
          name={withdrawRecord}
          options={{ title: $st('balance_transaction_withdraw_title'), tabBarButtonTestID: historyIds.tab('withdraw') }}
        >
          {() => <RecordPages type="withdraw" chosen={chosen} onChoose={choose} />}
        </Tab.Screen>
      </Tab.Navigator>
    </TitledPage>
  );
}
