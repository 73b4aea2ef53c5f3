/*
 * Draws one order of the history as a card. The head shows both coins and the state, and below it
 * come the time, the rows of amounts and details, the order ID and, after a failure, a reason. The
 * status decides more than the icon: it picks the titles of the rows and hides what a failed order
 * never brought. Price and fee rows come from `dealCost`, so they are worked out by the same code
 * as elsewhere. A row without a value is left out, which lets purchases, sales and conversions
 * share one layout.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import type { MessageKey } from '@/locales/en';
import { copyText } from '@/platform/clipboard';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { convertIds } from '../convert/testIds';
import { dealCost } from '../dealCost';
import type { HistoryOrder } from './orderTexts';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 16, marginTop: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    coins: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    state: { marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4 },
    stateText: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
    time: { marginTop: 2, marginBottom: 4, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    title: { color: theme.accentSub },
    reason: { marginTop: 8, fontSize: 13, lineHeight: 19, color: theme.errorText },
    support: { marginTop: 8 },
    id: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    idText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
  });

/**
 * Look of an order's states. All other states count as pending, such as those of payments from linked bank accounts
 * while the bank has the order.
 */
const STATES: Partial<Record<string, { icon: IconName; text: MessageKey; color?: 'increase' | 'errorText' }>> = {
  success: { icon: 'success', text: 'convert_history_done', color: 'increase' },
  fail: { icon: 'failure', text: 'convert_history_failed', color: 'errorText' },
  EARLY_CREDIT: { icon: 'clock', text: 'convert_history_early' },
  DEDUCTED: { icon: 'failure', text: 'convert_history_deducted', color: 'errorText' },
};

function StatusRender({ status }: { status: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The lookup is exact, including upper and lower case. A status such as "pending" isn't in the
  // table and gets the clock and the pending text.
  const { icon, text, color } = STATES[status] ?? { icon: 'clock', text: 'convert_history_pending' };
  // States without a color of their own, such as EARLY_CREDIT, take the theme's primary color.
  // Icon and text share the tone.
  const tone = color ? theme[color] : theme.primary;
  return (
    <View style={styles.state}>
      <Icon name={icon} size={14} color={tone} />
      <Text testID={convertIds.orderStatus} style={[styles.stateText, { color: tone }]}>
        {$st(text)}
      </Text>
    </View>
  );
}

/**
 * Number of characters of an order ID that the card shows before it cuts the rest.
 */
const SHOWN_OF_ID = 8;

function OrderId({ id }: { id: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const copy = async () => {
    // The message appears only if copying has worked. The whole ID is copied, not the shortened
    // one on the card.
    if (await copyText(id)) toast($st('copy_Tips'));
  };
  // An ID of 8 characters is shown whole, while "123456789" becomes "12345678…".
  return (
    <TouchableOpacity hitSlop={8} accessibilityLabel={$st('convert_history_copy_id')} style={styles.id} onPress={copy}>
      <Text style={styles.idText}>{id.length > SHOWN_OF_ID ? `${id.slice(0, SHOWN_OF_ID)}…` : id}</Text>
      <Icon name="copy" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Card of a purchase, sale or conversion: what the user gave, what they got, and its state. */
export const OrderHistoryCard = memo(function OrderHistoryCard({ order }: { order: HistoryOrder }) {
  // `memo` compares the order by identity, so a card is drawn again for its parent only when it
  // gets another object. Changing an order in place would leave the old card on the screen.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const { id, from, to, status, endedAt, createdAt, deal, payment, freeAt, account, reason } = order;
  // The end of an order takes precedence over its start. Without either, the line with the time is
  // left out.
  const time = endedAt ?? createdAt;
  // A linked bank account that didn't pay for a purchase leaves it "DEDUCTED", without its coins.
  const hasFailed = status === 'fail' || status === 'DEDUCTED';
  // EARLY_CREDIT counts neither as done nor as failed, so such an order keeps the titles of one
  // that is under way, and its coins are shown as expected.
  const isDone = status === 'success';
  // Failure is checked first, since the two titles below it say that the amount was given or is
  // being given.
  const givenTitle = () => {
    if (hasFailed) return $st('convert_history_not_given');
    return $st(isDone ? 'convert_history_given' : 'convert_history_giving');
  };
  // Rows appear in this order, and undefined drops a row, while an empty text would still show
  // one. The titles double as list keys, so two rows of a card mustn't have the same title. After
  // a failure the received amount and the withdrawal date are held back even if the order carries
  // them. A purchase that was DEDUCTED with 0.001 BTC on record thus shows no coins.
  const rows: [title: string, value: string | undefined][] = [
    [givenTitle(), order.given],
    [$st('buy_history_card_fee'), order.cardFee],
    [$st('buy_history_arrived'), order.arrived],
    [$st(isDone ? 'convert_history_received' : 'convert_history_expected'), hasFailed ? undefined : order.received],
    ...(deal ? dealCost(deal, $st) : []).map(({ title, value }): [string, string] => [title, value]),
    [$st('convert_history_payment'), payment],
    [$st('convert_history_account'), account],
    [$st('convert_history_free'), freeAt && !hasFailed ? dates.year_minute(freeAt) : undefined],
  ];
  // The ID has a row outside the list above, because its value is a button and not a text. An
  // empty reason is skipped like a missing one, and the link to support depends on the bank's
  // refusal alone.
  return (
    <View testID={convertIds.order} style={styles.card}>
      <View style={styles.head}>
        <IconCoinMarket target={from} size={20} />
        <Text style={styles.coins}>{parseBaseDisplay(from)}</Text>
        <Icon name="arrowRight" size={14} color={theme.accentSub} />
        <IconCoinMarket target={to} size={20} />
        <Text style={styles.coins}>{parseBaseDisplay(to)}</Text>
        <StatusRender status={status} />
      </View>
      {time !== undefined && <Text style={styles.time}>{dates.year_second(time)}</Text>}
      {rows.map(
        ([title, value]) =>
          value !== undefined && (
            <LeftRightTextRow key={title} leftText={title} rightText={value} leftTextStyle={styles.title} />
          ),
      )}
      <LeftRightTextRow
        leftText={$st('convert_history_id')}
        rightText={<OrderId id={id} />}
        leftTextStyle={styles.title}
      />
      {!!reason && <Text style={styles.reason}>{reason}</Text>}
      {order.isRefusedByBank && <SupportLink style={styles.support} />}
    </View>
  );
});
