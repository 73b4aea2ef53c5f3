/*
 * Draws one entry of the income list as a card: a head with title and time, the main figures, and
 * an optional list of further payments that unfolds. The texts arrive ready-made in the item, so
 * only the time, the colours and the folding are decided here. Each card keeps its own folded
 * state, and `memo` spares it a redraw as long as it gets the same item object.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateFormatter, useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { now } from '@/lib/common/serverTime';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { arbitrageDetailIds } from '../testIds';
import { BuiltIncomeType } from './fundingPeriods';
import type { IncomeItem, IncomeRow } from './incomeRows';

/**
 * `amount` carries no colour of its own, because the row adds one that depends on the tone.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, marginHorizontal: 12, padding: 14, borderRadius: 16, backgroundColor: theme.card },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    small: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    figures: { marginTop: 6 },
    amounts: { flex: 1 },
    amount: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700' },
    detail: { marginTop: 6, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    more: { marginTop: 10, paddingHorizontal: 12, paddingBottom: 8, borderRadius: 12, backgroundColor: theme.bgSub },
    name: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 12, lineHeight: 17, fontWeight: '500' },
  });

/** Time until a payment. A component of its own, so that the countdown redraws this text only. */
function TimeLeft({ until }: { until: number }) {
  // `until` is in milliseconds, like `now()`, which gives server time, so a wrong clock on the
  // device doesn't distort the countdown.
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The difference is computed afresh each second instead of being counted down, so a delayed tick
  // causes no lasting error.
  const time = useEverySecond(() => DateFormatter.getCountdown(until - now()));
  return <Text style={styles.small}>{$st('time_left', { time })}</Text>;
}

function Head({ item: { type, title, time } }: { item: IncomeItem }) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // Item times are in seconds, but the countdown and the date formatter take milliseconds:
  // 1700000000 becomes 1700000000000. Only the expected fee lies ahead and gets a countdown; other
  // rows show their date.
  return (
    <View style={styles.line}>
      <Text style={styles.small}>{title}</Text>
      {type === BuiltIncomeType.expected ? (
        <TimeLeft until={time * 1000} />
      ) : (
        <Text style={styles.small}>{dates.year_minute(time * 1000)}</Text>
      )}
    </View>
  );
}

/** Row of a payment that a bot got or made. A press unfolds the other payments of the same operation. */
export const IncomeRowItem = memo(function IncomeRowItem({ item: { mainItem, subItems } }: { item: IncomeRow }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Starts folded, and is lost when the list unmounts the row.
  const [isExpanded, setExpanded] = useState(false);
  const { type, tone, profit, subProfit, annualized, detail } = mainItem;
  // A table from tone to theme colour. The result applies to the profit and the annualized figure
  // alike, so the two can't disagree.
  const color = { gain: theme.increase, loss: theme.decrease, plain: theme.accent }[tone];
  // Without further payments there is nothing to unfold: the card is disabled, shows no chevron
  // and reports no expanded state to screen readers.
  const unfolds = subItems.length > 0;
  // Absent texts are marked in two ways: `subProfit` and `detail` are empty strings, whereas
  // `annualized` is undefined. Each check has to match its field, or an empty line would take up
  // space in the card.
  return (
    <TouchableOpacity
      testID={arbitrageDetailIds.income(type)}
      accessibilityState={unfolds ? { expanded: isExpanded } : undefined}
      disabled={!unfolds}
      style={styles.card}
      onPress={() => setExpanded(!isExpanded)}
    >
      <Head item={mainItem} />
      <View style={[styles.line, styles.figures]}>
        <View style={styles.amounts}>
          <Text style={[styles.amount, { color }]}>{profit}</Text>
          {subProfit !== '' && <Text style={styles.small}>{subProfit}</Text>}
        </View>
        {annualized !== undefined && <Text style={[styles.amount, { color }]}>{annualized}</Text>}
        {unfolds && <Icon name={isExpanded ? 'chevronUp' : 'chevronDown'} size={16} color={theme.accentSub} />}
      </View>
      {detail !== '' && <Text style={styles.detail}>{detail}</Text>}
      {isExpanded && (
        <View style={styles.more}>
          {subItems.map(([title, amount], index) => (
            <LeftRightTextRow
              // biome-ignore lint/suspicious/noArrayIndexKey: an operation can pay two fees of one name
              key={index}
              leftText={title}
              rightText={amount}
              leftTextStyle={styles.name}
              rightTextStyle={styles.value}
            />
          ))}
        </View>
      )}
    </TouchableOpacity>
  );
});
