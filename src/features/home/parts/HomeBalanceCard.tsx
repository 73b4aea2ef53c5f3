/*
 * Shows the user's total balance beside a small history chart, with an eye button that hides or
 * shows the figures. The total comes from the balance hooks and passes through `totalSize`, which
 * picks a font size by its length and the window's width. Presses on the title, the total and the
 * chart are reported and then open the account tab, while the eye only flips the shared setting.
 */
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceTotalInfo } from '@/core/balances/balanceHooks';
import { showBalances, useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, MainTabRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { report } from '@/core/reports/analytics';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { AssetHistoryContainer } from '@/ui/charts/AssetHistoryContainer';
import { Icon } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { TotalFigure } from '@/ui/text/TotalFigure';
import { homeIds } from '../testIds';

/**
 * Also the size used while the total is hidden or not yet known.
 */
const LARGEST = 32;
const SMALLEST = 12;
/** Characters that fit at the largest size, with the commas between thousands. */
const ROOM = 14;
/** Points of the window's width that the total can't use. */
const BESIDE = 186;

/** Font size at which a total fits into its card. Narrow windows have less room than most. */
export function totalSize(total: string, windowWidth: number): number {
  // The length counts the point and two decimals too, which is why 3 is taken off below to get the
  // digits before the point.
  const { length } = NumberCommonUtils.toFix(total, 2);
  const all = length + Math.floor((length - 3) / 3);
  const usual = all <= ROOM ? LARGEST : Math.min(SMALLEST + 0.35 * (all - ROOM), LARGEST);
  // A narrow window can lower the size further. For 124272.63 in a window of 320, the count is 11
  // characters, and 2 * (320 - 186) / 11 gives about 24.36 instead of 32.
  return Math.min(usual, (2 * (windowWidth - BESIDE)) / all);
}

/**
 * Height of the balance card. Its room is kept until the card comes, so that what stands below doesn't move away from a
 * finger.
 */
export const BALANCE_CARD_HEIGHT = 80;

/**
 * The heights add up to the fixed card height: 12 of padding, 20 for the title and 48 for the
 * total make 80. Change them together with `BALANCE_CARD_HEIGHT`.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      height: BALANCE_CARD_HEIGHT,
      paddingHorizontal: 16,
      paddingTop: 12,
      flexDirection: 'row',
      alignItems: 'center',
    },
    texts: { flex: 1, minWidth: 0 },
    row: { flexDirection: 'row', alignItems: 'center' },
    title: { fontSize: 13, lineHeight: 20, color: theme.accentSub },
    eye: { paddingHorizontal: 8 },
    total: { height: 48, flexDirection: 'row', alignItems: 'center', gap: 2, ...ownSize },
    chart: { width: 100, height: 54 },
  });

/**
 * A component of its own, so that a new balance renders this figure again and not the whole card
 * with its chart.
 */
function HomeBalanceValue({ isShown }: { isShown: boolean }) {
  const total = useBalanceTotalInfo(useApiKey(), usePageFocused())?.totalInUSD;
  const width = usePageWidth();
  const fontSize = isShown && total !== undefined ? totalSize(total, width) : LARGEST;
  return <TotalFigure total={total} isShown={isShown} fontSize={fontSize} />;
}

/** Card with the user's total balance and its history. A press opens the ACCOUNT tab. */
export function HomeBalanceCard() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const isShown = useShowsBalances();
  // Returns a press handler that carries the name to report. The total and the chart share
  // 'total_assets', so reports don't tell them apart.
  const openAccount = (pressed: string) => () => {
    report('homepage_content_click', { click_btn: pressed });
    navigate(`${MainRouterName.main}.${MainTabRouterName.ACCOUNT}`);
  };
  // Passes on the opposite of what is shown in this render. The new value comes back through
  // `useShowsBalances`.
  const flip = () => {
    report('homepage_content_click', { click_btn: 'eye' });
    showBalances(!isShown);
  };
  // The eye stands beside the title's button and not inside it, so pressing it doesn't also open
  // the account tab. Its label names what a press will do, not the present state.
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <View style={styles.row}>
          <TouchableOpacity onPress={openAccount('account')}>
            <Text style={styles.title}>{$st('home_account_balance_title')}</Text>
          </TouchableOpacity>
          <TouchableOpacity
            testID={homeIds.eye}
            accessibilityLabel={$st(isShown ? 'hide_balances' : 'show_balances')}
            hitSlop={14}
            style={styles.eye}
            onPress={flip}
          >
            <Icon name={isShown ? 'eye' : 'eyeOff'} size={16} color={theme.accentSub} />
          </TouchableOpacity>
        </View>
        <TouchableOpacity testID={homeIds.total} style={styles.total} onPress={openAccount('total_assets')}>
          <HomeBalanceValue isShown={isShown} />
          <Icon name="chevronRight" size={14} color={theme.accentSub} />
        </TouchableOpacity>
      </View>
      <TouchableOpacity
        testID={homeIds.chart}
        accessibilityLabel={$st('home_balance_chart')}
        onPress={openAccount('total_assets')}
      >
        <AssetHistoryContainer style={styles.chart} />
      </TouchableOpacity>
    </View>
  );
}
