import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TitledPage } from '@/ui/layout/TitledPage';
import { TopTabBar } from '@/ui/tabs/TopTabBar';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import { HeaderEye } from '../parts/HeaderEye';
import { PlaceList } from '../parts/PlaceList';
import { AssetsPage } from '../summary/AssetsPage';
import { assetsIds } from '../testIds';

const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) => StyleSheet.create({ scene: { backgroundColor: theme.bgSub } });

/** Page with all the user's money: one tab sums it up in figures, the other lists it by place. */
export default function WalletPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { tab = 'spot' } = useRouteParams<'WalletPage'>();
  return (
    <TitledPage title={$st('assets_title')} rightComponent={<HeaderEye />}>
      <Tab.Navigator
        backBehavior="none"
        initialRouteName={tab}
        tabBar={(props) => <TopTabBar {...props} />}
        screenLayout={(page) => <TopTabPage {...page} />}
        screenOptions={{ lazy: true, sceneStyle: styles.scene }}
      >
        <Tab.Screen
          name="all"
          component={AssetsPage}
          options={{ title: $st('wallet_page_summary'), tabBarButtonTestID: assetsIds.tab('all') }}
        />
        <Tab.Screen
          name="spot"
          component={PlaceList}
          options={{ title: $st('wallet_page_detail'), tabBarButtonTestID: assetsIds.tab('spot') }}
        />
      </Tab.Navigator>
    </TitledPage>
  );
}
