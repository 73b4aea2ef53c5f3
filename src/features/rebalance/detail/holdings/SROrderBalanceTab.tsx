/*
 * Shows what a rebalance bot holds, and picks the parts of the page by the bot's state. `Holdings`
 * combines the bot with live prices, derives worth, coins and profit from them, and gives each
 * coin a colour that the ring and the list below share. Prices are followed only while the page
 * has focus and the bot runs. The components read the bot from the detail context, so they work
 * only inside the detail page.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useBotOrdersTickerWebsocket } from '@/core/market/botOrderTickers';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { BotStateView, isWaiting, titleWithTaken, useCanChange, useDesk } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { atPrices, investmentOf, type ProfitFigures, profitOf } from '@/lib/trade/profit/orderProfit';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { PieChartV2 } from '@/ui/charts/PieChartV2';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { triggerCoinsOf, waitingText } from '../../card/triggers';
import { rebalanceWork } from '../../rebalanceWork';
import { useRebalanceDetail } from '../rebalanceDetail';
import { rebalanceDetailIds } from '../testIds';
import { askToReturnRests } from './askToReturnRests';
import { holdingsOf, smallBalancesOf } from './holdings';
import { Section } from './Section';
import { type ColoredHolding, SROrderCoins } from './SROrderCoins';
import { SROrderTriggerCoinRow } from './SROrderTriggerCoinRow';

/** Colours of the coins in the ring, easy to tell apart in the light and the dark theme. */
const COLORS = [
  '#FF7028',
  '#3E8BFF',
  '#14B88A',
  '#F2B31B',
  '#9A6BFF',
  '#E8558F',
  '#2BB8D6',
  '#8BB83C',
  '#C98A5B',
  '#5A66D6',
];
/**
 * Marks coins that a running bot still holds without a target share.
 */
const REST_COLOR = '#8D93A1';
/**
 * Width and height of the ring. The small texts inside it are held to a width of 88, which has to
 * follow if the ring shrinks.
 */
const RING = 132;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { paddingBottom: 24 },
    summary: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 20,
      marginTop: 12,
      marginHorizontal: 12,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    ring: { width: RING, height: RING },
    // This text has to fit inside the ring.
    small: { maxWidth: 88, fontSize: 11, lineHeight: 15, textAlign: 'center', color: theme.accentSub },
    worth: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    facts: { flex: 1, gap: 12 },
    fact: { marginTop: 2, fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * The colours repeat after ten coins: position 10 gets the first one again, as 10 % 10 = 0. The
 * remainder always lies within the list, so the fallback only satisfies the type checker.
 */
const colorAt = (position: number): string => COLORS[position % COLORS.length] ?? REST_COLOR;

/** Profit or loss of the bot. */
function Gain({ name, value }: { name: string; value: number | undefined }) {
  const styles = useStyle(createStyles);
  const colorOf = useGainColor();
  // The colour below is chosen from this finished text and not from the number, so it follows what
  // the user sees.
  const gain = amountText(value, useRebalanceDetail().bot.quote, { sign: true });
  return (
    <View>
      <Text style={styles.name}>{name}</Text>
      <Text style={[styles.fact, { color: colorOf(gain) }]}>{gain}</Text>
    </View>
  );
}

interface SummaryProps {
  /**
   * May be absent, in which case the ring is still drawn and `amountText` decides what stands in
   * its middle.
   */
  worth?: SafeDecimal;
  coins: readonly ColoredHolding[];
  profit: ProfitFigures;
}

/** Worth of the bot as a ring of its coins, beside the investment and the profit. */
function Summary({ worth, coins, profit }: SummaryProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot } = useRebalanceDetail();
  const { isRunning, quote } = bot;
  const { totalProfit, totalWithTaken } = profit;
  // This figure also decides the label below: when it equals the order's `totalInvest`, it is
  // called the investment, otherwise the highest one.
  const invested = investmentOf(bot);
  // A bot that has ended shows the highest investment that it ever had. Part of that may have been taken out earlier,
  // so the name says "highest".
  const name = invested === bot.exchangeSROrder.totalInvest ? 'grid_param_investment' : 'sr_most_invested';
  // A coin without a known value enters the ring as 0. The colour is given twice because the chart
  // takes a pair, and equal ends make a plain slice. The third figure of the facts appears only
  // when `totalWithTaken` is there.
  return (
    <View style={styles.summary}>
      <PieChartV2
        data={coins.map(({ base, value, color }) => ({ key: base, value: String(value ?? 0), color: [color, color] }))}
        innerRadius="82%"
        padAngle={0.04}
        style={styles.ring}
      >
        <Text style={styles.small}>{$st(isRunning ? 'sr_worth' : 'sr_worth_at_end')}</Text>
        <Text testID={rebalanceDetailIds.worth} style={styles.worth}>
          {amountText(worth, quote, { unit: false })}
        </Text>
        <Text style={styles.small}>{quote}</Text>
      </PieChartV2>
      <View style={styles.facts}>
        <View>
          <Text style={styles.name}>{$st(name)}</Text>
          <Text style={styles.fact}>{amountText(invested, quote)}</Text>
        </View>
        <Gain name={$st('grid_total_profit_pro')} value={totalProfit} />
        {totalWithTaken !== undefined && <Gain name={$st(titleWithTaken(profit))} value={totalWithTaken} />}
      </View>
    </View>
  );
}

