/*
 * Lists the suggested pairs in up to three sections, each under its own title and column names.
 * `useCopyTradeStrategyData` delivers the three groups for a market together with a loading flag;
 * groups without pairs are left out. The rows look up the display name and the latest price
 * themselves, and a press hands the pair to the parent.
 */
import { SectionList, StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { PickedPair } from '@/lib/trade/api/botAdvice';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ListNotice } from '@/ui/lists/ListNotice';
import { LoadingView } from '@/ui/loading/LoadingView';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { strategyIds } from './testIds';
import { useCopyTradeStrategyData } from './useCopyTradeStrategyData';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { paddingTop: 20, paddingHorizontal: 16, backgroundColor: theme.bg },
    title: { marginBottom: 8, fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
    row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
    columns: { flexDirection: 'row' },
    column: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    cell: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    atEnd: { textAlign: 'right' },
    note: { paddingTop: 8, paddingHorizontal: 16, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * The keys are also those of the sections, so a header finds its title by the key of its section.
 */
const TITLES = { main: 'ai_top_cap_coins', stable: 'ai_stable_coins', risk: 'ai_risky_coins' } as const;
/**
 * Taken from the titles, so a section without a title doesn't compile.
 */
type SectionKey = keyof typeof TITLES;

/** Header of a section: names its type of pairs, and the columns. */
export function HomeSectionHeader({ section: { key } }: { section: { key: SectionKey } }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.head}>
      <Text role="heading" style={styles.title}>
        {$st(TITLES[key])}
      </Text>
      <View style={styles.columns}>
        <Text style={styles.column}>{$st('sort_pair')}</Text>
        <Text style={[styles.column, styles.atEnd]}>{$st('sort_price')}</Text>
        <Text style={[styles.column, styles.atEnd]}>{$st('estimated_annualized_return2')}</Text>
      </View>
    </View>
  );
}

/**
 * A component of its own because it uses hooks for the symbol and the price of its pair, which
 * can't be called from the list's render callback. A new price then renders this row and not the
 * whole list.
 */
function PairRow({ pair, onPress }: { pair: PickedPair; onPress: (pair: PairName) => void }) {
  const styles = useStyle(createStyles);
  const colorOf = useGainColor();
  const { base, quote, annualized } = pair;
  const symbol = useSymbol(base, quote);
  // Undefined as long as there is no ticker for the pair, so `priceText` has to cope with a
  // missing price.
  const price = useTicker(base, quote)?.latest;
  // From a fraction to a percentage: 0.4 becomes 40 before it is formatted with its sign.
  const yearly = percentText(SafeDecimal.mul(annualized, 100), { sign: true });
  // The display name is for reading alone. The test id keeps the plain `base`, so it doesn't
  // change when the symbol arrives.
  const name = `${symbol?.baseDisplay ?? base}/${quote}`;
  return (
    <TouchableOpacity testID={strategyIds.row(`${base}/${quote}`)} style={styles.row} onPress={() => onPress(pair)}>
      <Text style={styles.cell}>{name}</Text>
      <Text style={[styles.cell, styles.atEnd]}>{priceText(price, symbol ?? {})}</Text>
      <Text style={[styles.cell, styles.atEnd, { color: colorOf(yearly) }]}>{yearly}</Text>
    </TouchableOpacity>
  );
}

/** Pairs whose grids did well lately: large coins, quiet ones, and those that can lose most. */
export function SuggestedPairs({ market, onPress }: { market: string; onPress: (pair: PairName) => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { favoriteSymbols } = useAccountInfo();
  // The favourites go into the hook along with the market, so a change of either reaches it on the
  // next render.
  const [{ mainStream, stable, risk }, isLoading] = useCopyTradeStrategyData(market, favoriteSymbols);
  // The sections appear in this order.
  const all: { key: SectionKey; data: readonly PickedPair[] }[] = [
    { key: 'main', data: mainStream },
    { key: 'stable', data: stable },
    { key: 'risk', data: risk },
  ];
  // Has to stay below the hooks, which must run in the same order on each render.
  if (isLoading) return <LoadingView />;
  // Leaving out empty groups avoids headers with no rows beneath them. If all three are empty, the
  // list has no sections and shows the notice, with the note still above it.
  return (
    <SectionList
      sections={all.filter(({ data }) => data.length > 0)}
      keyExtractor={({ base, quote }) => `${base}/${quote}`}
      stickySectionHeadersEnabled={false}
      renderSectionHeader={({ section }) => <HomeSectionHeader section={section} />}
      renderItem={({ item }) => <PairRow pair={item} onPress={onPress} />}
      ListEmptyComponent={<ListNotice text={$st('no_data')} />}
      ListHeaderComponent={<Text style={styles.note}>{$st('strategy_suggested_note')}</Text>}
    />
  );
}
