/*
 * Shows trading pairs with the yearly return of their grids, on two tabs: suggested pairs, or a
 * list of all pairs that can be searched, filtered and sorted. The screen takes the market from
 * the account and hands it to the chosen tab. In the full list, the answer for that market and the
 * user's choices go through `shownStrategies`, and the result feeds the rows. A press on a row of
 * either tab ends in `openPair`, which changes the pair chosen in the app and leaves for the trade
 * page.
 */
import { useCallback, useMemo, useState } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useAccountInfo, useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationBackView } from '@/ui/headers/NavigationHeader';
import { SearchHeader } from '@/ui/headers/SearchHeader';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';
import { useFavouriteToggle } from '@/ui/tickers/useFavouriteToggle';
import { HomeTabBar, HomeTabType } from './HomeTabBar';
import { ROW_HEIGHT, StrategyItem } from './StrategyItem';
import { SuggestedPairs } from './SuggestedPairs';
import { ALL, categoriesOf, STARRED, type StrategyEntry, StrategySort, shownStrategies } from './strategyList';
import { strategyIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    head: { flexDirection: 'row', alignItems: 'center' },
    bar: { flexDirection: 'row', alignItems: 'center', marginTop: 6 },
    sort: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
    category: { height: 44, justifyContent: 'center', paddingHorizontal: 12 },
    name: { fontSize: 14, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.primary },
    panel: { paddingHorizontal: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    order: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    divider: { height: StyleSheet.hairlineWidth, marginLeft: 16, backgroundColor: theme.divider },
  });

/**
 * The panel lists the orders in this sequence. The value also serves as the React key and as part
 * of the test id, so it must be unique.
 */
const SORTS: readonly (readonly [StrategySort, MessageKey])[] = [
  [StrategySort.annualized, 'trade_strategy_sort_annualized'],
  [StrategySort.volume, 'trade_strategy_sort_volume'],
  [StrategySort.name, 'trade_strategy_sort_order'],
];

/**
 * The bar holds neither choice itself: the parent owns the category and the order, and gets the
 * new value through the callbacks.
 */
interface BarProps {
  categories: readonly string[];
  category: string;
  onCategory: (category: string) => void;
  sort: StrategySort;
  onSort: (sort: StrategySort) => void;
}

/** Choice of the pairs that are shown, and of their order. */
function StrategyBar({ categories, category, onCategory, sort, onSort }: BarProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Whether the panel with the orders is open concerns nobody else, so it stays in the bar.
  const [isOpen, setOpen] = useState(false);
  // `STARRED` and `ALL` are markers with translated names. Other categories are shown in capitals,
  // so `usdt` would read `USDT`, while `onCategory` still gets the name as it was.
  const nameOf = (name: string) => {
    if (name === STARRED) return $st('starred');
    return name === ALL ? $st('trade_order_category_all') : name.toUpperCase();
  };
  return (
    <View>
      <View style={styles.bar}>
        <TouchableOpacity
          testID={strategyIds.sort}
          accessibilityLabel={$st('strategy_sort')}
          aria-expanded={isOpen}
          style={styles.sort}
          onPress={() => setOpen(!isOpen)}
        >
          <Icon name="sort" size={20} />
        </TouchableOpacity>
        <ScrollView horizontal role="tablist" showsHorizontalScrollIndicator={false}>
          {categories.map((name) => (
            <TouchableOpacity
              key={name}
              testID={strategyIds.category(name)}
              accessibilityRole="tab"
              aria-selected={name === category}
              style={styles.category}
              onPress={() => onCategory(name)}
            >
              <Text style={[styles.name, name === category && styles.current]}>{nameOf(name)}</Text>
            </TouchableOpacity>
          ))}
        </ScrollView>
      </View>
      {isOpen && (
        <View role="radiogroup" style={styles.panel}>
          {SORTS.map(([value, title]) => (
            <TouchableOpacity
              key={value}
              testID={strategyIds.sortBy(value)}
              accessibilityRole="radio"
              aria-checked={value === sort}
              style={styles.order}
              onPress={() => {
                // A choice also closes the panel, even if it is the order that was already set.
                onSort(value);
                setOpen(false);
              }}
            >
              <Text style={[styles.name, value === sort && styles.current]}>{$st(title)}</Text>
              {value === sort && <Icon name="check" size={18} color={theme.primary} />}
            </TouchableOpacity>
          ))}
        </View>
      )}
    </View>
  );
}

