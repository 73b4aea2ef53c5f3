/*
 * Draws the card of running bots: two totals on top, then a row for each bot. The list comes from
 * useBotDays through Loaded to RunningBots, which adds up the totals itself, so they cover the
 * same bots as the rows below. Dollar figures are written by the function from useMoney, so they
 * follow the display currency and the user's choice to hide balances. The texts it returns are
 * used further: they are measured to fit a column, passed on for the colour, and compared with the
 * hidden mark.
 */
import { StyleSheet, View } from 'react-native';
import { todayPnlPercent } from '@/core/balances/todayPnl';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { existingBotsOf } from '@/features/bots';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotDay } from '@/lib/trade/api/dayFigures';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PercentBar } from '@/ui/charts/PercentBar';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { heldInRoom, sizeInRoom } from '@/ui/text/AutoFitText';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import { type BotKindText, useBotKinds } from '../hooks/useBotKinds';
import { useOpenBot } from '../hooks/useWays';
import { BotIcon } from '../parts/CircleIcon';
import { assetsIds } from '../testIds';
import { Card, Fact } from './Card';
import { useBotDays } from './useBotDays';
import { useMoney } from './useMoney';

/**
 * The flex values of the name and the two columns add up to 1.5 + 1.2 + 1.2 = 3.9, which is the
 * divisor in SHARE. If one of them changes, SHARE has to change too, or figures are sized for a
 * width that the column doesn't have.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    facts: { flexDirection: 'row', gap: 12, marginBottom: 8 },
    row: { minHeight: 65, flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1.5, minWidth: 0 },
    column: { flex: 1.2, minWidth: 0, alignItems: 'flex-end' },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: theme.accent },
    figure: { lineHeight: 19, fontWeight: '600', color: theme.accent },
    small: { fontSize: 11, lineHeight: 16, color: theme.accentSub },
  });

/** Points of the page's width around the columns. */
const AROUND = 112;
/** Share of the remaining width that a column of figures has. */
const SHARE = 1.2 / 3.9;

function RunningBotRow({ bot, kindOf }: { bot: BotDay; kindOf: BotKindText }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const money = useMoney();
  const openBot = useOpenBot();
  const { qvOrderId: id, qvOrderType: type, base, baseDisplay, quote } = bot;
  // May be undefined for a type, so the title below is read with a question mark. Without a title
  // the row names the pair, base and quote; with one it names the base alone.
  const kind = existingBotsOf(type);
  // Kept as text because it is used three times: for the colour, for the font size and for
  // display.
  const today = money(bot.profitToday, { sign: true });
  const color = useGainColor()(today);
  // On a page 390 points wide this is (390 - 112) * 1.2 / 3.9, about 85 points for a figure.
  const room = (usePageWidth() - AROUND) * SHARE;
  // Only the number has to fit in a line: its currency may stand in the next one.
  const sizeOf = (figure: string) => {
    // "1,234.5 USD" is measured as "1,234.5". A text without a space, such as "-", is measured
    // whole.
    const [number = ''] = figure.split(' ');
    const fontSize = sizeInRoom(number, room, 13);
    // The spread comes last, so a key that heldInRoom returns wins over the font size before it.
    return { fontSize, ...heldInRoom(number, room, fontSize) };
  };
  const investment = money(bot.investment);
  return (
    <TouchableOpacity testID={assetsIds.botDay(id)} style={styles.row} onPress={() => openBot({ id, type })}>
      <BotIcon type={type} coin={base.split('/')[0]} />
      <View style={styles.name}>
        <Text style={styles.title} numberOfLines={1}>
          {kind?.title ? baseDisplay : `${baseDisplay}/${quote}`}
        </Text>
        <Text style={styles.small} numberOfLines={1}>
          {kindOf({ id, type })}
        </Text>
      </View>
      <View style={styles.column}>
        <Text style={[styles.figure, sizeOf(investment)]}>{investment}</Text>
        <PercentBar
          width={34}
          percent={`${bot.investPercent.toFixed(2) as `${number}`}%`}
          direction="left"
          color={theme.isLight ? '#FFD9C7' : '#5C6068'}
          showText
        />
      </View>
      <View style={styles.column}>
        <Text style={[styles.figure, sizeOf(today), { color }]}>{today}</Text>
        <Text style={styles.small}>{money(bot.historyProfit, { sign: true })}</Text>
      </View>
    </TouchableOpacity>
  );
}

/**
 * Adds in SafeDecimal, since plain addition of numbers drifts: 0.1 + 0.2 gives
 * 0.30000000000000004.
 */
const sumOf = (bots: readonly BotDay[], read: (bot: BotDay) => number): SafeDecimal => SafeDecimal.sum(bots.map(read));

function RunningBots({ bots }: { bots: readonly BotDay[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const money = useMoney();
  // Called once here and handed to the rows, so that they share one function.
  const kindOf = useBotKinds();
  const worth = sumOf(bots, ({ assetsTotalInUSD }) => assetsTotalInUSD);
  const profit = sumOf(bots, ({ profitToday }) => profitToday);
  // Doubles as the test for hidden balances below: when it equals HIDDEN_AMOUNT, the percentage is
  // left out as well, as it would still tell how the day went.
  const written = money(profit, { sign: true });
  // The percentage is measured against the worth without today's profit. With a worth of 1050 and
  // a profit of 50, todayPnlPercent gets 50 and 1000.
  const percent = percentText(todayPnlPercent(profit.toString(), worth.sub(profit).toString()), { sign: true });
  return (
    <>
      <View style={styles.facts}>
        <Fact label={$st('assets_bots_worth')} value={money(worth)} testID={assetsIds.botsWorth} />
        <Fact
          isGain
          label={$st('today_profit')}
          value={written === HIDDEN_AMOUNT ? written : `${written} (${percent})`}
          testID={assetsIds.botsToday}
        />
      </View>
      <View style={styles.facts}>
        <Text style={[styles.small, styles.name]}>{$st('place_bots')}</Text>
        <Text style={styles.small}>{$st('assets_bots_columns')}</Text>
      </View>
      {bots.map((bot) => (
        <RunningBotRow key={bot.qvOrderId} bot={bot} kindOf={kindOf} />
      ))}
    </>
  );
}

/** Card with the running bots, and what each has earned today and altogether. */
export function RunningBotView() {
  const $st = useStr();
  return (
    <Card title={$st('running_bot')}>
      <Loaded of={useBotDays()} height={100} empty={$st('no_running_bot')}>
        {(bots) => <RunningBots bots={bots} />}
      </Loaded>
    </Card>
  );
}
