/*
 * Shows the staking side of a recurring buy: a card with amounts, rate, countdown and chart, and
 * below it a list of rewards by day. Both parts read the bot and coin from the shared context,
 * while the days come from their own paged request that also listens to news of the bot. Pressing
 * a day opens the page with its single payments. The card is the list's header, so it scrolls away
 * with the rows.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { OrderCardItem } from '@/features/bots';
import { nextInterestText } from '@/lib/bot-trading/recurringBuy/nextBuy';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { CopyBotApi, type StakingProfit } from '@/lib/trade/api/CopyBotApi';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { EnhancedAipProfitChart } from '../interest/EnhancedAipProfitChart';
import { InterestHeader, InterestRow, interestText } from './InterestRow';
import { useRecurringDetail } from './recurringDetail';
import { recurringDetailIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { margin: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    figures: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    next: { marginTop: 12 },
    text: { fontSize: 12, lineHeight: 17, fontWeight: '400', color: theme.accentSub },
    title: { marginTop: 8, marginHorizontal: 16, fontSize: 14, fontWeight: '700', color: theme.accent },
  });

/**
 * A day is known by its timestamp, not by its amount. A fresh record of today therefore has the
 * same id as the one already listed and can take its place instead of adding a second row.
 */
const idOf = ({ timestamp }: StakingProfit) => String(timestamp);

/** Reads the staking rewards of each day, the newest first. Today's amount grows while the page is open. */
function useDays(qv_order_id: string) {
  // The time zone offset goes with each request, since the rewards are grouped by day. The page
  // for a single day sends the same offset, so both mean the same day by one timestamp.
  const read = useCallback(
    (page_token?: string) =>
      CopyBotApi.queryEnhancedAipDailyProfit({ qv_order_id, page_token, tz_offset: AppConstants.tzOffset }),
    [qv_order_id],
  );
  // Tells the paging that something happened to this bot, which is how today's row can change
  // without a pull to refresh.
  const news = useNewsOfBot(qv_order_id);
  return useTokenPages({ read, idOf, news });
}

/** Card with the staked amount, its rewards so far, and its annual rate. */
function InterestCard() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The card takes no props: it reads the same context as the page around it.
  const { bot, coin } = useRecurringDetail();
  const { isRunning } = bot;
  // Both amounts are in the base coin. Its name stands in the badge, so the values below are
  // written without a unit.
  const { baseDisplay, stakingAmount, stakingProfit } = coin;
  // Part of the condition for the countdown below: a page out of sight needs no update each
  // second.
  const isFocused = usePageFocused();
  // Worked out again from the server's time, so a wrong clock on the device doesn't shift it. The
  // second argument turns the ticking on only while the bot runs and the page is in focus.
  const next = useEverySecond(() => nextInterestText(bot, now(), $st), isRunning && isFocused);
  // The record has the rate as a fraction, and the text needs percent: 0.05 becomes 5.
  const rate = SafeDecimal.mul(bot.exchangeEnhancedAipOrder.stakingApr, 100);
  // The row with the next payment needs a running bot and a staked amount above 0. Without either
  // there is no payment to wait for, though the amounts and the chart stay.
  return (
    <View testID={recurringDetailIds.interest} style={styles.card}>
      <View style={styles.figures}>
        <OrderCardItem
          title={$st('enhanced_aip_order_staking_amount')}
          badge={baseDisplay}
          value={amountText(stakingAmount, baseDisplay, { unit: false })}
          isRunning={isRunning}
        />
        <OrderCardItem
          title={$st('enhanced_aip_order_staking_value')}
          badge={baseDisplay}
          value={interestText(stakingProfit)}
          color={theme.increase}
          isRunning={isRunning}
        />
        <OrderCardItem
          title={$st('enhanced_aip_order_staking_apr')}
          value={percentText(rate)}
          color={theme.increase}
          isRunning={isRunning}
          atEnd
        />
      </View>
      {isRunning && stakingAmount > 0 && (
        <LeftRightTextRow
          leftText={$st('enhanced_aip_staking_next_interest')}
          rightText={next}
          style={styles.next}
          leftTextStyle={styles.text}
          rightTextStyle={styles.text}
        />
      )}
      <EnhancedAipProfitChart bot={bot} />
    </View>
  );
}

export function InterestPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const { bot, coin } = useRecurringDetail();
  // Read here and not in the card, so the ticking countdown renders only the card again and not
  // the list.
  const days = useDays(bot.id);
  // Hands over all that the day's page needs, because that page lies outside the context. The
  // timestamp becomes a number, and the coin goes along under its display name, so both pages name
  // it alike.
  const openDay = ({ timestamp }: StakingProfit) =>
    navigate(MainRouterName.EnhancedAipStakingDetailPage, {
      timestamp: Number(timestamp),
      qv_order_id: bot.id,
      coin: coin.baseDisplay,
    });
  // The card and the title show even with no rewards yet; only the column titles wait for the
  // first day. `leadsOn` is set because each row here has an arrow, and the titles have to line up
  // with the text before it.
  return (
    <CommonRefreshList
      {...days}
      keyExtractor={idOf}
      renderItem={({ item }) => (
        <InterestRow
          item={item}
          coin={coin.baseDisplay}
          time={dates.month_day(Number(item.timestamp))}
          onPress={() => openDay(item)}
        />
      )}
      ListHeaderComponent={
        <View>
          <InterestCard />
          <Text style={styles.title}>{$st('recurring_interest_days')}</Text>
          {days.list.length > 0 && <InterestHeader time="recurring_day" leadsOn />}
        </View>
      }
    />
  );
}
