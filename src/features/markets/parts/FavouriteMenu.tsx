/*
 * Shows a popover with a star above a held row and provides the hook that controls it. The hook
 * keeps the market twice: as state, which renders the menu, and in a ref, which isOpen can read at
 * any time. A list passes the market and the row's view to open and renders the returned menu;
 * opening with undefined closes it.
 */
import { type RefObject, useCallback, useRef, useState } from 'react';
import { StyleSheet, type ViewInstance } from 'react-native';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import { useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Popover } from '@/ui/popovers/Popover';
import { useFavouriteToggle } from '@/ui/tickers/useFavouriteToggle';
import { marketIds } from '../testIds';

const styles = StyleSheet.create({
  panel: { borderRadius: 8 },
  star: { width: 48, height: 40, alignItems: 'center', justifyContent: 'center' },
});

interface Props {
  /** Market of the row that the user held; nothing while the menu is closed. */
  symbol: SymbolRecord | undefined;
  /**
   * Anchor of the popover. Changing it draws nothing by itself, so it is set before the state that
   * opens the menu.
   */
  row: RefObject<ViewInstance | null>;
  onClose: () => void;
}

/** Menu above a row that the user held, to add its market to the favourites or remove it. */
export function FavouriteMenu({ symbol, row, onClose }: Props) {
  const theme = useTheme();
  const $st = useStr();
  const toggle = useFavouriteToggle();
  // The selector also runs while the menu is closed, hence the check for a missing market.
  const isFavourite = useAppSelector(
    ({ accountInfo }) => symbol !== undefined && isFavoriteSymbol(accountInfo, symbol.base, symbol.quote),
  );
  const pair = symbol && `${symbol.baseDisplay}/${symbol.quote}`;
  return (
    <Popover
      isOpen={symbol !== undefined}
      anchor={row}
      placement="above"
      align="center"
      pointerColor={theme.accentSub}
      style={[styles.panel, { backgroundColor: theme.accentSub }]}
      onClose={onClose}
    >
      <TouchableOpacity
        testID={marketIds.favourite}
        accessibilityLabel={$st(isFavourite ? 'market_remove_favorite' : 'market_add_favorite', { pair })}
        style={styles.star}
        onPress={() => {
          // Closing first is fine for the next line: symbol is the value of this render and stays
          // set in this handler.
          onClose();
          if (symbol) toggle(symbol);
        }}
      >
        <Icon name="starSolid" size={16} color={isFavourite ? undefined : theme.secondarySub} />
      </TouchableOpacity>
    </Popover>
  );
}

/** Opens the menu for a row. The functions never change. */
export function useFavouriteMenu() {
  const row = useRef<ViewInstance>(null);
  // Repeats the state in a ref, so that isOpen can keep its identity and still give the current
  // answer. With the state alone it would have to be a new function after each change.
  const held = useRef<SymbolRecord>(undefined);
  const [symbol, setSymbol] = useState<SymbolRecord>();
  // Without a view the anchor is cleared, as happens when the menu closes.
  const open = useCallback((next: SymbolRecord | undefined, view: ViewInstance | null = null) => {
    row.current = view;
    held.current = next;
    setSymbol(next);
  }, []);
  // Fits the isHeld option of the sorted lists, whose arrangement is rebuilt whenever that
  // function changes.
  const isOpen = useCallback(() => held.current !== undefined, []);
  return { open, isOpen, menu: <FavouriteMenu symbol={symbol} row={row} onClose={() => open(undefined)} /> };
}
