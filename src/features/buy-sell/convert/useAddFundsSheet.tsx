/*
 * Offers ways to get more of one coin in a sheet: buying it, depositing, or receiving it from
 * elsewhere. A page calls the hook while it draws and `showAddFundsSheet` later, with the coin
 * that is short. Users who aren't signed in go to the sign-in page instead. For others the ways
 * are built for that coin and drawn as buttons, whose press reports the choice, closes the sheet
 * and starts the way. Receiving first passes the identity gate, then looks the coin up among those
 * that can be deposited.
 */
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useFreshKycData } from '@/core/account/kycData';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { dwCoins } from '@/core/wallet/dwCoins';
import { useDWKycStatus, useKycGate, useSSNCallback } from '@/features/identity';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { isSoldForDollars } from '../buy/buyCoins';
import { BuySellScreenName, openBuySell } from '../routes';
import { convertIds } from './testIds';

const DOLLAR = 'USD';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    ways: { flexDirection: 'row', paddingTop: 8, paddingBottom: 24 },
    way: { flex: 1, alignItems: 'center', gap: 8 },
    picture: {
      width: 48,
      height: 48,
      borderRadius: 24,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    label: { fontSize: 12, lineHeight: 17, fontWeight: '700', textAlign: 'center', color: theme.accent },
  });

interface Way {
  /**
   * Serves as the list key and as the end of the button's test ID, so it must be unique among the
   * ways.
   */
  name: string;
  icon: IconName;
  text: string;
  event: AppReportEventName;
  /**
   * Runs after the sheet has been told to close, and its result isn't awaited. A way that can fail
   * must therefore handle its own errors.
   */
  go: () => void;
}

function Ways({ ways, onClose }: { ways: readonly Way[]; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The identity hooks are called here and not in `useAddFundsSheet`, so they run when the sheet's
  // content is drawn and not on each page that could open it.
  useFreshKycData();
  // The tips appear above the ways only while verification is needed and isn't already under
  // review. The ways themselves stay usable in both cases.
  const { needKyc, isKYCReviewing, kycTips } = useDWKycStatus({
    pageName: 'deposit',
    onKycTipsPress: useSSNCallback(),
    onTipsPressCallback: onClose,
  });
  return (
    <View>
      {needKyc && !isKYCReviewing && kycTips}
      <View style={styles.ways}>
        {ways.map(({ name, icon, text, event, go }) => (
          <TouchableOpacity
            key={name}
            testID={convertIds.addFunds(name)}
            style={styles.way}
            onPress={() => {
              // The order matters: closing comes before `go`, because a way may open a page or
              // another sheet, which shouldn't have to share the screen with this one.
              void ReportManager.report(event);
              onClose();
              go();
            }}
          >
            <View style={styles.picture}>
              <Icon name={icon} size={22} color={theme.primary} />
            </View>
            <Text style={styles.label}>{text}</Text>
          </TouchableOpacity>
        ))}
      </View>
    </View>
  );
}

/** Opens a sheet with ways to get more of a coin. */
export function useAddFundsSheet(): { showAddFundsSheet: (coin: string) => void } {
  const $st = useStr();
  const sheet = useSheetWithUI();
  // A user ID of undefined means signed out. The value follows the store, so the check at the next
  // press uses the current account.
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const goToSignIn = useGotoSignInOrSignUp();
  const { showDepositSheet } = useDepositWithdrawSheet();
  const whenVerified = useKycGate();

  /**
   * Opens the page with the deposit address of a coin. Coins that are sent to the address of another coin are lost, so
   * only dollars are replaced by USDT.
   */
  const receive = async (coin: string) => {
    // For "USD" the coin list is searched for "USDT", and the deposit page opens with "USDT" too.
    // "BTC" stays "BTC".
    const currentCoin = coin === DOLLAR ? 'USDT' : coin;
    try {
      // Takes the first list that the stream gives and then lets go of it. A stream that fails, or
      // ends without a list, throws here and is shown as an error toast.
      const coins = await firstValueFrom(ProgressHud.during(dwCoins.value));
      // A coin that is missing from the list is treated like one whose deposits are closed: the
      // user gets a message and stays where they are.
      const canCome = coins.some(({ coinName, supportDeposit }) => coinName === currentCoin && supportDeposit);
      if (canCome) navigate(MainRouterName.Deposit, { currentCoin });
      else toast($st('add_funds_no_deposit', { coin: parseBaseDisplay(currentCoin) }));
    } catch (error) {
      toastError(error);
    }
  };
  const waysFor = (coin: string): Way[] => [
    ...(isSoldForDollars(coin)
      ? [
          {
            name: 'buy',
            icon: 'card' as const,
            text: $st('add_funds_way_buy', { coin: parseBaseDisplay(coin) }),
            event: AppReportEventName.add_funds_buy_crypto,
            go: () => openBuySell(BuySellScreenName.buy, { to: coin, source: 'add_funds_sheet' }),
          },
        ]
      : []),
    {
      name: 'deposit',
      icon: 'bank',
      text: $st('add_funds_way_deposit'),
      event: AppReportEventName.add_funds_deposit,
      go: showDepositSheet,
    },
    {
      name: 'receive',
      icon: 'qrCode',
      text: $st('add_funds_way_receive'),
      event: AppReportEventName.add_funds_receive_crypto,
      // `receive` catches its own errors, so dropping its promise leaves no rejection unhandled.
      go: () => whenVerified(() => void receive(coin)),
    },
  ];
  return {
    showAddFundsSheet: (coin) => {
      // The coin isn't kept for after the sign-in, so the user has to ask for the sheet again.
      if (!isSignedIn) {
        goToSignIn({ params: { lastScreen: 'wallet' } });
        return;
      }
      sheet.open({
        title: $st('balance_add_funds'),
        getContent: ({ onClose }) => <Ways ways={waysFor(coin)} onClose={onClose} />,
      });
    },
  };
}
