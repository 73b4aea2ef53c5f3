/*
 * Lets the user tick balances and changes them into USDT in one request, after a question that
 * shows worth, fee and proceeds. CoinList owns the ticks and derives the chosen coins and their
 * sum from the latest balances in each render. useSmallSwap takes that sum, asks for confirmation
 * and sends it, then has the balances refreshed however the request ended. Rows hold their places
 * while prices move, and ticks are stored by name, so both outlast new balance data.
 */
import { memo, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useHandedOn } from '@/lib/common/streamHooks';
import { SMALL_BALANCE_FEE } from '@/lib/trade/wireOneStep';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useSpotBalances } from '../assets/sellableAssets';
import { convertIds } from '../convert/testIds';
import { useKycPromptSheet } from '../useKycPromptSheet';
import {
  convertibleCoins,
  SMALL,
  type SmallCoin,
  type SmallSum,
  smallOnes,
  sumOf,
  TARGET,
  worthOf,
} from './smallBalances';

/**
 * Row height and gap are used twice, in the styles and in the height that RowList is given: 64 + 8
 * = 72. Both must change together, or the list would reckon with rows of another size than it
 * draws.
 */
const ROW = 64;
const GAP = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    history: { height: 44, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
    head: { paddingHorizontal: 16, paddingBottom: 4, flexDirection: 'row', alignItems: 'center', gap: 12 },
    headText: { flex: 1, fontSize: 13, lineHeight: 19, color: theme.accentSub },
    // As wide as its longest text: otherwise the text beside it would break into other lines, and move the list.
    all: { minWidth: 136, minHeight: 44, alignItems: 'flex-end' },
    allButton: { minHeight: 44, justifyContent: 'center' },
    allText: { fontSize: 14, fontWeight: '700', color: theme.primary },
    row: {
      height: ROW,
      marginHorizontal: 16,
      marginTop: GAP,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      backgroundColor: theme.card,
    },
    name: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    figures: { flexShrink: 1, alignItems: 'flex-end' },
    worth: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    amount: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    box: {
      width: 22,
      height: 22,
      borderRadius: 11,
      borderWidth: 1.5,
      borderColor: theme.secondary,
      alignItems: 'center',
      justifyContent: 'center',
    },
    ticked: { borderColor: theme.zorvik, backgroundColor: theme.zorvik },
    foot: { padding: 16, gap: 8, backgroundColor: theme.bg },
    sum: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: theme.accentSub },
  });

/**
 * The row hands its coin's name to `onPress`, so that one function can serve the whole list.
 */
interface RowProps {
  coin: SmallCoin;
  isTicked: boolean;
  onPress: (coin: string) => void;
}

/**
 * The memo pays off only while `onPress` stays the same function, which is why CoinList wraps it
 * in useCallback.
 */
