/*
 * Chooses between a loading view, a notice and a list for the outcome of a search. Rows are drawn
 * by SymbolElement, and the list's own knowledge of visible rows is combined with the page's
 * focus, so that rows stop following prices while another page is in front.
 */
import { type ReactElement, useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useZeroFeeSymbols } from '@/core/market/zeroFees';
import { usePageFocused } from '@/core/PageFocusManager';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ListNotice } from '@/ui/lists/ListNotice';
import { RowList } from '@/ui/lists/RowList';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { FOUND_ROW_HEIGHT, SymbolElement } from './SymbolElement';

const styles = StyleSheet.create({ notice: { paddingTop: 80 } });

/** Text in the place of search results. */
export const SearchNotice = ({ text }: { text: string }) => <ListNotice text={text} style={styles.notice} />;

interface Props {
  /** Markets that were found; nothing while the markets aren't known. */
  symbols: readonly SymbolRecord[] | undefined;
  /**
   * Should keep its identity between renders: a new function makes a new renderRow and draws the
   * memoized rows again.
   */
  onClick: (symbol: SymbolRecord) => void;
  /** Other results, shown below the markets. */
  footer?: ReactElement;
}

/** List of the markets that a search has found. */
export function FoundSymbols({ symbols, onClick, footer }: Props) {
  const $st = useStr();
  const isFocused = usePageFocused();
  const zeroFeePairs = useZeroFeeSymbols();
  const renderRow = useCallback(
    (symbol: SymbolRecord, isVisible: boolean) => (
      <SymbolElement symbol={symbol} zeroFeePairs={zeroFeePairs} isVisible={isFocused && isVisible} onClick={onClick} />
    ),
    [zeroFeePairs, isFocused, onClick],
  );
  // Undefined means that the markets are still unknown, whereas an empty list is a search without
  // a match.
  if (!symbols) return <MarketsPending />;
  // With a footer the list is drawn even if no market matches, as the other results would
  // otherwise be lost.
  if (symbols.length === 0 && !footer) return <SearchNotice text={$st('market_page_search_no_result')} />;
  return <RowList rows={symbols} rowHeight={FOUND_ROW_HEIGHT} renderRow={renderRow} footer={footer} />;
}
