/*
 * Builds the tab view for buying, selling and converting on a material top-tab navigator whose
 * usual bar is replaced by Head. The navigator owns the state, and Head reads the open route from
 * it to tell the link and the history button which page they belong to. The link leads from the
 * identity prompt to the coin list, then to the coin chooser and at last to the deposit page.
 */
import { createMaterialTopTabNavigator, type MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { Platform, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { dwCoins, oneOfEachCoin } from '@/core/wallet/dwCoins';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { TopTabPage } from '@/ui/tabs/TopTabPage';
import { Text } from '@/ui/text/Text';
import BuyTabScreen from '../buy/BuyTabScreen';
import ConvertTabScreen from '../convert/ConvertTabScreen';
import SellTabScreen from '../convert/SellTabScreen';
import { BuySellScreenName } from '../routes';
import { buySellIds } from '../testIds';
import { useKycPromptSheet } from '../useKycPromptSheet';
import { HistoryButton } from './HistoryButton';
import { PillTabs } from './PillTabs';

const { buy, sell, convert } = BuySellScreenName;

/**
 * Head looks the open route up here, which turns the navigator's plain string into one of the
 * known screen names.
 */
const SCREENS = [buy, sell, convert];

const Tab = createMaterialTopTabNavigator();

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { minHeight: 36, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 6 },
    tipText: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    history: { marginLeft: 'auto', marginRight: -16 },
    scene: { backgroundColor: 'transparent' },
  });

/** Link for users who have crypto elsewhere, and can receive it here. */
function ReceiveTip({ page }: { page: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { kycPromptProxy } = useKycPromptSheet();
  // Runs once the coins are read. The chooser hands its choice back through onResult, and that
  // opens the deposit page for the chosen coin.
  const choose = (coins: readonly DWCoinInfo[]) =>
    navigate(MainRouterName.dwCoinSelect, {
      from: 'BUY_SELL',
      coinNameList: oneOfEachCoin(coins),
      onResult: ({ coinName }) => navigate(MainRouterName.Deposit, { currentCoin: coinName }),
    });
  const open = () => {
    // Reported before the identity prompt, so a tap counts even if the user goes no further.
    void ReportManager.report('app_buy_sell_deposit', { value: page });
    // The coins are read inside the callback, so nothing is loaded until the prompt lets the user
    // go on. If reading fails, a toast tells it and the chooser doesn't open.
    kycPromptProxy(() => void ProgressHud.during(dwCoins.value).subscribe({ next: choose, error: toastError }));
  };
  return (
    <TouchableOpacity testID={buySellIds.receive} style={styles.tip} onPress={open}>
      <Icon name="info" size={14} color={theme.accentSub} />
      <Text style={styles.tipText}>{$st('buy_sell_tab_receive_tip')}</Text>
      <Icon name="chevronRight" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

function Head({ state, navigation }: MaterialTopTabBarProps) {
  const styles = useStyle(createStyles);
  // Without a userId nobody is signed in, and the row has no history button.
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  // A route that isn't in the list counts as buying, so the link and the button have a valid
  // screen in any case.
  const screen = SCREENS.find((name) => name === state.routes[state.index]?.name) ?? buy;
  return (
    <View>
      <ReceiveTip page={screen} />
      <PillTabs
        state={state}
        navigation={navigation}
        onOpen={(name) => void ReportManager.report('buycrypto_mode_switch', { type: name.toLowerCase() })}
      >
        {isSignedIn && (
          <View style={styles.history}>
            <HistoryButton screen={screen} />
          </View>
        )}
      </PillTabs>
    </View>
  );
}

/** The simple view of the BUY_SELL tab: buying, selling and converting, each on a page of its own. */
export function BaseView() {
  const styles = useStyle(createStyles);
  // With lazy, a page is first rendered when it is opened. With backBehavior "none", going back
  // doesn't step through the tabs that were open before.
  return (
    <Tab.Navigator
      backBehavior="none"
      // In browsers, "auto" would take the focus from the field whenever the page's width changes. Nor is it needed
      // there, since the keyboard closes by itself.
      keyboardDismissMode={Platform.OS === 'web' ? 'on-drag' : 'auto'}
      tabBar={(props) => <Head {...props} />}
      screenLayout={(page) => <TopTabPage {...page} />}
      screenOptions={{ lazy: true, sceneStyle: styles.scene }}
    >
      <Tab.Screen name={buy} component={BuyTabScreen} />
      <Tab.Screen name={sell} component={SellTabScreen} />
      <Tab.Screen name={convert} component={ConvertTabScreen} />
    </Tab.Navigator>
  );
}
