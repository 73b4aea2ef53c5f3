/*
 * Shows the figures of an arbitrage bot and keeps them moving while the card is visible and the
 * bot runs. One hook turns each valuation of the bot into a set of ready texts, and the cells pick
 * their text from that set by name, so the whole card reads from a single source. The parts about
 * the open position, namely the margin warning and the next funding rate, appear just for a
 * running bot, and the warning also needs USDT margin.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type LiveFigures, useLiveFigures } from '@/core/orders/useLiveFigures';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import {
  type BotBodyProps,
  isFirstDay,
  LiquidationTip,
  OrderCardItem,
  OrderCardPriceItem,
  RenderBorderContainer,
  useProfitWriter,
} from '@/features/bots';
import { fundingRateText, useFundingRateOf, useFutureFundingRate } from '@/lib/bot-trading/arbitrage/fundingRates';
import { amountText, GAIN, percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { investmentOf, type ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LiveText } from '@/ui/text/LiveText';
import { Text } from '@/ui/text/Text';
import { useTicking } from '@/ui/text/useTicking';
import { type ArbitrageBot, isUsdtMargined, recordOf, swapOf, type UsdtArbitrage } from '../arbitrageBot';
import { arbitrageIds } from '../testIds';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  yearly: { marginTop: 6 },
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({ yearly: { marginTop: 14, fontSize: 11, lineHeight: 15, color: theme.accent } });

/** Distance to the liquidation price at which the user is warned, as a fraction of that price. */
const NEAR = 0.1;

/**
 * Adds the arbitrage texts to the ones that the shared profit writer makes. The result is a live
 * source rather than plain texts: read it through LiveText or useTicking.
 */
function useFigures(bot: ArbitrageBot, visible: boolean) {
  const { quote } = bot;
  const writeProfit = useProfitWriter(quote);
  // Memoised, so the writer keeps its identity between renders until the quote coin or the profit
  // writer changes.
  const write = useCallback(
    (valued: ArbitrageBot, profit: ProfitFigures) => {
      const { accumulatedFee, annualizedReturn_1day, annualizedReturn_7days, annualizedReturn_30days } =
        recordOf(valued);
      // A missing total marks the whole valuation as unknown. Funding and fee then show as unknown
      // too, even though the record may already hold a fee.
      const isKnown = profit.totalProfit !== undefined;
      const texts = writeProfit(profit);
      // On a bot's first day the yearly returns are passed on as undefined, so a percentage
      // projected from a few hours isn't shown as a figure.
      const yearly = (percent: number) => percentText(isFirstDay(valued) ? undefined : percent);
      // The funding text joins amount and percentage, for example "+9.00 (+0.90%)". It holds the
      // profit without the spot result, which is why it can be positive while totalProfit is
      // negative.
      return {
        ...texts,
        funding: isKnown ? `${texts.profit} (${texts.profitPercent})` : UNKNOWN_FIGURE,
        fee: amountText(isKnown ? accumulatedFee : undefined, quote, GAIN),
        day: yearly(annualizedReturn_1day),
        week: yearly(annualizedReturn_7days),
        always: yearly(annualizedReturn_30days),
      };
    },
    [writeProfit, quote],
  );
  return useLiveFigures(bot, write, visible);
}

/**
 * Taken from what the hook returns, so a text added to the writer can be used as a cell name at
 * once, and a misspelt name fails to compile.
 */
type Figures = ReturnType<typeof useFigures> extends LiveFigures<infer F> ? F : never;

/** Cell with the next funding rate of the bot's contract. A press opens the contract's chart. */
function NextRate({ bot, visible }: BotBodyProps<'fsa' | 'cm_fsa'>) {
  const $st = useStr();
  // The rate is followed just while the page has focus and the card is on view.
  const isActive = usePageFocused() && visible;
  const isUsdt = isUsdtMargined(bot);
  const swap = swapOf(bot);
  // Without a symbol the cell gets no press handler, since there would be no chart to open.
  const symbol = useSymbol(swap.base, swap.quote);
  // Hooks must run in the same order at each render, so both rates are requested and the flags
  // enable at most one. The value shown below is picked by the same isUsdt test.
  const usdtRate = useFutureFundingRate(swap, isActive && isUsdt);
  const coinFunding = useFundingRateOf(bot.base, { coinMargined: true, enabled: isActive && !isUsdt });
  return (
    <OrderCardPriceItem
      testID={arbitrageIds.nextFunding}
      title={$st('fsa_order_next_rate')}
      badge=""
      value={fundingRateText(isUsdt ? usdtRate : coinFunding?.last_funding_fee_rate)}
      onGotoKline={symbol && (() => navigate(MainRouterName.CoinMarket, { symbol }))}
    />
  );
}

