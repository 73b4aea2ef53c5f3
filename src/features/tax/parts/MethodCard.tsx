/*
 * Draws one selectable card for a way of counting the year's gain. The card has no state: the
 * parent says whether it is chosen and whether amounts may be seen, and a press only reports the
 * method. The chosen look and the checked state for screen readers both follow `isChosen`, so they
 * can't disagree.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import type { TaxMethod } from '../taxCalls';
import { taxIds } from '../testIds';

/**
 * The `1A` appended to the primary colour is a hex alpha of 26 out of 255, about a tenth. This
 * works only while that colour is written as six hex digits. The border is equally wide in both
 * states, so choosing a card doesn't shift its content.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, padding: 16, borderRadius: 16, borderWidth: 1.5, borderColor: theme.secondarySub },
    chosen: { borderColor: theme.primary, backgroundColor: `${theme.primary}1A` },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    name: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    tag: { fontSize: 11, lineHeight: 16, fontWeight: '600', color: theme.primary },
    amount: { marginTop: 12, fontSize: 24, lineHeight: 32, fontWeight: '700', color: theme.accent },
    bright: { color: theme.primary },
  });

/**
 * Needs a key for each `TaxMethod`, as the card looks its description up here by method.
 */
const NAMES = { hifo: 'taxes_hifo', fifo: 'taxes_fifo' } as const;

interface Props {
  method: TaxMethod;
  year: number;
  /**
   * Decimal number as text, rounded only for display: "1234.5" becomes "1234.50" before
   * `dollarAmount` formats it.
   */
  gain: string;
  /**
   * If false, a fixed placeholder takes the place of the amount; the card can still be chosen.
   */
  isShown: boolean;
  isChosen: boolean;
  /**
   * Also called when the card is already chosen, so the parent must accept the same method again.
   */
  onChoose: (method: TaxMethod) => void;
}

/** Card with the year's profit or loss, as one method counts it. */
export function MethodCard({ method, year, gain, isShown, isChosen, onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={taxIds.method(method)}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={[styles.card, isChosen && styles.chosen]}
      onPress={() => onChoose(method)}
    >
      <View style={styles.head}>
        <Text style={[styles.name, isChosen && styles.bright]}>{method.toUpperCase()}</Text>
        {isChosen && <Text style={styles.tag}>{$st('taxes_method_chosen')}</Text>}
      </View>
      <Text style={styles.small}>{$st(NAMES[method])}</Text>
      <Text style={[styles.amount, isChosen && styles.bright]}>
        {isShown ? dollarAmount(new SafeDecimal(gain).toFixed(2)) : HIDDEN_AMOUNT}
      </Text>
      <Text style={styles.small}>{$st('cumulative_pnl', { taxesYear: String(year) })}</Text>
    </TouchableOpacity>
  );
}
