/*
 * Lists the coins a portfolio can hold, in titled sections filtered by the search text. The
 * component keeps no choice of its own: chosen coins come in as a prop and each press goes out
 * through onChoose. Whether that prop is present also switches the rows between choosing several
 * coins and choosing one.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { useSpotSectionList } from '@/lib/bot-trading/rebalance/SRChooseCoinTools';
import type { MessageKey } from '@/locales/en';
import { RowList } from '@/ui/lists/RowList';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { MOST_COINS } from '../coins/portfolioChanges';
import { COIN_ROW_HEIGHT, SRMultiChooseCoinItem } from './SRMultiChooseCoinItem';

/**
 * A section title is as tall as a coin row because the list is given one height for all its rows.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { height: COIN_ROW_HEIGHT, justifyContent: 'flex-end', paddingHorizontal: 16, paddingBottom: 8 },
    titleText: { fontSize: 13, color: theme.accentSub },
    nothing: { marginTop: 80, fontSize: 15, fontWeight: '700', textAlign: 'center', color: theme.accent },
  });

export function SRChooseNoValueView() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return <Text style={styles.nothing}>{$st('sr_no_coin_found')}</Text>;
}

interface Props {
  searchText: string;
  /** Coins that are left out of the list. */
  except?: readonly SRSymbol[];
  /** Coins that are chosen already. Absent where the user chooses a single coin with one press. */
  chosen?: readonly SRSymbol[];
  /**
   * Called for dimmed rows as well, so the receiver has to enforce the limit on the number of
   * coins.
   */
  onChoose: (symbol: SRSymbol) => void;
}

/** All coins that a portfolio can hold. */
export function SRChooseCoinSpot({ searchText, except, chosen, onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sections = useSpotSectionList(searchText, except);
  // An empty list has two meanings: with a search text nothing matched, without one the markets
  // are still awaited.
  if (sections.length === 0) return searchText ? <SRChooseNoValueView /> : <MarketsPending />;
  // Stays false where a single coin is chosen, since there is no list of chosen coins to fill up.
  const isFull = chosen !== undefined && chosen.length >= MOST_COINS;
  // Coins are compared by base, not by object identity. When chosen is absent the set is empty and
  // no row is marked.
  const selected = new Set(chosen?.map(({ base }) => base));
  // Sections are flattened into one array in which a string is a title and an object is a coin;
  // the typeof test relies on that. The search text as key mounts a new list for each search, so
  // no scroll position is carried over.
  return (
    <RowList<SRSymbol | MessageKey>
      key={searchText}
      rows={sections.flatMap(({ name, data }) => [name, ...data])}
      rowHeight={COIN_ROW_HEIGHT}
      renderRow={(row) =>
        typeof row === 'string' ? (
          <View style={styles.title}>
            <Text role="heading" style={styles.titleText}>
              {$st(row)}
            </Text>
          </View>
        ) : (
          <SRMultiChooseCoinItem
            symbol={row}
            isMultiple={chosen !== undefined}
            isSelect={selected.has(row.base)}
            disableWhileNotSelect={isFull}
            onPress={onChoose}
          />
        )
      }
    />
  );
}
