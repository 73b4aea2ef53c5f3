/*
 * Draws two buttons side by side: a wide one with coin, pair and current price that opens the
 * symbol picker, and a narrow one that opens the chart. The symbol comes from the parent and the
 * price from the ticker of its base and quote. There is no callback here, so a newly picked pair
 * has to arrive as a new symbol prop.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { createBotIds } from './testIds';

/**
 * The texts have flex 1 with a minWidth of 0, so a long name is cut off instead of pushing the
 * chevron out, while the chart button keeps its width of 64.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 10 },
    button: { borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    pair: { flex: 1, minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 15, fontWeight: '700', color: theme.accent },
    price: { marginTop: 2, fontSize: 12, color: theme.accentSub },
    chart: { width: 64, alignItems: 'center', justifyContent: 'center', gap: 2 },
    chartText: { fontSize: 11, color: theme.accentSub },
  });

interface Props {
  /**
   * A resolved record: FormOfPair returns before drawing this while the pair is loading or
   * missing.
   */
  symbol: SymbolRecord;
  /**
   * Passed to the picker as requiredQuotes, and undefined when the form names none.
   */
  quotes?: readonly string[];
}

/** The pair that a new bot will trade, with its current price. */
export function PairChoice({ symbol, quotes }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // A pair may have no ticker yet; priceText then receives undefined and settles what to show.
  const price = priceText(useTicker(symbol.base, symbol.quote)?.latest, symbol);
  // The name shows baseDisplay, while icon and ticker go by base, so the visible name can differ
  // from the one used for lookups.
  return (
    <View style={styles.row}>
      <TouchableOpacity
        testID={createBotIds.pair}
        accessibilityHint={$st('create_bot_choose_coin')}
        style={[styles.button, styles.pair]}
        onPress={() => navigate(MainRouterName.symbolPicker, { isSpot: symbol.isSpot, requiredQuotes: quotes })}
      >
        <IconCoinMarket target={symbol.base} size={24} isLeverage={symbol.isLeverage} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {symbol.baseDisplay}/{symbol.quote}
          </Text>
          {/* On small phones the price of the cheapest coins takes a line of its own. */}
          <Text numberOfLines={2} style={styles.price} testID={createBotIds.price}>
            {$st('create_bot_current_price', { price })}
          </Text>
        </View>
        <Icon name="chevronDown" size={18} color={theme.accentSub} />
      </TouchableOpacity>
      <TouchableOpacity
        testID={createBotIds.chart}
        style={[styles.button, styles.chart]}
        onPress={() => navigate(MainRouterName.CoinMarket, { symbol })}
      >
        <Icon name="candles" size={20} />
        <Text style={styles.chartText}>{$st('create_bot_chart')}</Text>
      </TouchableOpacity>
    </View>
  );
}
