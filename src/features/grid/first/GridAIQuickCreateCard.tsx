/*
 * Turns a total investment into a grid with suggested settings. The balance in both coins, valued
 * at the latest price, gives the total, and the strategy gives the least investment; the two fill
 * in a first amount until the user chooses one. On create, the investment becomes a share of the
 * total, the share is turned into an amount per order, and createFirstGrid takes over with the
 * same range. Both steps run inside one attempt, in that order, because the second needs the
 * amount from the first.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { shortfallOf, TradeButton } from '@/features/bots';
import { requireGridPerVolume } from '@/lib/bot-trading/grid/gridBalance';
import { useMinTotalBalance } from '@/lib/bot-trading/grid/gridBalanceHooks';
import { totalBalance } from '@/lib/bot-trading/grid/totalBalance';
import { isSet } from '@/lib/bot-trading/isSet';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText, fromTo, priceText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { GridAdvice } from '@/lib/trade/api/botAdvice';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { AmountField } from '../form/AmountField';
import { ProposalCard } from '../form/ProposalCard';
import { createFirstGrid, type FirstGridDesk, marketOfDesk } from './createFirstGrid';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ form: { gap: 18 }, head: { fontSize: 13, lineHeight: 18, color: theme.accentSub } });

/** Largest part of the balance that is invested. The rest pays for fees and for a price that moves. */
const MOST_SHARE = '0.95';
/**
 * Part of the balance that is added to the least investment, so that a small move of the price doesn't stand in the
 * way.
 */
const SPARE = '0.02';

/** Investment that the form begins with, out of the user's whole balance. */
export function firstInvestment(least: string, total: string, precision: number): string {
  // Without both amounts there is nothing to propose, so the field starts empty, not with a
  // misleading number.
  if (!isSet(least) || !isSet(total)) return '';
  // With 500 needed and 1000 available, 2% of the balance is 20 and the proposal is 520. With 990
  // needed it would be 1010, so the minimum below brings it back to 1000. When 1200 is needed the
  // result is 1000 too, less than the least, and the form then shows its error.
  const proposed = SafeDecimal.mul(total, SPARE).add(least);
  return NumberCommonUtils.formatterDecimalToStr(SafeDecimal.min(proposed, total), precision);
}

interface Props {
  strategy: GridAdvice;
  desk: FirstGridDesk;
  onCopy: () => void;
}

/**
 * Form for the first kind of grid with the settings that the bot service suggests: the user only chooses how much to
 * invest.
 */
export function GridAIQuickCreateCard({ strategy, desk, onCopy }: Props) {
  const styles = useStyle(createStyles);
  const { symbol, funds, latest, $st } = desk;
  const { quote, precision } = symbol;
  // Undefined until the user types or moves the slider. That absence is what lets the proposed
  // investment keep up with the balance and the price.
  const [amount, setAmount] = useState<AmountInput>();
  const [isBusy, run] = useOneAttempt();
  const total = totalBalance(funds.baseAvailable, funds.quoteAvailable, latest);
  const least = useMinTotalBalance(strategy, latest, funds, marketOfDesk(desk));
  // The fallback is worked out on every render, so it fills in once the balance and the least
  // investment are known. After the first edit the user's own input is used and is no longer
  // replaced.
  const input = amount ?? { moved: 'text', text: firstInvestment(least, total, precision), slider: 0 };
  const [invest, share] = TextAndSliderSyncTool.gridInvestAndInvestPercent(input, total, precision);
  // The second comparison reports a balance that can't reach the least investment, whatever is
  // typed in the field. While the least isn't known, no error is shown.
  const isTooLittle = isSet(least) && (new SafeDecimal(invest).lt(least) || new SafeDecimal(total).lt(least));
  const price = (value: GridAdvice['high']) => NumberCommonUtils.formatterDecimalToStr(value, precision);
  // These texts, already written with the pair's precision, are both shown on the card and used
  // for the calculation and the bot, so the user sees the prices that are sent.
  const range = { top: price(strategy.high), bottom: price(strategy.low), count: strategy.grid_count };

  const create = () =>
    run(async () => {
      // Investing 520 of 1000 gives a share of 0.52. Investing all 1000 gives 1, which is lowered
      // to 0.95, so the bot can take less than the amount in the field.
      const wanted = SafeDecimal.min(new SafeDecimal(invest).div(total), MOST_SHARE).toString();
      const question = requireGridPerVolume({ ...range, ...funds, share: wanted }, marketOfDesk(desk), $st);
      try {
        // Takes the first answer and stops listening. An error from the question, or an end
        // without an answer, rejects and reaches the catch below.
        const perVolume = await firstValueFrom(ProgressHud.during(question));
        // The answer needn't be looked at, because createFirstGrid shows its own message when it
        // refuses.
        await createFirstGrid({ ...range, perVolume }, desk);
      } catch (wrong) {
        toast(String(wrong));
      }
    });
  return (
    <View style={styles.form}>
      <ProposalCard
        head={<Text style={styles.head}>{$st('trade_grid_ai_back_data_desc')}</Text>}
        yielded={strategy.annualized}
        caption={$st('grid_infinity_yield')}
        facts={[
          {
            title: $st('grid_first_range'),
            value: `${fromTo(priceText(range.bottom, { exact: true }), priceText(range.top, { exact: true }))} ${quote}`,
          },
          { title: $st('gird_row_count'), value: String(range.count) },
        ]}
        copyText={$st('grid_ai_copy')}
        onCopy={onCopy}
      />
      <AmountField
        label={`${$st('trading_total_investment')} (${quote})`}
        value={invest}
        precision={precision}
        error={
          isTooLittle
            ? $st('trade_grid_min_balance_tip', { min: amountText(least, quote, { rounding: SafeDecimal.ROUND_CEIL }) })
            : undefined
        }
        share={share}
        facts={[{ title: $st('grid_form_available'), value: amountText(total || undefined, quote) }]}
        shortfall={shortfallOf(quote, total || undefined, least)}
        onChange={setAmount}
      />
      <TradeButton
        text={$st('trade_create')}
        isError={isTooLittle || !isSet(invest)}
        isBusy={isBusy}
        onPress={create}
      />
    </View>
  );
}