/**
 * Warning that the price comes near the point where the margin runs out. The bot then gives up part of its position.
 */
function MarginTip({ bot, visible }: { bot: UsdtArbitrage; visible: boolean }) {
  const $st = useStr();
  const { liquidatedPrice, autoClosePrice } = bot.exchangeFSAOrder;
  // The tip supplies the value, while the price at which the position is cut and the quote coin
  // come from the bot.
  const textOf = (value: string) =>
    $st('fsa_order_liquidate_tip', { value, price: priceText(autoClosePrice), quote: bot.quote });
  return <LiquidationTip {...{ bot, visible, liquidatedPrice, textOf }} near={NEAR} />;
}

/** Body of an arbitrage bot's card: its total profit, its funding fees alone, and its investment. */
export function ArbitrageCardBody({ bot, visible }: BotBodyProps<'fsa' | 'cm_fsa'>) {
  const $st = useStr();
  const { isRunning, quote } = bot;
  // An ended bot asks for no live updates, even when its card is visible.
  const figures = useFigures(bot, visible && isRunning);
  const textStyles = useStyle(createStyles);
  const colorOf = useGainColor();
  // Before the first figures arrive there are no texts, so the tone falls back to neutral and the
  // total to the unknown mark.
  const tone = useTicking(figures, (texts) => texts?.profitTone) ?? 'none';
  // Read as a plain string instead of through LiveText, because the colour is worked out from the
  // same text and both must change together.
  const total = useTicking(figures, (texts) => texts?.totalProfit) ?? UNKNOWN_FIGURE;
  // Builds a cell whose value follows one named text. Pass atEnd for the last cell of a row.
  const item = (title: string, name: keyof Figures, badge?: string, atEnd = false) => (
    <OrderCardItem
      title={title}
      badge={badge}
      value={<LiveText of={figures} name={name} />}
      isRunning={isRunning}
      atEnd={atEnd}
    />
  );
  // Once the bot has ended, the total loses its gain colour and the tone becomes 'ended'. An
  // investment of 0 is passed on as undefined, so it reads as unknown rather than as a real amount
  // of nothing.
  return (
    <View>
      {isRunning && isUsdtMargined(bot) && <MarginTip bot={bot} visible={visible} />}
      <RenderBorderContainer
        leftTitle={$st('grid_total_profit_pro')}
        profitTitle={$st('fsa_order_fs_profit')}
        coin={quote}
        left={total}
        leftColor={isRunning ? colorOf(total) : undefined}
        leftID={arbitrageIds.total}
        profit={<LiveText of={figures} name="funding" />}
        profitLength={useTicking(figures, (texts) => texts?.funding.length) ?? 0}
        tone={isRunning ? tone : 'ended'}
      />
      <View style={styles.row}>
        <OrderCardItem
          title={$st('grid_invest_pro')}
          badge={quote}
          value={amountText(investmentOf(bot) || undefined, quote, { unit: false })}
          isRunning={isRunning}
          testID={arbitrageIds.invested}
        />
        {item($st('grid_pro_unrealized_profit'), 'unRealizedProfit', quote)}
        {item($st(isUsdtMargined(bot) ? 'fsa_other_fee_title' : 'cmfsa_other_fee_title'), 'fee', quote, true)}
      </View>
      <Text style={textStyles.yearly}>{$st('fsa_share_yearly')}</Text>
      <View style={[styles.row, styles.yearly]}>
        {item($st('fsa_today_year_back'), 'day')}
        {item($st('year_back_7'), 'week')}
        {item($st('fsa_history_year_back'), 'always', undefined, true)}
      </View>
      {isRunning && (
        <View style={styles.row}>
          <NextRate bot={bot} visible={visible} />
        </View>
      )}
    </View>
  );
}