/** Opens the list of bots, and makes the pair the one that is chosen in the app. */
function openPair(pair: PairName): void {
  // The pair is changed before the page opens, so that the trade page doesn't start with the
  // previous one.
  changeExchangeSymbolInfo(pair);
  navigate('main.TRADE');
}

/**
 * Base and quote are both needed for a unique key, since one coin can be traded against several
 * others.
 */
const keyOf = ({ base, quote }: StrategyEntry): string => `${base}/${quote}`;

/** All pairs for which the exchange has worked out a grid. */
function AllPairs({ market }: { market: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const account = useAccountInfo();
  const signIn = useGotoSignInOrSignUp();
  const flip = useFavouriteToggle();
  // The request belongs to the market, which is the key of the answer. `found.data` is undefined
  // as long as there is no answer.
  const found = useAnswer(market, () => publicTradeAPI.requireAITradePairDetailWithMarket(market));
  // The category, the order and the search text live in this component. They start anew when the
  // user leaves the tab and comes back, because the screen then mounts the list again.
  const [category, setCategory] = useState(STARRED);
  const [sort, setSort] = useState<StrategySort>(StrategySort.volume);
  const [search, setSearch] = useState('');
  const { favoriteSymbols, userId } = account;
  // Depends on the favourites alone, so it stays the same function until they change. A new one
  // makes `shown` below be worked out again, which the starred category needs after a star was set
  // or removed.
  const isStarred = useCallback(
    ({ base, quote }: PairName) => isFavoriteSymbol({ favoriteSymbols }, base, quote),
    [favoriteSymbols],
  );
  // Filtering and sorting run again just when one of these inputs changes, not on other renders.
  const shown = useMemo(
    () => shownStrategies(found.data ?? [], { category, sort, search, isStarred }),
    [found.data, category, sort, search, isStarred],
  );
  // Favourites need an account: without a user id, a press on the star leads to the sign-in page
  // and changes nothing. The callback is memoized because the rows are, and a new function would
  // render them all again.
  const star = useCallback(
    (pair: PairName) => (userId ? flip(pair) : signIn({ params: { lastScreen: 'copy_trade' } })),
    [userId, flip, signIn],
  );
  // `Loaded` gets no data until the answer is there, as `shown` is an empty array even before that
  // and would pass for an empty result. The fixed row height lets the list find a row without
  // measuring it: row 10 starts at 60 * 10 = 600. A row of another height would break scrolling.
  return (
    <View style={styles.page}>
      <SearchHeader
        autoFocus={false}
        showCancel={false}
        searchHint={$st('trade_ai_search_hint')}
        onSearchChanged={setSearch}
      />
      <StrategyBar
        {...{ category, sort }}
        categories={categoriesOf(found.data ?? [])}
        onCategory={setCategory}
        onSort={setSort}
      />
      <Loaded of={{ ...found, data: found.data && shown }} empty={$st('no_data')}>
        {(entries) => (
          <FlatList
            data={entries}
            keyExtractor={keyOf}
            initialNumToRender={20}
            maxToRenderPerBatch={20}
            keyboardShouldPersistTaps="handled"
            getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
            renderItem={({ item }) => (
              <StrategyItem entry={item} isStarred={isStarred(item)} onPress={openPair} onStar={star} />
            )}
          />
        )}
      </Loaded>
    </View>
  );
}

/** The pairs for which the exchange has worked out a grid: those that are suggested, or all. */
export default function AIStrategyListScreen() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const [type, setType] = useState<HomeTabType>(HomeTabType.ai);
  // `||` makes an empty exchange name fall back to the default too, not just a missing key.
  const market = useAccountInfo().apiKey?.exchange || ExchangeID.VURUDUZ2;
  // One tab is mounted at a time, so the full list sends its request when it is opened first. The
  // page draws its own header and therefore adds the top inset itself.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View ref={useReadFirst()} aria-label={$st('suggested_grids')} style={styles.head}>
        <NavigationBackView />
        <HomeTabBar currentType={type} setCurrentType={setType} />
      </View>
      {type === HomeTabType.ai ? <SuggestedPairs market={market} onPress={openPair} /> : <AllPairs market={market} />}
    </View>
  );
}