/** The trigger prices at which the bot has begun or will begin. */
function Triggers() {
  const $st = useStr();
  const { bot } = useRebalanceDetail();
  // Without trigger prices the whole section is left out, title included. The explanation under
  // the title appears only while the bot is still waiting.
  const coins = triggerCoinsOf(bot);
  if (coins.length === 0) return null;
  return (
    <Section title={$st('order_trigger_price')} subTitle={isWaiting(bot) ? $st('sr_triggers_text') : undefined}>
      {coins.map((coin) => (
        <SROrderTriggerCoinRow key={coin.base} item={coin} quote={bot.quote} />
      ))}
    </Section>
  );
}

/** Current worth of the bot's coins, beside their target shares. */
function Holdings() {
  const $st = useStr();
  const desk = useDesk();
  const { bot } = useRebalanceDetail();
  const canChange = useCanChange(bot);
  // The hook has to stand before `&&`. Behind `bot.isRunning` it would be skipped once the bot has
  // ended, and React needs the same hooks on every render.
  const isActive = usePageFocused() && bot.isRunning;
  const prices = useBotOrdersTickerWebsocket(ExchangeDataProvider.market, [bot], isActive);
  // Until the first prices arrive, `prices` is undefined, and both calculations run with an empty
  // collection instead. Doing them in one memo means that worth and profit come from the same set
  // of prices.
  const { worth, coins, profit } = useMemo(() => {
    const profit = profitOf(atPrices(bot, prices ?? new Map()));
    return { ...holdingsOf(bot, [...(prices?.values() ?? [])]), profit };
  }, [bot, prices]);
  // While the bot runs, a coin without a target is grey; after its end all coins take colours from
  // the list. A grey coin still uses up its position: if the second of three coins has no target,
  // the third gets the third colour and not the second.
  const slices = coins.map((coin, position) => ({
    ...coin,
    color: coin.target === undefined && bot.isRunning ? REST_COLOR : colorAt(position),
  }));
  // The rests are worked out at the time of the press. The check comes first, so that the question
  // isn't asked with an empty list.
  const allocate = () => {
    const rests = smallBalancesOf(bot);
    if (rests.length === 0) toast($st('sr_no_allocate_small_balance'));
    else askToReturnRests(bot.id, rests, desk);
  };
  // Ring and list get the same `slices`, which keeps their colours matched. A bot that can't be
  // changed passes no `onAllocate`.
  return (
    <>
      <Summary worth={worth} coins={slices} profit={profit} />
      <SROrderCoins
        title={$st('sr_held_coins')}
        subTitle={$st(bot.isRunning ? 'sr_held_coins_text' : 'sr_returned_coins_text')}
        coins={slices}
        quote={bot.quote}
        onAllocate={canChange ? allocate : undefined}
      />
    </>
  );
}

/**
 * Tab with the bot's coins. Before the bot has bought any, the tab says what it waits for; after its end, why it ended.
 */
export function SROrderBalanceTab() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot } = useRebalanceDetail();
  const work = rebalanceWork(bot, $st);
  // One coin with an initial amount is enough, so holdings already appear when only some of the
  // coins have been bought.
  const hasBought = bot.exchangeSROrder.coins.some(({ initBaseAmount }) => initBaseAmount > 0);
  // Ongoing work is announced only before the first purchase or while the bot is being cancelled.
  // Work on a running bot that already holds coins doesn't bring up the state view by itself.
  const isOnItsWay = work !== undefined && (!hasBought || bot.state === ExchangeOrderStatus.canceling);
  // The state view and the holdings don't exclude each other: a bot that has ended after buying
  // shows both, the state first. `Triggers` is always placed last and draws nothing when there are
  // no trigger prices.
  return (
    <ScrollView testID={rebalanceDetailIds.holdings} contentContainerStyle={styles.page}>
      {(isWaiting(bot) || isOnItsWay || !bot.isRunning) && (
        <BotStateView testID={rebalanceDetailIds.state} bot={bot} work={work} trigger={waitingText(bot, $st)} />
      )}
      {hasBought && <Holdings />}
      <Triggers />
    </ScrollView>
  );
}
