/*
 * Draws the blocks around a bot's list of trades: counts, facts, links to further records, the
 * list's title and the total profit. The components keep no state and load nothing; what they show
 * comes in as props, apart from theme colours and one translated note under the total. Titles,
 * counts and facts arrive as finished texts and are shown unchanged. The total profit is the
 * exception: it arrives as a number and is formatted and coloured here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, GAIN } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { BadgeTitle } from '../card/BadgeTitle';

/**
 * Equal side margins of 12 and a radius of 16 give the blocks the look of one column of cards.
 * `total` rounds its top corners only and ends in a hairline, so rows with the same margin can
 * follow it as one card; `UnfoldingRow` closes such a card with its rounded last row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      gap: 12,
      marginTop: 12,
      marginHorizontal: 12,
      padding: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    count: { flex: 1 },
    small: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    countValue: { marginTop: 2, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    facts: {
      marginTop: 12,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      paddingVertical: 10,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    name: { color: theme.accentSub },
    link: {
      minHeight: 52,
      marginTop: 12,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    linkText: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    title: {
      marginTop: 20,
      marginHorizontal: 16,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
      color: theme.accent,
    },
    text: {
      marginTop: 4,
      marginBottom: 12,
      marginHorizontal: 16,
      fontSize: 12,
      lineHeight: 17,
      color: theme.accentSub,
    },
    total: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      marginHorizontal: 12,
      padding: 16,
      borderTopLeftRadius: 16,
      borderTopRightRadius: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    totalTitle: { flex: 1 },
    totalName: { fontSize: 14, lineHeight: 20, color: theme.accent },
    profit: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  });

/**
 * Pairs are drawn in the given order. The title doubles as the React key, so it has to be unique
 * within one list.
 */
type Rows = readonly (readonly [title: string, value: string])[];

/** How often the bot has traded. */
export function TradeCounts({ counts }: { counts: Rows }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card}>
      {counts.map(([title, value]) => (
        <View key={title} style={styles.count}>
          <Text style={styles.small}>{title}</Text>
          <Text style={styles.countValue}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Shows the pairs as lines, title on the left and value on the right. With no rows the card still
 * takes up space, because its padding stays.
 */
export function FactsCard({ rows }: { rows: Rows }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.facts}>
      {rows.map(([title, value]) => (
        <LeftRightTextRow key={title} leftText={title} rightText={value} leftTextStyle={styles.name} />
      ))}
    </View>
  );
}

/** Link to further records of a bot, such as money that was added or taken out. */
export function RecordLink({ title, testID, onPress }: { title: string; testID: string; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} accessibilityRole="link" style={styles.link} onPress={onPress}>
      <Text style={styles.linkText}>{title}</Text>
      <Icon name="chevronRight" size={16} color={theme.secondary} />
    </TouchableOpacity>
  );
}

/** Title and description of the list below. */
export function TradesTitle({ title, text }: { title: string; text: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

interface TotalProps {
  title: string;
  /**
   * When undefined, the row shows `UNKNOWN_FIGURE` without a badge.
   */
  profit: number | undefined;
  /**
   * Goes into the formatting of the amount and is also the text of the badge beside it.
   */
  coin: string;
  /**
   * Marks the figure alone, not the row that takes the press.
   */
  testID: string;
  /** Explains the figure. */
  onPress?: () => void;
}

/** The first line of the list: what all trades have earned together. */
export function TotalProfit({ title, profit, coin, testID, onPress }: TotalProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const colorOf = useGainColor();
  // The colour is looked up from this formatted text, not from the raw number, so it follows the
  // figure as displayed.
  const gain = amountText(profit, coin, GAIN);
  return (
    <TouchableOpacity style={styles.total} onPress={onPress}>
      <View style={styles.totalTitle}>
        <Text style={styles.totalName}>{title}</Text>
        <Text style={styles.small}>{$st('grid_transaction_detail_fee_deduct')}</Text>
      </View>
      <View testID={testID}>
        {profit ? (
          <BadgeTitle title={gain} badge={coin} color={colorOf(gain)} style={styles.profit} />
        ) : (
          <Text style={styles.totalName}>{UNKNOWN_FIGURE}</Text>
        )}
      </View>
      {onPress && <Icon name="info" size={16} color={theme.secondary} />}
    </TouchableOpacity>
  );
}
