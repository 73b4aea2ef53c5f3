/*
 * Renders the amount field of the rebalance forms and the notes beneath it. It keeps no state: the
 * amount, its state, the balance and the minimum arrive in `params`, and an edit goes up through
 * `onChange`, so the owner has to pass new params before the field shows it. The error and the
 * note about coins that get too little never show together, since the first needs a state other
 * than normal and the second needs normal.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AmountField, shortfallOf } from '@/features/bots';
import { balanceError } from '@/lib/bot-trading/balanceError';
import { coinsWithTooLittle } from '@/lib/bot-trading/rebalance/portfolio';
import type { SmartRebalanceUserParams } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { Notes } from '@/ui/text/Notes';
import { rebalanceIds } from '../testIds';

const styles = StyleSheet.create({ investment: { gap: 12 } });

/** Text that says what is wrong with the investment. An empty field isn't wrong. */
function errorOf({ invest, investState, balance, minInvest, quote }: SmartRebalanceUserParams, $st: TextLookup) {
  if (!invest || investState.state === 'normal') return undefined;
  // `large` is the one state with its own message. Any other state that gets this far is reported
  // as too low, so a new state would get that text too. With a minimum of 20 and USDT as quote,
  // the cost in the text is "20 USDT".
  if (investState.state === 'large') return balanceError(balance, minInvest, $st);
  return $st('trade_error_low_cost', { cost: `${minInvest} ${quote}` });
}

interface Props {
  params: SmartRebalanceUserParams;
  /** Why the investment is lower than that of the earlier bot. */
  missing?: string;
  onChange: (amount: AmountInput) => void;
}

/** Field for the investment, with the user's balance and the least that the coins need. */
export function Investment({ params, missing, onChange }: Props) {
  const $st = useStr();
  const { invest, investPercent, investState, balance, minInvest, quote, validCoins } = params;
  // Looked up only while the total is accepted, so that this note doesn't come on top of an error
  // about the total. The note shows the largest minimum among the coins it names: with minimums of
  // 5 and 10 it says 10.
  const unbought = investState.state === 'normal' ? coinsWithTooLittle(validCoins, invest) : [];
  return (
    <View style={styles.investment}>
      <AmountField
        testID={rebalanceIds.invest}
        label={`${$st('trading_total_investment')} (${quote})`}
        value={invest}
        precision={2}
        error={errorOf(params, $st)}
        share={investPercent}
        facts={[
          { title: $st('grid_form_available'), value: amountText(balance, quote) },
          { title: $st('grid_form_least'), value: amountText(minInvest, quote, { rounding: SafeDecimal.ROUND_CEIL }) },
        ]}
        shortfall={shortfallOf(quote, balance, invest, minInvest)}
        onChange={onChange}
      />
      {missing && <Notes lines={[missing]} />}
      {unbought.length > 0 && (
        <Notes
          testID={rebalanceIds.unbought}
          lines={[
            $st('sr_too_little_for', {
              coins: unbought.map(({ symbol }) => symbol.baseDisplay).join(', '),
              min: amountText(SafeDecimal.max(...unbought.map(({ symbol }) => symbol.limit?.cost.min)), quote),
            }),
          ]}
        />
      )}
    </View>
  );
}
