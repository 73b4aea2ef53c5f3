/*
 * Draws one deposit or withdrawal from a finished record: a head with method, time, amount and
 * state, then rows of facts, a reason, and the steps open to the user. The state steers most of
 * it, since a failed or deducted move loses its sign and the rows about money that arrived. Facts
 * are gathered as pairs of title and value first, and a pair without a value makes no row. The
 * state names are exported because the history list labels its filter with them.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { amountText } from '@/lib/common/figures';
import { EOrderStatus, type USDHistoryRecord } from '@/lib/trade/dollarMoves';
import type { MessageKey } from '@/locales/en';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { LinkText } from '@/ui/text/LinkText';
import { Text } from '@/ui/text/Text';
import { ProofOfPayment } from './ProofOfPayment';
import { reasonOf } from './reasons';
import { usdHistoryIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    // Only the title's side gives way, so that the amount stays whole.
    start: { flexShrink: 1 },
    end: { alignItems: 'flex-end' },
    title: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    state: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    fact: { marginTop: 0, paddingVertical: 2 },
    factName: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    factValue: { fontSize: 13, lineHeight: 18, fontWeight: '400' },
    id: { fontSize: 13, lineHeight: 18, color: theme.c_292C33_FFFFFF },
    note: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    failure: { color: theme.errorText },
  });

/**
 * Names that hold for both directions. ACH isn't among them, as its name depends on the direction.
 */
const METHODS: Readonly<Record<string, MessageKey>> = {
  bank: 'dollar_way_bank_once',
  wire: 'usd_history_wire',
  card: 'usd_history_card',
  apple_pay: 'usd_history_apple_pay',
};

/** ACH deposits come from a saved bank account; ACH withdrawals can go to any. */
const ACH = { deposit: 'dollar_way_bank_saved', withdraw: 'deposit_usd_bank_ach_title' } as const;

/**
 * A complete record, unlike the icons below: a new state without a name here fails the type check.
 */
export const STATE_NAMES: Readonly<Record<EOrderStatus, MessageKey>> = {
  [EOrderStatus.Complete]: 'usd_history_complete',
  [EOrderStatus.Pending]: 'usd_history_pending',
  [EOrderStatus.Fail]: 'usd_history_failed',
  [EOrderStatus.EarlyCredited]: 'usd_history_early',
  [EOrderStatus.Deducted]: 'usd_history_deducted',
};

/**
 * Early credited and deducted moves have no icon and show their name alone.
 */
const STATE_ICONS: Partial<Record<EOrderStatus, IconName>> = {
  [EOrderStatus.Complete]: 'success',
  [EOrderStatus.Pending]: 'clock',
  [EOrderStatus.Fail]: 'failure',
};

/** Shows the service's own word for a way to pay that the app doesn't know. */
const capitalized = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

function State({ status }: Pick<USDHistoryRecord, 'status'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const icon = STATE_ICONS[status];
  // Built inside the component because the colours depend on the current theme. States without an
  // entry take the subdued text colour, and icon and name always share one colour.
  const colors: Partial<Record<EOrderStatus, string>> = {
    [EOrderStatus.Complete]: theme.green,
    [EOrderStatus.Fail]: theme.errorText,
  };
  const color = colors[status] ?? theme.accentSub;
  return (
    <View style={styles.state}>
      {icon && <Icon name={icon} size={14} color={color} />}
      <Text style={[styles.small, { color }]}>{$st(STATE_NAMES[status])}</Text>
    </View>
  );
}

/**
 * Card of a deposit or withdrawal of dollars: how far it has come, what went wrong, and what the user can do about it.
 */
export function MoveCard({ move, onChanged }: { move: USDHistoryRecord; onChanged: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const errors = useGlobalConfig()?.errorMap;
  const { type, coin, method, status } = move;
  // An undefined amount gives the text "--" and not undefined, so this never leaves a row out by
  // itself.
  const money = (amount: string | undefined) => amountText(amount, coin, { exact: true });
  // A time of 0 counts as absent, just like undefined, and its row is left out.
  const moment = (time: number | undefined) => (time ? dates.year_second(time) : undefined);
  const isFailed = status === EOrderStatus.Fail;
  // A failed payment moved no money and cost nothing, and a deposit that the bank has taken back isn't there any more.
  const isGone = isFailed || status === EOrderStatus.Deducted;
  // A completed deposit of 100 reads "+100 USD", a withdrawal "-100 USD" and a failed one "100
  // USD". An unknown amount gets no sign either, or it would read "+--".
  const sign = isGone || !move.amount ? '' : type === 'deposit' ? '+' : '-';
  // ACH is looked up by direction, the rest by method. For a method in neither table this is
  // undefined, and the title falls back to the service's word, so "other" would read "Other".
  const known = method === 'ach' ? ACH[type] : METHODS[method];
  const reason = reasonOf(move, errors, $st);
  // Rows appear in this order, and the names double as React keys, so each may occur only once.
  // Undefined is put in on purpose to leave a row out, while a fee that isn't known still shows as
  // "--". An update time equal to the time in the head would tell nothing new.
  const facts: [name: MessageKey, value: string | ReactElement | undefined][] = [
    ['usd_history_fees', isFailed ? undefined : money(move.fees)],
    ['usd_history_arrives', isGone ? undefined : money(move.arrives)],
    ['usd_history_from', move.depositFrom],
    ['usd_history_update_time', move.updateTime === move.time ? undefined : moment(move.updateTime)],
    ['usd_history_withdraw_time', isGone ? undefined : moment(move.withdrawableTime)],
    ['usd_history_order_id', <LinkText key="id" text={move.orderId} style={styles.id} />],
  ];
  // The reason is also shown for moves that haven't failed, such as how long a pending one takes,
  // and has the error colour only for failed ones. The support link is for deposits that are gone,
  // not for withdrawals. The proof form depends on needsProof alone, whatever the state.
  return (
    <View testID={usdHistoryIds.move(move.orderId)} style={styles.card}>
      <View style={styles.head}>
        <View style={styles.start}>
          <Text style={styles.title}>{known ? $st(known) : capitalized(method)}</Text>
          <Text style={styles.small}>{moment(move.time)}</Text>
        </View>
        <View style={styles.end}>
          <Text style={styles.title}>{`${sign}${money(move.amount)}`}</Text>
          <State status={status} />
        </View>
      </View>
      <View>
        {facts.map(
          ([name, value]) =>
            value && (
              <LeftRightTextRow
                key={name}
                leftText={$st(name)}
                rightText={value}
                style={styles.fact}
                leftTextStyle={styles.factName}
                rightTextStyle={styles.factValue}
              />
            ),
        )}
      </View>
      {reason && <Text style={[styles.note, isFailed && styles.failure]}>{reason}</Text>}
      {type === 'deposit' && isGone && <SupportLink />}
      {move.needsProof && <ProofOfPayment orderId={move.orderId} proof={move.proof} onChanged={onChanged} />}
    </View>
  );
}
