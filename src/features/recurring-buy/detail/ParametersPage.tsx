/*
 * Shows the settings of a recurring buy in three parts: a card that sums up the plan and its
 * results, rows for the settings, and the bot's id with a copy button. Bot and coin come from the
 * shared context. A press on a setting opens the matching change through `openChange`, but only
 * while the bot can be changed; otherwise the rows are plain text. The row for past changes opens
 * a page of its own and is left out for bots seen through copy trading.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ParameterRow, useCanChange, useDesk, useFromCopyTrade } from '@/features/bots';
import { DCATradingUtils, transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { copyText } from '@/platform/clipboard';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { type ChangeName, openChange } from '../operations/recurringMore';
import { FactRows } from '../parts/FactRows';
import { buyCountOf } from '../recurringBot';
import { useRecurringDetail } from './recurringDetail';
import { recurringDetailIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, gap: 12 },
    card: { paddingHorizontal: 16, paddingVertical: 10, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    coin: { fontSize: 14, fontWeight: '700', color: theme.accent },
    id: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
    idText: { fontSize: 12, color: theme.accentSub },
    copy: { fontSize: 12, fontWeight: '500', color: theme.primary },
  });

/** Card that sums up the plan: what the bot has bought so far, and how often. */
function PlanCard() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const { bot, coin } = useRecurringDetail();
  const { quote } = bot;
  const { base, baseDisplay, rawBaseAmount, averagePrice } = coin;
  // May be missing; the price is then formatted with the bot in the symbol's place.
  const symbol = useSymbol(base, quote);
  // Decides two facts at once. With no buys, both the time of the first one and the count show the
  // placeholder.
  const times = buyCountOf(bot);
  // The bought amount is exact, so 0.41503 BTC keeps its last digit. If there were buys but the
  // time of the first isn't known, the bot's own timestamp takes its place; the check of `times`
  // comes first, so a bot without buys never shows that date.
  const facts = [
    [$st('recurring_bought'), rawBaseAmount ? amountText(rawBaseAmount, baseDisplay, { exact: true }) : UNKNOWN_FIGURE],
    [$st('aipcard_average_buy_price'), priceWithCoin(averagePrice, quote, symbol ?? bot)],
    [
      $st('copy_bot_enhanced_aip_buy_time'),
      times ? dates.year_minute(coin.firstTradeTime || bot.timestamp) : UNKNOWN_FIGURE,
    ],
    [
      $st('copy_bot_enhanced_aip_buy_times'),
      times ? $st('copy_bot_enhanced_aip_buy_many_times_times', { times }) : UNKNOWN_FIGURE,
    ],
  ] as const;
  // One sentence from the interval and the cost of each buy. The amount is exact, as it is the
  // user's own setting and must read as it was entered: 25.5 stays 25.5.
  const plan = $st('copy_bot_enhanced_aip_buy', {
    duration: transferToAipDuration(coin.interval, $st),
    amount: amountText(coin.perVolume, quote, { exact: true }),
  });
  return (
    <View testID={recurringDetailIds.facts} style={styles.card}>
      <LeftRightTextRow
        leftText={
          <View style={styles.head}>
            <IconCoinMarket target={base} size={16} />
            <Text style={styles.coin}>{baseDisplay}</Text>
          </View>
        }
        rightText={plan}
      />
      <FactRows rows={facts} isRuled />
    </View>
  );
}

/**
 * Ids up to this length are shown whole. A longer one keeps four characters at each end:
 * "1234567890" becomes "1234...7890".
 */
const MOST_OF_ID = 8;
const shortId = (id: string) => (id.length > MOST_OF_ID ? `${id.slice(0, 4)}...${id.slice(-4)}` : id);

/**
 * Shows the id in short but copies it in full.
 */
function BotId({ id }: { id: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The toast waits for the outcome, so a copy that failed isn't reported as done.
  const copy = async () => {
    if (await copyText(id)) toast($st('copy_Tips'));
  };
  return (
    <View style={styles.id}>
      <Text style={styles.idText}>{`${$st('copy_bot_about_order_id')}: ${shortId(id)}`}</Text>
      <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={copy}>
        <Text style={styles.copy}>{$st('button_copy')}</Text>
      </TouchableOpacity>
    </View>
  );
}

/** Tab with the bot's settings. The user can change them while the bot runs. */
export function ParametersPage() {
  const styles = useStyle(createStyles);
  // Holds the translator and is also handed to `openChange`, which gets its tools from the page
  // this way.
  const desk = useDesk();
  const { $st } = desk;
  const { bot, coin } = useRecurringDetail();
  // Without this right the rows get no press handler, so the values stay readable but can't be
  // opened.
  const canChange = useCanChange(bot);
  const isOfOthers = useFromCopyTrade();
  const { id, quote } = bot;
  // `getPeriodStr` gives an empty text for an interval that it has no words for, such as 7200
  // seconds. `||` catches that where `??` would let it through.
  const period = DCATradingUtils.getPeriodStr($st, coin.interval) || UNKNOWN_FIGURE;
  // A limit of 0 means that there is none, so it reads as not set and not as a price of 0. Any
  // other limit shows all its digits: '0.123450' becomes 0.12345.
  const limit = numberOf(coin.priceLimit)
    ? amountText(coin.priceLimit, quote, { exact: true })
    : $st('profit_adjust_not_set');
  // The name of each change does three jobs below: list key, part of the test id, and the argument
  // that tells `openChange` what to open. The type lets only known changes in.
  const rows: [ChangeName, title: string, value: string][] = [
    ['modifyAipPeriod', $st('order_detail_regular_investment_period'), period],
    [
      'modifyAipInvest',
      $st('order_detail_regular_investment_amount'),
      amountText(coin.perVolume, quote, { exact: true }),
    ],
    ['adjustParam', $st('copy_enhance_aip_over_price'), limit],
  ];
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <PlanCard />
      <View style={styles.card}>
        {rows.map(([name, title, value]) => (
          <ParameterRow
            key={name}
            testID={recurringDetailIds.parameter(name)}
            title={title}
            value={value}
            onPress={canChange ? () => openChange(name, bot, desk) : undefined}
          />
        ))}
        {!isOfOthers && (
          <ParameterRow
            testID={recurringDetailIds.parameter('history')}
            title={$st('order_detail_update_history')}
            value=""
            onPress={() => navigate(MainRouterName.EnhancedAipAdjustParamsList, { orderId: id, quote })}
          />
        )}
      </View>
      <BotId id={id} />
    </ScrollView>
  );
}
