/*
 * Draws the bar below a market's chart with a favourite button and two buttons that lead to
 * trading and to the bot form. Both of these first make the market the app's current pair and then
 * navigate, since the routes aren't given the symbol. The favourite button changes no page; its
 * star follows the account data in the store.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useFavouriteToggle } from '@/ui/tickers/useFavouriteToggle';
import { chartIds } from '../testIds';

/**
 * `favourite` has a fixed width of 56, and the two buttons share what is left equally through
 * `flex: 1`.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 64,
      paddingTop: 9,
      paddingHorizontal: 15,
      flexDirection: 'row',
      gap: 12,
      borderTopWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.bg,
    },
    favourite: { width: 56, height: 46, alignItems: 'center', justifyContent: 'center', gap: 2 },
    label: { fontSize: 11, color: theme.accentSub },
    button: { flex: 1, width: 'auto' },
    /** Button for both buying and selling. It doesn't have the colour of rising prices, which is red for some users. */
    trade: { backgroundColor: theme.c_12B479_00CA80 },
  });

/** Opens the trading page. It shows the app's current pair, so the market becomes that first. */
const openTrading = (symbol: SymbolRecord): void => {
  changeExchangeSymbolInfo(symbol);
  // `routeId` takes the current time, so that two visits in a row carry different parameters even
  // though `viewType` is the same.
  navigate('main.BUY_SELL', { viewType: 'pro', routeId: Date.now() });
};

/**
 * Follows the same order as `openTrading`: pair first, then page. The parameters name just the
 * type of bot, so navigating without the first step would leave the form with whichever pair was
 * current before.
 */
const openGridForm = (symbol: SymbolRecord): void => {
  changeExchangeSymbolInfo(symbol);
  navigate(MainRouterName.CreateBotDetails, { botType: ExchangeOrderType.gridV4 });
};

/**
 * A component of its own, so that a change of the favourites redraws this button and not the whole
 * bar.
 */
function FavouriteButton({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { base, quote } = symbol;
  // Read from the store on each change instead of being kept as local state, so the star is also
  // right when the pair was added or removed elsewhere. The selector returns a plain flag, so
  // other changes of the account data don't cause a new render.
  const isFavourite = useAppSelector(({ accountInfo }) => isFavoriteSymbol(accountInfo, base, quote));
  // Returns a function that takes the symbol at the press. The button doesn't flip its star
  // itself; it waits for the store to change.
  const toggle = useFavouriteToggle();
  return (
    <TouchableOpacity
      testID={chartIds.favourite}
      accessibilityLabel={$st('chart_favorite')}
      aria-pressed={isFavourite}
      style={styles.favourite}
      onPress={() => toggle(symbol)}
    >
      <Icon name={isFavourite ? 'starSolid' : 'star'} size={22} color={isFavourite ? theme.primary : theme.accentSub} />
      <Text style={styles.label}>{$st('chart_favorite')}</Text>
    </TouchableOpacity>
  );
}

/** Buttons below a market's chart: to trade there, to start a bot, and to add it to the favourites. */
export function MarketActions({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Added to the bar's own padding of 9 to keep the buttons clear of the system's area at the
  // bottom edge: an inset of 34 gives 43, and an inset of 0 leaves 9, the same as above the
  // buttons.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 9 }]}>
      <FavouriteButton symbol={symbol} />
      <PButton
        type="primary"
        testID={chartIds.buySell}
        text={$st('chart_trade')}
        style={[styles.button, styles.trade]}
        onPress={() => openTrading(symbol)}
      />
      <PButton
        type="primary"
        testID={chartIds.createBot}
        text={$st('chart_create_bot')}
        style={styles.button}
        onPress={() => openGridForm(symbol)}
      />
    </View>
  );
}
