/*
 * Lays out a suggested bot: a head, the return in large type, a list of facts and a link to copy
 * the settings. The card doesn't know the kind of bot; texts, facts and the action come from the
 * caller. `percentOf` formats the return and is exported, so that other fractions can be written
 * the same way.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';

/**
 * `alignSelf` keeps the link as wide as its content; otherwise the whole width of the card would
 * react to a touch.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 14, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    annualized: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
    caption: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '500', textAlign: 'right', color: theme.accent },
    copy: { minHeight: 32, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2 },
    copyText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

/** A fraction from the service as a percentage. An unknown one shows no figure. */
export const percentOf = (fraction: DecimalInput, sign = false): string =>
  percentText(SafeDecimal.known(fraction)?.mul(100), { sign });

interface Props {
  /** Description of the backtest. */
  head: ReactNode;
  /** Return in the backtest, as a fraction. */
  yielded: DecimalInput;
  caption: string;
  /**
   * The title is also the key of its row, so no two facts may share one.
   */
  facts: readonly { title: string; value: string }[];
  copyText: string;
  /**
   * The card only reports the press; what is copied, and where to, is up to the caller.
   */
  onCopy: () => void;
}

/** Card with a bot that the trade service suggests, and how such a bot did lately. */
export function ProposalCard({ head, yielded, caption, facts, copyText, onCopy }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // A fraction of 0.1234 is multiplied to 12.34 before it is formatted, here with its sign. An
  // unknown return skips the multiplication and reaches `percentText` as `undefined`.
  const yearly = percentOf(yielded, true);
  // The colour is taken from the finished text and not from the fraction, so that it goes with the
  // figure as the user reads it.
  const color = useGainColor()(yearly);
  // A long figure is made smaller to stay on one line.
  return (
    <View style={styles.card} testID={gridIds.proposal}>
      {head}
      <View>
        <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.annualized, { color }]}>
          {yearly}
        </Text>
        <Text style={styles.caption}>{caption}</Text>
      </View>
      {facts.map(({ title, value }) => (
        <View key={title} style={styles.fact}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
      <TouchableOpacity testID={gridIds.copyToManual} style={styles.copy} onPress={onCopy}>
        <Text style={styles.copyText}>{copyText}</Text>
        <Icon name="chevronRight" size={16} color={theme.primary} />
      </TouchableOpacity>
    </View>
  );
}
