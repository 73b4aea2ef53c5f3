/*
 * Lists the coins that the user could convert into the one they lack, and opens the convert form
 * for the coin whose button is pressed. Spot balances and the market data go through
 * swappableCoins, which picks and sorts the coins. The page then keeps its own order of names, so
 * that rows show fresh figures without changing places. If nothing qualifies, it offers a deposit
 * instead.
 */
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PButton } from '@/ui/buttons/PButton';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { Loaded } from '@/ui/loading/Loaded';
import { shortAmount } from '@/ui/numbers/shortAmount';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { CoinNames } from '../assets/AssetItemWithPrice';
import { namedCoin } from '../assets/coinNames';
import { useSpotBalances } from '../assets/sellableAssets';
import { buyIds } from '../buy/testIds';
import { BuySellScreenName, openBuySell } from '../routes';
import { type SwappableCoin, swappableCoins } from './swappableCoins';

/** Points of the page's width that the rest of a row needs beside the amount. */
const OTHERS = 249;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    rows: { padding: 16, gap: 10 },
    head: { marginBottom: 4, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    row: {
      minHeight: 68,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 14,
      backgroundColor: theme.card,
      ...ownSize,
    },
    figures: { alignItems: 'flex-end' },
    main: { lineHeight: 20, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, textAlign: 'right', color: theme.accentSub },
    empty: { paddingTop: 80 },
  });

/**
 * The market's base is the coin that the user holds and its quote the one they lack, so the button
 * converts from base to quote.
 */
function TradingBNESwapListItem({ coin: { market, fullName, available } }: { coin: SwappableCoin }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, baseDisplay, quote } = market;
  const price = useTicker(base, quote)?.latest;
  // The same limit goes to the box and to the text that fits itself into it. A page 390 points
  // wide leaves 390 - 249 = 141 for the figures.
  const room = usePageWidth() - OTHERS;
  return (
    <View style={styles.row}>
      <CoinNames {...namedCoin(base, fullName)} />
      <View style={[styles.figures, { maxWidth: room }]}>
        <AutoFitText room={room} maxFontSize={14} short={shortAmount(available)} style={styles.main}>
          {amountText(available, baseDisplay)}
        </AutoFitText>
        <Text style={styles.small}>{priceWithCoin(price, parseBaseDisplay(quote), market)}</Text>
      </View>
      <PButton
        small
        testID={buyIds.swap(base)}
        text={$st('go_to_swap')}
        onPress={() => openBuySell(BuySellScreenName.convert, { from: base, to: quote })}
      />
    </View>
  );
}

/** Page with the user's coins that can be changed into the coin of which they have too little. */
export default function TradingBNESwapList() {
  const { quote = 'USDT' } = useRouteParams<'TradingBNESwapList'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const markets = useExchangeSymbolData();
  const { data, ...state } = useSpotBalances();
  // Stays undefined until both balances and markets are there, which differs from an empty list:
  // that one means that no coin qualifies.
  const coins = useMemo(() => data && markets && swappableCoins(data, quote, markets), [data, markets, quote]);
  // Prices move all the time, so the rows keep their places until a coin comes or goes.
  const [order, setOrder] = useState<readonly string[]>([]);
  // While the coins aren't known this is empty, so an order from before is dropped.
  const bases = coins?.map(({ market }) => market.base) ?? [];
  // Equal length and no unknown name mean the same coins, whatever their sequence: with ETH, SOL
  // kept, a new sequence SOL, ETH changes nothing. If XRP joins them, the whole order is taken
  // anew, by worth. A coin also goes when its worth falls to the limit of swappableCoins. The
  // condition is false again after the update, so the renders don't go round in circles.
  if (bases.length !== order.length || bases.some((base) => !order.includes(base))) setOrder(bases);
  // Takes the sequence from the kept order but the figures from the latest coins. A name whose
  // coin has gone yields an empty array, which flatMap leaves out.
  const rows = coins && order.flatMap((base) => coins.find(({ market }) => market.base === base) ?? []);
  return (
    <TitledPage title={$st('trading_balance_not_enough_swap_title', { quote: parseBaseDisplay(quote) })}>
      <Loaded
        of={{ ...state, data: rows }}
        empty={
          <ListEmptyView
            style={styles.empty}
            text={$st('trading_balance_not_enough_swap_list_available_none', { quote: parseBaseDisplay(quote) })}
            buttonText={$st('go_to_deposit')}
            onPress={() => navigate(MainRouterName.Deposit, { currentCoin: quote === 'USD' ? 'USDT' : quote })}
          />
        }
      >
        {(known) => (
          <FlatList
            style={styles.list}
            contentContainerStyle={styles.rows}
            data={known}
            keyExtractor={({ market }) => market.base}
            renderItem={({ item }) => <TradingBNESwapListItem coin={item} />}
            ListHeaderComponent={
              <Text style={styles.head}>
                {$st('trading_balance_not_enough_swap_list_head_title', { quote: parseBaseDisplay(quote) })}
              </Text>
            }
          />
        )}
      </Loaded>
    </TitledPage>
  );
}
