/*
 * Lets the user choose a spot market from lists split by quote coin, or by search.
 * `useCoinTabManager` gives the tabs and the selected index, and the lists share one map of
 * tickers. Taps in a list and choices in the search both end in `pick`, which closes the page and
 * hands over the market. Until prices and tabs are ready, a placeholder takes the place of the
 * pager.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { TickerPageName } from '@/core/market/marketVocabulary';
import { useCoinTabManager } from '@/core/market/quoteTabs';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { usePageSymbols } from '@/core/market/symbolListHooks';
import { useAllTicker } from '@/core/market/tickerHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap } from '@/lib/quotation/ticker';
import { NavigationHeader, NavigationRight } from '@/ui/headers/NavigationHeader';
import { headerIds } from '@/ui/headers/testIds';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { ItemList, type PickerListProps } from '../picker/ItemList';
import { SymbolPickPage } from '../picker/SymbolPickPage';

/**
 * One fixed array for all renders. A literal as the default would be a new array each time and
 * look like a change to the hook and the pages that receive it.
 */
const ALL_QUOTES: readonly string[] = [];
/**
 * Shared for the same reason: lists without tickers get an identical map in every render.
 */
const NO_TICKERS: TickerMap = new Map();

const styles = StyleSheet.create({ page: { flex: 1 } });

function SymbolPickerList(props: PickerListProps) {
  // Each tab needs the symbols of its own key. A hook can't be called in the loop over the tabs,
  // so this component calls it once for each list.
  const symbols = usePageSymbols(props.pageKey);
  return symbols ? <ItemList {...props} symbols={symbols} /> : <MarketsPending />;
}

/** Page that chooses a spot market, either for the page that opened it or as the pair that the app trades. */
export default function SymbolPickerPage() {
  const { requiredQuotes = ALL_QUOTES, onSymbolPickResult, tab } = useRouteParams<'symbolPicker'>();
  const theme = useTheme();
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const isFocused = usePageFocused();
  const [index, setIndex, tabs] = useCoinTabManager(requiredQuotes, tab);
  const tickers = useAllTicker(isFocused, true, true);
  // A single tab isn't enough to show the pager, even when the prices are there.
  const isReady = useKnownOrLate(tickers !== undefined) && tabs.length > 1;

  const pick = useCallback(
    (symbol: SymbolRecord) => {
      // Only the first tap counts: another one can come while the page closes.
      if (!navigation.isFocused()) return;
      // Closing comes first. From then on the page is no longer focused, which makes the check
      // above stop further taps, and a page that the callback opens isn't taken away by this
      // `goBack`.
      navigation.goBack();
      // A caller's callback replaces the default completely: the pair that the app trades changes
      // only when no callback was given.
      (onSymbolPickResult ?? changeExchangeSymbolInfo)(symbol);
    },
    [navigation, onSymbolPickResult],
  );
  // The search closes before it calls `pick`. So the picker is in front again, and closes too.
  const search = () => navigate(MainRouterName.SymbolSearch, { fromSpot: true, requiredQuotes, onSelect: pick });
  // Looks the tab up by its key, since its position depends on the tabs offered. If there is no
  // such tab, the pager stays where it is.
  const showDollars = () => {
    const dollars = tabs.find(({ key }) => key === TickerPageName.USD);
    if (dollars) setIndex(dollars.index);
  };

  // Built in every render, also before the page is ready, so the tickers can still be `undefined`
  // here.
  const list = { tickers: tickers ?? NO_TICKERS, onItemClick: pick };
  // Besides the shared props, the tab with the key `PICKS` learns whether it is in front and which
  // quotes are allowed, and it can send the user to the dollar tab. The other tabs get only their
  // key, the tickers and `pick`.
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.bg }]}>
      <NavigationHeader
        title={$st('symbol_picker_title')}
        rightComponent={
          <NavigationRight
            icon="search"
            testID={headerIds.search}
            accessibilityLabel={$st('search')}
            onPress={search}
          />
        }
      />
      {isReady ? (
        <IndicatorViewPager
          page={index}
          onPageSelected={({ position }) => setIndex(position)}
          indicator={<PageTitles titles={tabs.map(({ title }) => title)} />}
        >
          {tabs.map(({ key, index: position }) =>
            key === TickerPageName.PICKS ? (
              <SymbolPickPage
                key={key}
                pageKey={key}
                {...list}
                isActive={isFocused && position === index}
                requiredQuotes={requiredQuotes}
                onAddOtherPairs={showDollars}
              />
            ) : (
              <SymbolPickerList key={key} pageKey={key} {...list} />
            ),
          )}
        </IndicatorViewPager>
      ) : (
        <MarketsPending />
      )}
    </View>
  );
}
