/*
 * Asks the account service for hot pairs once when mounted, and shows those that are known markets
 * as rows under a heading. A failed or slow request is answered with a fixed list instead, so the
 * rest of the component has one path for both cases. Pair names are kept in state and matched with
 * market data at each render, so rows can appear whichever of the two arrives first. Each row
 * follows its own ticker, opens the market when tapped, and has a star that toggles the favourite.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { catchError, of, timeout } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { getSymbolData, useExchangeSymbolData } from '@/core/market/symbolHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { TickerPairText } from '@/ui/tickers/TickerPairText';
import { useFavouriteToggle } from '@/ui/tickers/useFavouriteToggle';
import { openMarket } from '../openMarket';
import { searchIds } from '../testIds';

/** Pairs that are shown if the service names none, or doesn't answer. */
const FavHotData: readonly PairName[] = ['USD', 'USDT'].flatMap((quote) =>
  ['BTC', 'ETH', 'SOL', 'DOGE'].map((base) => ({ base, quote })),
);
/**
 * Rows with an index below this get a flame. With the fixed list, and all its pairs known, these
 * are BTC/USD, ETH/USD and SOL/USD.
 */
const HOTTEST = 3;
/**
 * Milliseconds to wait for the service before its silence counts as an error.
 */
const PATIENCE = 3000;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 20, marginBottom: 8, marginLeft: 16, fontSize: 16, fontWeight: '700', color: theme.accent },
    row: { height: 48, flexDirection: 'row', alignItems: 'center' },
    star: { width: 46, height: '100%', alignItems: 'center', justifyContent: 'center' },
    main: { flex: 1, height: '100%', paddingRight: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
    figures: { flex: 1, alignItems: 'flex-end' },
    price: { fontSize: 14, lineHeight: 18, fontWeight: '500', color: theme.accent },
    change: { color: theme.accentSub },
  });

/**
 * The star and the rest of the row are two separate touch targets side by side, so toggling a
 * favourite doesn't open the market. Base and quote serve for lookups, their display forms for
 * what the user reads.
 */
function HotCoinElement({ symbol, index }: { symbol: SymbolRecord; index: number }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const toggle = useFavouriteToggle();
  const { base, quote, baseDisplay, quoteDisplay } = symbol;
  const isFavourite = useAppSelector(({ accountInfo }) => isFavoriteSymbol(accountInfo, base, quote));
  const ticker = useTicker(base, quote);
  // The ticker gives a fraction: 0.012 becomes 1.2 before it is written as a percentage with its
  // sign. Without a known value, mul is skipped and percentText gets undefined.
  const change = percentText(SafeDecimal.known(ticker?.changePercent)?.mul(100), { sign: true });
  // The colour follows from the written text rather than the raw number, so the two can't disagree
  // after rounding.
  const color = useGainColor()(change);
  const pair = `${baseDisplay}/${quoteDisplay}`;
  return (
    <View style={styles.row}>
      <TouchableOpacity
        accessibilityLabel={$st(isFavourite ? 'market_remove_favorite' : 'market_add_favorite', { pair })}
        style={styles.star}
        onPress={() => toggle(symbol)}
      >
        <Icon name="starSolid" size={16} color={isFavourite ? undefined : theme.secondarySub} />
      </TouchableOpacity>
      <TouchableOpacity testID={searchIds.hot(symbol.symbol)} style={styles.main} onPress={() => openMarket(symbol)}>
        <IconCoinMarket target={baseDisplay} size={20} />
        <TickerPairText base={baseDisplay} quote={quoteDisplay} />
        {index < HOTTEST && <Icon name="flame" size={16} />}
        <View style={styles.figures}>
          <Text style={styles.price}>{priceText(ticker?.latest, symbol)}</Text>
          <AutoFitText textWidth={100} maxFontSize={12} style={[styles.change, { color }]}>
            {change}
          </AutoFitText>
        </View>
      </TouchableOpacity>
    </View>
  );
}

/** Coins that users search for most at the moment; the usual coins if the service doesn't tell. */
export function FavHotSpotCoins() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const data = useExchangeSymbolData();
  // Empty until the request has been answered, which keeps the whole section hidden.
  const [pairs, setPairs] = useState<readonly PairName[]>([]);
  useEffect(() => {
    // The timeout has to stand before catchError, so that its error is also turned into the fixed
    // list. The default in subscribe covers an answer that came but has no spot_list.
    const asking = AccountManager.shared
      .getHotFavoriteSymbols()
      .pipe(
        timeout(PATIENCE),
        catchError(() => of({ spot_list: FavHotData })),
      )
      .subscribe(({ spot_list = FavHotData }) => setPairs(spot_list));
    // Stops a late answer from setting state after the component has gone.
    return () => asking.unsubscribe();
  }, []);
  // Pairs without market data fall out here, since flatMap drops the empty array. If two of the
  // eight fixed pairs aren't listed, six rows remain, and the flames go to the first three of
  // those.
  const symbols = pairs.flatMap(({ base, quote }) => getSymbolData(base, quote, data) ?? []);
  // No heading without rows, be it before the answer, before the markets are known, or because
  // none of the pairs is listed.
  if (symbols.length === 0) return null;
  return (
    <View>
      <Text role="heading" style={styles.title}>
        {$st('fav_hot_spot')}
      </Text>
      {symbols.map((symbol, index) => (
        <HotCoinElement key={symbol.symbol} symbol={symbol} index={index} />
      ))}
    </View>
  );
}
