import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { existingBotsOf, openMoreSheet, useDesk } from '@/features/bots';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { gridMore } from '../gridMore';
import { gridFacts, isPairGrid, type PairGrid } from '../pairGrid';
import { type OrderDetailEnv, OrderDetailEnvContext } from './orderDetailEnv';
import { GridProParamPage } from './params/GridProParamPage';
import { GridProPlacedPage } from './placed/GridProPlacedPage';
import { GridProDetailRouterName } from './routes';
import { gridDetailIds } from './testIds';
import { GridProTransactionPage } from './transactions/GridProTransactionPage';

const { placed, transaction, parameter } = GridProDetailRouterName;

const Tab = createMaterialTopTabNavigator();

const TABS = [
  { name: placed, component: GridProPlacedPage, title: 'grid_pro_detail_indicator_placed' },
  { name: transaction, component: GridProTransactionPage, title: 'grid_pro_detail_indicator_transaction' },
  { name: parameter, component: GridProParamPage, title: 'grid_pro_detail_indicator_parameter' },
] as const;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    scene: { backgroundColor: theme.bgSub },
  });

type TabsProps = Pick<OrderDetailEnv, 'fromCopyTrade' | 'reload'> & { bot: PairGrid };

function GridTabs({ bot, fromCopyTrade, reload }: TabsProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const symbolInfo = useSymbol(bot.base, bot.quote);
  const env = useMemo(
    () => ({ bot, grid: gridFacts(bot), symbolInfo, fromCopyTrade, reload }),
    [bot, symbolInfo, fromCopyTrade, reload],
  );
  return (
    <OrderDetailEnvContext value={env}>
      <Tab.Navigator
        backBehavior="none"
        tabBar={(props) => <TopTabBar {...props} />}
        screenOptions={{ lazy: true, sceneStyle: styles.scene }}
      >
        {TABS.map(({ name, component, title }) => (
          <Tab.Screen
            key={name}
            name={name}
            component={component}
            options={{ title: $st(title), tabBarButtonTestID: gridDetailIds.tab(name) }}
          />
        ))}
      </Tab.Navigator>
    </OrderDetailEnvContext>
  );
}

/** A grid from inside, as it works: its orders, its trades and its parameters. */
export default function GridProDetailScreen() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const {
    orderId = '',
    orderType = ExchangeOrderType.gridV4,
    orderInfo,
    fromCopyTrade = false,
  } = useRouteParams<'gridProDetail'>();
  const desk = useDesk();
  const { data, failure, reload } = useBot({ orderId, orderType });
  const bot = data?.gridOrder ?? orderInfo;
  const name = existingBotsOf(orderType)?.name;
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader
        title={bot && `${bot.baseDisplay}/${bot.quote} ${name ? $st(name) : ''}`}
        rightComponent={
          isPairGrid(bot) &&
          !fromCopyTrade && (
            <NavigationRight
              icon="more"
              testID={gridDetailIds.more}
              accessibilityLabel={$st('fsa_action_sheet_more')}
              onPress={() => openMoreSheet(gridMore(bot, desk), desk)}
            />
          )
        }
      />
      {isPairGrid(bot) && <GridTabs {...{ bot, fromCopyTrade, reload }} />}
      {!bot && (failure ? <ErrorRetryView onRetryPress={reload} /> : <LoadingView />)}
    </View>
  );
}
