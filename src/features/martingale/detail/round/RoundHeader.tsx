/*
 * Renders the card on top of the round page: the round's number, a button to end the round early,
 * a sentence on the profit target and the coins held. The caller passes the round's figures and
 * the price, while the bot and its coin come from the detail context, so both must belong to the
 * same bot. Between rounds just the number remains, since there is no position to describe or to
 * sell. The button turns the current profit into a stream and hands it to the question that it
 * opens.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BadgeTitle, useCanChange, useDesk } from '@/features/bots';
import { roundProfit, saleProfitPercent, takeProfitDistance } from '@/lib/bot-trading/martingale/roundHeader';
import { priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useHandedOn } from '@/lib/common/streamHooks';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { heldAmount } from '@/ui/numbers/shortAmount';
import { AutoFitText, getFitFontSize } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import { askToRenew } from './askToRenew';
import type { RoundNow } from './useRoundOfBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    renew: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    renewText: { fontSize: 13, lineHeight: 18, color: theme.primary },
    tip: { marginTop: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    cells: { marginTop: 16, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    value: { marginTop: 2, lineHeight: 20, fontWeight: '500', color: theme.accent },
    cell: { flexShrink: 1 },
    atEnd: { alignItems: 'flex-end' },
  });

/** Width of the widest title, together with the space around and between the cells, in points. */
const TAKEN = 184;

/** The coins that the bot holds, and the average price that it has paid. */
function Holdings({ round }: { round: RoundNow }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot, coin, symbolInfo } = useMartingaleDetail();
  const { quote, exchangeMTGOrder: record } = bot;
  // May be empty before anything is bought, and then the cell shows the placeholder for an unknown
  // figure.
  const { averageBuyPrice: average } = round.figures;
  // The constant already covers the widest title and the gaps, and the rest is split in two. A
  // page of 390 points gives (390 - 184) / 2 = 103 per value.
  const room = (usePageWidth() - TAKEN) / 2;
  // The bot stands in for the symbol's details while these are absent. An empty or zero average
  // passes through unformatted, which is why the cell below uses `||` and not `??`: a zero must
  // become the placeholder too.
  const price = average && priceText(average, symbolInfo ?? bot);
  // Two cells have the same title and differ in their unit alone, so the React key below joins
  // title and unit.
  const cells: { title: string; unit: string; value: string; short?: string; testID?: string }[] = [
    { title: $st('mtg_current_amount'), unit: coin.baseDisplay, ...heldAmount(coin.currentBaseAmount, coin.base) },
    { title: $st('mtg_current_amount'), unit: quote, ...heldAmount(record.currentQuoteAmount, quote) },
    {
      title: $st('order_average_cost'),
      unit: quote,
      value: price || UNKNOWN_FIGURE,
      testID: martingaleDetailIds.averagePrice,
    },
  ];
  return (
    <View style={styles.cells}>
      {cells.map(({ title, unit, value, short, testID }, index) => (
        <View key={`${title} ${unit}`} style={[styles.cell, index === cells.length - 1 && styles.atEnd]}>
          <BadgeTitle title={title} badge={unit} />
          <AutoFitText
            testID={testID}
            room={room}
            maxFontSize={getFitFontSize(150, value.length, 14)}
            short={short}
            style={styles.value}
          >
            {value}
          </AutoFitText>
        </View>
      ))}
    </View>
  );
}

/**
 * Offers to end the round. The parent mounts it only during a round and for a bot that may be
 * changed.
 */
function RenewButton({ round }: { round: RoundNow }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const desk = useDesk();
  const { bot, coin } = useMartingaleDetail();
  // The press handler runs once, but the price moves on while the question is open. The profit is
  // therefore worked out at each render and handed on through a subject, from which the open
  // question can read newer values.
  const profit = useHandedOn(roundProfit(round.figures.averageBuyPrice, coin, round.currentPrice));
  return (
    <TouchableOpacity
      testID={martingaleDetailIds.renew}
      accessibilityRole="button"
      hitSlop={10}
      style={styles.renew}
      onPress={() => askToRenew(bot, profit, desk)}
    >
      <Icon name="refresh" size={14} color={theme.primary} />
      <Text style={styles.renewText}>{desk.$st('martingale_renew')}</Text>
    </TouchableOpacity>
  );
}

/** Tells how far the current round is, and what the bot holds. */
export function RoundHeader({ round }: { round: RoundNow }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot, coin } = useMartingaleDetail();
  // Changing the bot may be barred even during a round. The button needs both conditions, while
  // the tip and the holdings depend on the round alone.
  const canChange = useCanChange(bot);
  const { figures, currentPrice, isBetweenRounds } = round;
  const { currentRound, subType, totalInvest } = bot.exchangeMTGOrder;
  // Chooses the wording of the tip: a bot of this type follows the price before it sells. Both
  // wordings get the same three values.
  const isTracking = subType === MartingaleSubType.smart_trade;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text testID={martingaleDetailIds.round} style={styles.title}>
          {$st('mtg_round_info', { number: currentRound })}
        </Text>
        {!isBetweenRounds && canChange && <RenewButton round={round} />}
      </View>
      {!isBetweenRounds && (
        <>
          <Text testID={martingaleDetailIds.tip} style={styles.tip}>
            {$st(isTracking ? 'mtg_current_round_tips_1' : 'mtg_current_round_tips', {
              coin: coin.baseDisplay,
              x: saleProfitPercent(figures, totalInvest),
              y: takeProfitDistance(figures.averageBuyPrice, coin, currentPrice),
            })}
          </Text>
          <Holdings round={round} />
        </>
      )}
    </View>
  );
}
