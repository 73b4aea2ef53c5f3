/*
 * Suggests busy markets as favourites and adds the chosen ones in one request. The hook delivers
 * the markets, the component keeps only the names that were switched off, and the choice is worked
 * out from both at each render. Touches on the page are reported to useHands, whose isHeld goes
 * back into the hook so that cells don't move under the user's finger. Until the markets are known
 * a pending view stands in for the page.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { finalize, type Subscription } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { TickerPairText } from '@/ui/tickers/TickerPairText';
import { useHands } from '../hooks/useHands';
import { usePickRecommendSymbols } from '../hooks/useSortedSymbols';
import { marketIds } from '../testIds';

/**
 * Two cells take 97% of a line and the remaining 3% becomes the gap between them; a third wraps to
 * the next line. With an odd number the last cell stands at the left.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { paddingHorizontal: 16, paddingTop: 20, paddingBottom: 24 },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    grid: { marginTop: 16, marginBottom: 24, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
    cell: {
      width: '48.5%',
      height: 60,
      marginBottom: 10,
      paddingHorizontal: 10,
      flexDirection: 'row',
      alignItems: 'center',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.divider,
    },
    selected: { borderColor: theme.primary },
    name: { flex: 1, marginLeft: 8 },
    kind: { marginTop: 1, fontSize: 11, lineHeight: 15, color: theme.accentSub },
    hidden: { opacity: 0 },
    link: { minHeight: 44, marginTop: 8, alignItems: 'center', justifyContent: 'center' },
    linkText: { fontSize: 14, color: theme.primary },
    centred: { flex: 1, justifyContent: 'center' },
  });

interface SuggestionProps {
  symbol: SymbolRecord;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * One suggestion as a checkbox. It keeps no state of its own. The check mark is only made
 * transparent when the market is off, so it keeps its space and the name has the same width either
 * way.
 */
function Suggestion({ symbol: { symbol, baseDisplay, quote }, isSelected, onPress }: SuggestionProps) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={marketIds.suggestion(symbol)}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      style={[styles.cell, isSelected && styles.selected]}
      onPress={onPress}
    >
      <IconCoinMarket target={baseDisplay} size={24} />
      <View style={styles.name}>
        <TickerPairText base={baseDisplay} quote={quote} />
        <Text style={styles.kind}>{$st('market_type_spot')}</Text>
      </View>
      <Icon name="check" size={16} color={theme.primary} style={!isSelected && styles.hidden} />
    </TouchableOpacity>
  );
}

/**
 * Default for the link below the suggestions. The report isn't waited for, so the search opens at
 * once.
 */
function searchOtherPairs(): void {
  void ReportManager.report('add_other_pairs_app');
  navigate(MainRouterName.HomeSearchPage, { coinOnly: true });
}

function OtherPairs({ onPress }: { onPress: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity style={styles.link} onPress={onPress}>
      <Text style={styles.linkText}>{$st('add_others_fav')}</Text>
    </TouchableOpacity>
  );
}

interface Props {
  /**
   * Passed on to the suggestions hook, which hands it to useArranged together with the
   * arrangement.
   */
  isActive: boolean;
  /** Called instead of opening the search for other markets. */
  onAddOtherPairs?: () => void;
}

/** Suggests markets with a high volume to users without favourites. All are chosen until the user switches some off. */
export function RecommendFavCoins({ isActive, onAddOtherPairs = searchOtherPairs }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { onHandled, isHeld } = useHands();
  const symbols = usePickRecommendSymbols({ isActive, isHeld });
  // The markets that were switched off are kept, so that the choice stays when the suggestions change their order.
  const [declined, setDeclined] = useState<ReadonlySet<string>>(new Set());
  // Only drives the button's loading look; the guard against a second request is the ref below.
  const [isAdding, setAdding] = useState(false);
  // A ref is up to date at once, whereas isAdding keeps its old value in a handler until the next
  // render.
  const adding = useRef<Subscription>(undefined);
  // Undefined means that the USD or the USDT markets are still missing, while an empty list is a
  // final answer. The returns stand below all hooks, which have to run in the same order at each
  // render.
  if (!symbols) return <MarketsPending />;
  // With nothing to suggest, the title and the add button would have no use, so only the link to
  // other pairs remains.
  if (symbols.length === 0) {
    return (
      <View style={styles.centred}>
        <OtherPairs onPress={onAddOtherPairs} />
      </View>
    );
  }
  // Names in declined that are no longer suggested have no effect here. With BTC/USD, ETH/USD and
  // SOL/USD suggested and ETH/USD declined, BTC/USD and SOL/USD are chosen. A market that joins
  // the suggestions later is chosen from the start.
  const chosen = symbols.filter(({ symbol }) => !declined.has(symbol));
  const flip = (symbol: string) => {
    // React compares state by identity, so the set is copied; changing the old one in place would
    // draw nothing.
    const next = new Set(declined);
    // delete tells whether the name was in the set. If it was, the market is on again; if not, it
    // is switched off now.
    if (!next.delete(symbol)) next.add(symbol);
    setDeclined(next);
  };
  // Sends the markets chosen in this render. The button is disabled when there are none, so the
  // request isn't started with an empty list.
  const add = () => {
    // A subscription is closed once its request has completed or failed, so another try is
    // possible after either.
    if (adding.current && !adding.current.closed) return;
    void ReportManager.report('add_to_faverates_app');
    setAdding(true);
    // The empty error handler keeps rxjs from raising a failure as an unhandled error. The button
    // stops loading through finalize, and the choice stays for another press.
    adding.current = AccountManager.shared
      .addFavoriteSymbols(chosen)
      .pipe(finalize(() => setAdding(false)))
      .subscribe({ error: () => {} });
  };
  return (
    <ScrollView contentContainerStyle={styles.page} onTouchStart={onHandled} onPointerMove={onHandled}>
      <Text accessibilityRole="header" style={styles.title}>
        {$st('main_trend_assets')}
      </Text>
      <View style={styles.grid}>
        {symbols.map((symbol) => (
          <Suggestion
            key={symbol.symbol}
            symbol={symbol}
            isSelected={!declined.has(symbol.symbol)}
            onPress={() => flip(symbol.symbol)}
          />
        ))}
      </View>
      <PButton
        testID={marketIds.addSuggestions}
        type="primary"
        text={$st('add_to_fav')}
        disabled={chosen.length === 0}
        loading={isAdding}
        block
        onPress={add}
      />
      <OtherPairs onPress={onAddOtherPairs} />
    </ScrollView>
  );
}