const CoinRow = memo(function CoinRow({ coin, isTicked, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Without a price the row can't be pressed and shows a text in place of the worth, because the
  // coin could not be counted in the sum.
  const { base, baseDisplay, available, USDPrice } = coin;
  return (
    <TouchableOpacity
      testID={convertIds.smallCoin(base)}
      accessibilityRole="checkbox"
      accessibilityState={{ checked: isTicked }}
      disabled={!USDPrice}
      style={styles.row}
      onPress={() => onPress(base)}
    >
      <IconCoinMarket target={base} size={24} />
      <Text style={styles.name}>{baseDisplay}</Text>
      <View style={styles.figures}>
        <Text style={styles.worth}>
          {USDPrice ? amountText(SafeDecimal.mul(available, USDPrice), 'USD', { money: true }) : $st('small_no_price')}
        </Text>
        <Text style={styles.amount}>{amountText(available, baseDisplay)}</Text>
      </View>
      <View style={[styles.box, isTicked && styles.ticked]}>
        {isTicked && <Icon name="check" size={14} color="#FFFFFF" />}
      </View>
    </TouchableOpacity>
  );
});

const NAMED = 3;

/** Names the most valuable coins, so that nobody gives one away among others without seeing it. */
function namesOf(coins: readonly SmallCoin[], $st: Translate): string {
  const names = coins.map(({ baseDisplay }) => baseDisplay);
  // Of five coins, three are named and the count is 2. With three or fewer it is zero or negative,
  // and the names stand alone.
  const count = names.length - NAMED;
  const first = names.slice(0, NAMED).join(', ');
  return count > 0 ? $st('small_coins_more', { coins: first, count }) : first;
}

/** Changes the ticked coins into USDT, at what they are worth now. */
function useSmallSwap(sum: SmallSum, onDone: () => void) {
  const $st = useStr();
  const api = useTradeAPI();
  // Passes the newest sum on to the question while it is open, so that its figures can follow the
  // prices.
  const live = useHandedOn(sum);
  const { kycPromptProxy } = useKycPromptSheet();
  const [, run] = useOneAttempt();
  // Answers whether the question can close: false only after a clear refusal, when trying again
  // can't change the coins twice.
  const send = async ({ coins, received }: SmallSum): Promise<boolean> => {
    try {
      // The request names the coins without their amounts, and adds the proceeds that the question
      // showed.
      const made = await firstValueFrom(
        api.convertSmallBalances(
          coins.map(({ base }) => base),
          received,
        ),
      );
      // Adds up what the answer reports for the coins, not the estimate from before: 1.2 and 0.8
      // are told as 2 USDT.
      const got = SafeDecimal.sum(made.map(({ targetAmount }) => targetAmount));
      toast($st('small_done', { amount: amountText(got, TARGET, { exact: true }) }));
      return true;
    } catch (error) {
      // A refusal leaves the question open for another try. With an unknown outcome the coins may
      // already be changed, so the user is sent to the history instead.
      if (!isOutcomeUnknown(error)) {
        toastError(error);
        return false;
      }
      tellOutcomeUnknown({
        title: $st('convert_unknown_title'),
        text: $st('small_unknown'),
        check: { text: $st('one_step_history'), open: () => navigate(MainRouterName.AssetSwapRecords) },
      });
      return true;
    } finally {
      // Runs after success, refusal and unknown outcome alike, since even a request without an
      // answer may have changed the balances.
      BalanceProvider.instance.notifyRefreshBalance();
    }
  };
  const ask = async () => {
    // Text and request are built from the same `now`, so what is sent matches what is listed.
    // Without a newer sum, the one from the press of the button is used.
    const isSent = await confirmMoney((now = sum) => {
      // The rate is a fraction: 0.01 would go in as 1 percent.
      const fee = percentText(SafeDecimal.mul(SMALL_BALANCE_FEE, 100));
      return {
        title: $st('spot_balance_small_asset_transfer_confirm', { count: now.coins.length }),
        leaves: namesOf(now.coins, $st),
        facts: [
          {
            name: 'worth',
            title: $st('spot_balance_small_asset_quantity'),
            value: amountText(now.worth, 'USD', { money: true }),
          },
          { name: 'fee', title: $st('convert_fee', { fee }), value: amountText(now.fee, TARGET) },
          { name: 'get', title: $st('convert_get'), value: amountText(now.received, TARGET, { exact: true }) },
          ...now.coins.map((coin) => ({
            name: coin.base,
            title: amountText(coin.available, coin.baseDisplay, { exact: true }),
            value: amountText(worthOf(coin), 'USD', { money: true }),
          })),
        ],
        notes: [$st('small_note')],
        action: $st('convert_submit'),
        isReady: now.coins.length > 0,
        send: () => send(now),
      };
    }, live);
    // The ticks are cleared only after sending, so a user who backs out finds the choice
    // unchanged.
    if (isSent) onDone();
  };
  // An empty choice is caught first, so nobody is led through the KYC prompt for nothing.
  return () => (sum.coins.length > 0 ? kycPromptProxy(() => run(ask)) : toast($st('small_choose')));
}

/**
 * Keeps the rows in their places: otherwise a tick could land on a coin that a new price has moved there. A coin that
 * comes later stands at the end, as does one that has had no price yet to be sorted by.
 */
function useKeptPlaces(sorted: readonly SmallCoin[]): readonly SmallCoin[] {
  const [places, setPlaces] = useState<readonly string[]>([]);
  const isPlaced = ({ base }: SmallCoin) => places.includes(base);
  // Looks each kept name up in the new list, which gives the row its current figures and drops
  // coins that have gone.
  const placed = places.flatMap((place) => sorted.find(({ base }) => base === place) ?? []);
  // With places A, B and a new list C, B, A, the rows are A, B, C.
  const coins = [...placed, ...sorted.filter((coin) => !isPlaced(coin))];
  // A coin without a price gets no place yet, but one that already has a place keeps it if its
  // price goes missing.
  const taken = coins.filter((coin) => coin.USDPrice || isPlaced(coin)).map(({ base }) => base);
  // The arrays are new in each render, so their contents are compared as text. Comparing the
  // arrays themselves would set the state again and again.
  if (String(taken) !== String(places)) setPlaces(taken);
  return coins;
}

function CoinList({ sorted }: { sorted: readonly SmallCoin[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  const coins = useKeptPlaces(sorted);
  // Holds names and not coin objects, since new balances bring new objects.
  const [ticked, setTicked] = useState<readonly string[]>([]);
  const priced = coins.filter(({ USDPrice }) => USDPrice);
  // A ticked coin that disappears or loses its price drops out of the sum, but its name stays
  // ticked and counts again if the coin is back with a price. The objects are those of `coins`, on
  // which the `includes` in renderRow relies.
  const chosen = priced.filter(({ base }) => ticked.includes(base));
  const small = smallOnes(priced);
  // The check for a choice is needed because `every` is true for an empty list: with no small
  // coins and no ticks, the button would otherwise offer to clear nothing.
  const isAll = chosen.length > 0 && small.every(({ base }) => ticked.includes(base));
  const sum = sumOf(chosen);
  const submit = useSmallSwap(sum, () => setTicked([]));
  // Works on the state that React passes in, so the function can stay the same for good and still
  // see the latest ticks.
  const toggle = useCallback(
    (coin: string) =>
      setTicked((before) => (before.includes(coin) ? before.filter((each) => each !== coin) : [...before, coin])),
    [],
  );
  // Adds the small coins to the ticks that are there: A, B and small B, C become A, B, C. Clearing
  // removes the larger coins' ticks too.
  const toggleSmall = () =>
    setTicked((before) => (isAll ? [] : [...new Set([...before, ...small.map(({ base }) => base)])]));
  return (
    <>
      <View style={styles.head}>
        <Text style={styles.headText}>{$st('small_intro')}</Text>
        <View style={styles.all}>
          {(isAll || small.length > 0) && (
            <TouchableOpacity testID={convertIds.smallAll} style={styles.allButton} onPress={toggleSmall}>
              <Text style={styles.allText}>{isAll ? $st('small_none') : $st('small_all', { most: SMALL })}</Text>
            </TouchableOpacity>
          )}
        </View>
      </View>
      <RowList
        rows={coins}
        rowHeight={GAP + ROW}
        keyExtractor={({ base }) => base}
        renderRow={(coin) => <CoinRow coin={coin} isTicked={chosen.includes(coin)} onPress={toggle} />}
      />
      <View style={[styles.foot, { paddingBottom: bottom + 16 }]}>
        {chosen.length > 0 && (
          <Text style={styles.sum}>{$st('small_sum', { amount: amountText(sum.received, TARGET) })}</Text>
        )}
        <PButton block type="primary" testID={convertIds.smallSubmit} text={$st('convert_submit')} onPress={submit} />
      </View>
    </>
  );
}

/** Page that changes many balances into USDT at once, each of them as a whole. */
export default function AssetSwapPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Balances that aren't known yet are passed on as undefined, and the filter for convertible
  // coins runs only once there is data.
  const { data, ...state } = useSpotBalances();
  return (
    <TitledPage
      title={$st('small_title')}
      rightComponent={
        <TouchableOpacity
          testID={convertIds.smallHistory}
          accessibilityLabel={$st('buy_sell_history')}
          style={styles.history}
          onPress={() => navigate(MainRouterName.AssetSwapRecords)}
        >
          <Icon name="clock" size={20} color={theme.accent} />
        </TouchableOpacity>
      }
    >
      <Loaded of={{ ...state, data: data && convertibleCoins(data) }} empty={$st('small_empty')}>
        {(coins) => <CoinList sorted={coins} />}
      </Loaded>
    </TitledPage>
  );
}
