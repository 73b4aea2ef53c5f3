/*
 * Draws the price head of a trading page from its props and keeps no view state of its own.
 * Presses are only reported: the caller changes `trendViewType`, and the new value comes back as a
 * prop. One colour, chosen from the sign of the change, runs through the price, the badge and the
 * line below. That line is the fiat price for a spot pair, and mark price and funding for a
 * contract.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { fundingCountdown } from '@/core/market/fundingHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { titleBarIds } from '../testIds';

/**
 * The toggle lies over the top right corner, so it takes no room from the rows. `alignSelf` keeps
 * the pair's touch area as wide as its content; stretched, it would reach under the toggle.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { gap: 4 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    pair: { minHeight: 32, alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { fontSize: 15, fontWeight: '700', color: theme.accent },
    price: { fontSize: 25, lineHeight: 32, fontWeight: '700' },
    change: { paddingHorizontal: 8, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', borderRadius: 12 },
    changeText: { marginRight: 6, fontSize: 12, fontWeight: '700', color: '#FFFFFF' },
    small: { fontSize: 12, lineHeight: 16 },
    toggle: {
      position: 'absolute',
      top: 0,
      right: 0,
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
    },
  });

type TrendView = 'order_book' | 'kline';

interface Props {
  price: number;
  /**
   * Only these four fields are read, so a caller can pass a small object instead of a whole
   * record.
   */
  symbol: Pick<SymbolRecord, 'baseDisplay' | 'quote' | 'precision' | 'isSpot'>;
  /** Change of the price in 24 hours, as a fraction. */
  changePercent: number;
  /**
   * Ready text, shown as it is and only for a spot pair.
   */
  fiatPriceDesc: string;
  trendViewType: TrendView;
  /**
   * Mark price of a contract. The funding rate below, with the time of the next payment, is also for contracts only.
   */
  markPrice?: number;
  /**
   * `rate` is ready text and is shown unchanged, unlike `changePercent`, which is multiplied by
   * 100 here.
   */
  fundingRate?: { rate: string; time: number };
  /**
   * Without this callback the toggle is still drawn, but a press does nothing.
   */
  onTrendViewTypeChanged?: (type: TrendView) => void;
  onChangeSymbol: () => void;
  onDetailPress: () => void;
}

/**
 * A component of its own, so that the tick of each second redraws this line and not the whole bar.
 * A spot pair doesn't mount it and so starts no countdown.
 */
function ContractLine({ symbol, markPrice, fundingRate, color }: Props & { color: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Worked out anew from `now()` at each tick instead of subtracting a second, so late ticks don't
  // add up to an error. Without a funding rate the time passed is undefined, and the countdown
  // still gives a text.
  const countdown = useEverySecond(() => fundingCountdown(fundingRate?.time, now()), usePageFocused());
  return (
    <Text testID={titleBarIds.contract} style={[styles.small, { color }]}>
      {`${$st('future_mark_price')}: ${priceText(markPrice, symbol)}  `}
      {`${$st('future_funding_fee')}: ${fundingRate?.rate ?? UNKNOWN_FIGURE} / ${countdown}`}
    </Text>
  );
}

/** Head of a page where users trade: the pair, its price, and a switch between order book and chart. */
export default function TradeTickerTitleBar(props: Props) {
  const { price, symbol, changePercent, fiatPriceDesc, trendViewType, onTrendViewTypeChanged } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // No change counts as a rise: 0 gets the increase colour, and -0.01 the decrease colour.
  const color = changePercent >= 0 ? theme.increase : theme.decrease;
  // Decides the toggle's label, icon and target together. The label names the view that a press
  // leads to, not the one shown now.
  const isBook = trendViewType === 'order_book';
  return (
    <View style={styles.bar}>
      <TouchableOpacity testID={titleBarIds.pair} style={styles.pair} onPress={props.onChangeSymbol}>
        <IconCoinMarket target={symbol.baseDisplay} size={14} />
        <Text style={styles.name}>{`${symbol.baseDisplay}/${symbol.quote}`}</Text>
        <Icon name="arrowDownSolid" size={12} color={theme.accentSub} />
      </TouchableOpacity>
      <View style={styles.line}>
        <Text testID={titleBarIds.price} style={[styles.price, { color }]}>
          {priceText(price, symbol)}
        </Text>
        <TouchableOpacity
          testID={titleBarIds.change}
          style={[styles.change, { backgroundColor: color }]}
          hitSlop={8}
          onPress={props.onDetailPress}
        >
          <Text style={styles.changeText}>{percentText(SafeDecimal.mul(changePercent, 100), { sign: true })}</Text>
          <Icon name="candles" size={14} color="#FFFFFF" />
        </TouchableOpacity>
      </View>
      {symbol.isSpot ? (
        <Text style={[styles.small, { color }]}>{fiatPriceDesc}</Text>
      ) : (
        <ContractLine {...props} color={color} />
      )}
      <TouchableOpacity
        testID={titleBarIds.toggle}
        accessibilityLabel={$st(isBook ? 'chart_show_chart' : 'chart_show_book')}
        style={styles.toggle}
        onPress={() => onTrendViewTypeChanged?.(isBook ? 'kline' : 'order_book')}
      >
        <Icon name={isBook ? 'layers' : 'candles'} size={20} />
      </TouchableOpacity>
    </View>
  );
}
