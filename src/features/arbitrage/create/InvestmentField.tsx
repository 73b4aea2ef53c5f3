/*
 * Connects the amount field shared by the bots to the figures of an arbitrage bot. The parameters
 * supply the resolved amount, its share, the limits and the error, while edits go back to the
 * parent through `onChange` as raw input.
 */
import type { ReactNode } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { AmountField, shortfallOf, useEarlierAmount } from '@/features/bots';
import { type ArbitrageParams, investmentError } from '@/lib/bot-trading/arbitrage/FSArbitragingProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Notes } from '@/ui/text/Notes';
import { arbitrageIds } from '../testIds';

interface Props {
  params: ArbitrageParams;
  coin: string;
  /** The amount as it was typed or set by the slider. */
  amount: AmountInput;
  onChange: (amount: AmountInput) => void;
  /**
   * Not read by name below: it reaches the amount field through the remaining props, which are
   * spread last.
   */
  renderSuffixView?: () => ReactNode;
}

/** Field for the investment, with the user's balance and the least and most that the bot takes. */
export function InvestmentField({ params, coin, amount, onChange, ...props }: Props) {
  const $st = useStr();
  // `invest` is the amount that the processor worked out from the raw `amount`, and it is what the
  // field displays.
  const { invest, investPercent, precision, balance, minInvest, maxInvest } = params;
  const bounds = { least: minInvest, available: balance ?? '', places: precision };
  // Gets `onChange` along with the raw amount, and returns a text that is shown as a note below
  // the field when there is one.
  const missing = useEarlierAmount(amount, bounds, coin, onChange);
  // The least amount is rounded up, because a figure rounded down would be too small to be
  // accepted: with two decimals, 10.001 has to read 10.01.
  return (
    <>
      <AmountField
        testID={arbitrageIds.invest}
        label={`${$st('trading_total_investment')} (${coin})`}
        value={invest}
        precision={precision}
        error={investmentError(params, coin, $st)}
        share={investPercent}
        facts={[
          { title: $st('grid_form_available'), value: amountText(balance, coin) },
          { title: $st('grid_form_least'), value: amountText(minInvest, coin, { rounding: SafeDecimal.ROUND_CEIL }) },
          { title: $st('fsa_form_most'), value: amountText(maxInvest, coin) },
        ]}
        shortfall={shortfallOf(coin, balance, invest, minInvest)}
        onChange={onChange}
        {...props}
      />
      {missing && <Notes lines={[missing]} />}
    </>
  );
}
