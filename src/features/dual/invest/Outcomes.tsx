/*
 * Shows the two possible ends of an investment, one box for a price above the strike and one for a
 * price below it. Outcomes picks the calculation by isTrial, runs it once and hands each box its
 * sum and coin, which the box formats and puts next to texts of its own. Nothing is stored, so a
 * newly typed amount or a changed product simply gives new boxes. Forms, the confirming question
 * and running orders share it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { calculateDCFMReturn, calculateTrialReturn, type DualProduct, isBaseSide } from '@/lib/earn/dualFigures';
import type { MessageKey } from '@/locales/en';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 8 },
    box: {
      padding: 14,
      gap: 6,
      borderRadius: 14,
      borderWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    when: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    whenText: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    sum: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    amount: { flex: 1, fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
    what: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Texts that say what becomes of the invested coin above and below the strike. */
const WHAT: Record<'above' | 'below', [base: MessageKey, currency: MessageKey]> = {
  above: ['dual_base_sold', 'dual_currency_kept'],
  below: ['dual_base_kept', 'dual_currency_spent'],
};

interface OutcomeProps {
  /**
   * Just the fields that the texts and isBaseSide need, so an order fits here as well as a
   * product.
   */
  of: Pick<DualProduct, 'dual_type' | 'base' | 'currency' | 'strike'>;
  side: 'above' | 'below';
  /** Amount that comes back; "--" while it isn't known. */
  amount: string | undefined;
  /**
   * Coin that the amount is counted in. The two boxes can differ, as each gets its own unit from
   * the calculation.
   */
  coin: string;
  isTrial: boolean;
}

/**
 * The side picks the row of WHAT and isBaseSide the column. For example, "below" on the base side
 * reads WHAT.below[0], 'dual_base_kept', and on the other side WHAT.below[1],
 * 'dual_currency_spent'. A trial skips the table.
 */
function Outcome({ of, side, amount, coin, isTrial }: OutcomeProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { base, currency } = of;
  // Exact, because this is the limit that decides which box comes true: a rounded figure would
  // name another limit.
  const strike = priceWithCoin(of.strike, currency, { exact: true });
  return (
    <View testID={dualIds[side]} style={styles.box}>
      <View style={styles.when}>
        <Icon name={side === 'above' ? 'trendUp' : 'trendDown'} size={16} color={theme.accentSub} />
        <Text style={styles.whenText}>
          {$st(side === 'above' ? 'dual_if_above' : 'dual_if_below', { base, strike })}
        </Text>
      </View>
      <View style={styles.sum}>
        <IconCoinMarket target={coin} size={22} />
        <Text style={styles.amount}>{amountText(amount, coin, { exact: true })}</Text>
      </View>
      <Text style={styles.what}>
        {isTrial ? $st('dual_trial_earned') : $st(WHAT[side][isBaseSide(of) ? 0 : 1], { base, currency, strike })}
      </Text>
    </View>
  );
}

interface Props {
  of: Parameters<typeof calculateDCFMReturn>[1];
  /** The investment; absent while the user hasn't entered one. */
  amount: string | undefined;
  isTrial?: boolean;
}

/** Both ways in which an investment can end, with exact amounts. */
export function Outcomes({ of, amount, isTrial = false }: Props) {
  const styles = useStyle(createStyles);
  // Both calculations take the same arguments and return the same fields. One runs even without an
  // amount, because the boxes need the coins for their icons before any sum is known.
  const back = (isTrial ? calculateTrialReturn : calculateDCFMReturn)(amount, of);
  // An empty text counts as unknown just like undefined, but the text "0" is truthy and lets the
  // calculated sum through.
  const known = (sum: string) => (amount ? sum : undefined);
  return (
    <View style={styles.list}>
      <Outcome of={of} side="above" amount={known(back.biggerReturn)} coin={back.biggerReturnUnit} isTrial={isTrial} />
      <Outcome of={of} side="below" amount={known(back.lowerReturn)} coin={back.lowerReturnUnit} isTrial={isTrial} />
    </View>
  );
}
