/*
 * Shows the latest price in a card, and below it a bar that marks where this price stands among
 * the grid's orders. The ladder and the price come in as props, and markerPosition turns them into
 * a percentage. That percentage drives one animated value, from which both the arrow's offset and
 * the width of the buy part are derived, so the two move together. A press on the card opens the
 * market page, once the symbol's data is there.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, priceText } from '@/lib/common/figures';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { type LadderRow, markerPosition } from './placedOrders';

/**
 * In milliseconds, as Animated.timing takes it.
 */
const MOVE_TIME = 500;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      marginTop: 12,
      marginHorizontal: 12,
      paddingVertical: 12,
      paddingHorizontal: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1 },
    pair: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    price: { marginTop: 2, lineHeight: 28, fontWeight: '700', color: theme.accent },
    way: { marginTop: 6, marginHorizontal: 12, overflow: 'hidden' },
    /** Hides the bar while the place of the price isn't known, but keeps the bar's room. */
    unknown: { opacity: 0 },
    arrow: { alignSelf: 'flex-start', marginLeft: -6 },
    bar: { height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: theme.decrease },
    buys: { height: 8, backgroundColor: theme.increase },
  });

/**
 * Either value may still be undefined: the card is drawn all the same, and the bar turns
 * transparent.
 */
interface Props {
  ladder: readonly LadderRow[] | undefined;
  latest: number | undefined;
}

/** The price, and where it stands between the nearest buy and the nearest sell. */
export function GridDetailSlideBar({ ladder, latest }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { bot, grid, symbolInfo } = useOrderDetailEnv();
  const { baseDisplay, quote } = bot;
  // A price of 0 counts as unknown, just like undefined. An empty ladder is truthy, so it still
  // gets a position.
  const position = latest && ladder ? markerPosition(ladder, latest) : undefined;
  // The initializer runs once, so re-renders keep the same value and don't cut a move short.
  // Without a position it starts in the middle: when 75 arrives later, the marker slides from 50
  // to 75.
  const [shown] = useState(() => new Animated.Value(position ?? 50));
  useEffect(() => {
    // An unknown position leaves the value as it is, so the next known one moves on from the last
    // place.
    if (position === undefined) return;
    // The native driver can't animate layout properties such as left and width, so this has to run
    // in JavaScript.
    Animated.timing(shown, { toValue: position, duration: MOVE_TIME, useNativeDriver: false }).start();
  }, [position, shown]);
  // Maps 75 to '75%', which serves as the arrow's left and as the width of the buys.
  const width = shown.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  // Stays empty for a missing or zero amount, which drops its line from the card.
  const amount = grid.amount ? `${$st('grid_order_amount')} ${amountText(grid.amount, baseDisplay)}` : '';
  // Until symbolInfo is known, the bot itself is handed over for writing the price.
  const price = priceText(latest, symbolInfo ?? bot);
  return (
    <View>
      <TouchableOpacity
        style={styles.box}
        disabled={!symbolInfo}
        onPress={() => symbolInfo && navigate(MainRouterName.CoinMarket, { symbol: symbolInfo })}
      >
        <View style={styles.texts}>
          <Text style={styles.pair}>{$st('grid_detail_price', { pair: `${baseDisplay}/${quote}` })}</Text>
          <AutoFitText testID={gridDetailIds.price} textWidth={300} maxFontSize={22} style={styles.price}>
            {price}
          </AutoFitText>
          {amount !== '' && <Text style={styles.pair}>{amount}</Text>}
        </View>
        <Icon name="candles" size={20} color={theme.accentSub} />
      </TouchableOpacity>
      <View style={[styles.way, position === undefined && styles.unknown]}>
        <Animated.View style={[styles.arrow, { left: width }]}>
          <Icon name="arrowDownSolid" size={12} color={theme.accent} />
        </Animated.View>
        <View style={styles.bar}>
          <Animated.View style={[styles.buys, { width }]} />
        </View>
      </View>
    </View>
  );
}
