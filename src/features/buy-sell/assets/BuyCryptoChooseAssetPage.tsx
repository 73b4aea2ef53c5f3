/*
 * Lists the coins that dollars can buy and passes the pressed one to the purchase form. The
 * markets give the order, `useNamedCoins` adds names at the same positions, and the typed text
 * decides which of these pairs become rows. A press goes through `choose`, which sets the coin
 * before it opens the form. The page's focus goes to the staking rates and to the rows, so that a
 * row behind another page stops asking for prices.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { useStakingProductList } from '@/core/staking/useStakingProductList';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { useSearchHistory } from '@/core/storage/useSearchHistory';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RowList } from '@/ui/lists/RowList';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { SearchHistory } from '@/ui/selectors/SearchHistory';
import { chooseBuyCoin, useAllUSDSymbols } from '../buy/buyCoins';
import { BuySellScreenName, openBuySell } from '../routes';
import { AssetItemWithPrice, AssetItemWithPriceHeight } from './AssetItemWithPrice';
import { ChoosePage } from './ChoosePage';
import { isFound, useNamedCoins } from './coinNames';

const styles = StyleSheet.create({ history: { paddingBottom: 12 }, empty: { paddingTop: 80 } });

const NO_COINS: readonly string[] = [];

/** Page with all coins that can be bought for dollars. The BUY_SELL tab then opens with the chosen coin. */
export default function BuyCryptoChooseAssetPage() {
  const { app_enter_from } = useRouteParams<'BuyCryptoChooseAsset'>();
  const $st = useStr();
  const navigation = useNavigation();
  const isFocused = usePageFocused();
  const [search, setSearch] = useState('');
  const { markets, hasPrices } = useAllUSDSymbols();
  const staking = useStakingProductList(isFocused);
  // The list of bases is memoized because `useNamedCoins` compares it by identity; a new array at
  // each render would build all names again.
  const coins = useNamedCoins(useMemo(() => markets?.map(({ base }) => base) ?? NO_COINS, [markets]));
  const {
    names = NO_COINS,
    remember,
    forget,
    clear,
  } = useSearchHistory(LocalStorageKey.KEY_BUY_CRYPTO_CHOOSE_ASSET_SEARCH_HISTORY);
  // Reports the entry once for each value of `app_enter_from`, and not at all when the page was
  // opened without one.
  useEffect(() => {
    if (app_enter_from) void ReportManager.report(AppReportEventName.buycrypto_enter, { app_enter_from });
  }, [app_enter_from]);

  const choose = useCallback(
    (coin: string) => {
      // Only the first press counts, also while the page still closes.
      if (!navigation.isFocused()) return;
      // The chosen coin is remembered, not the typed text, and a press in the unfiltered list
      // leaves the history alone.
      if (search !== '') remember(coin);
      chooseBuyCoin(coin);
      openBuySell(BuySellScreenName.buy, { source: 'chooseAsset' });
    },
    [navigation, search, remember],
  );

  const list = () => {
    if (!markets) return <MarketsPending />;
    // `place` joins a market to its names, which works because `coins` is mapped from `markets` in
    // the same order. Sorting or filtering one of them alone would put wrong names on rows.
    const rows = markets.flatMap((symbol, place) => {
      const named = coins[place];
      return named && isFound(named, search) ? [{ symbol, named }] : [];
    });
    if (rows.length === 0)
      return <ListEmptyView isAnswer text={$st('sell_crypto_no_crypto_assets')} style={styles.empty} />;
    // Looks in the filtered rows, so the history shrinks with the list while the user types, and
    // coins that are no longer sold drop out of it.
    const recent = names.filter((name) => rows.some(({ symbol }) => symbol.base === name));
    // The search text is the key, so each new text mounts a fresh list instead of keeping the
    // scroll position of the earlier rows.
    return (
      <RowList
        key={search}
        rows={rows}
        rowHeight={AssetItemWithPriceHeight}
        header={
          recent.length > 0 ? (
            <View style={styles.history}>
              <SearchHistory
                title={$st('market_buy_crypto_history_search')}
                names={recent}
                nameOf={parseBaseDisplay}
                onPress={choose}
                onForget={forget}
                onClear={clear}
              />
            </View>
          ) : undefined
        }
        renderRow={({ symbol, named }, isVisible) => (
          <AssetItemWithPrice
            symbol={symbol}
            named={named}
            staking={staking?.get(symbol.base)?.apr}
            isVisible={isVisible && isFocused}
            hasPrice={hasPrices}
            onPress={choose}
          />
        )}
      />
    );
  };
  return <ChoosePage onSearch={setSearch}>{list()}</ChoosePage>;
}
