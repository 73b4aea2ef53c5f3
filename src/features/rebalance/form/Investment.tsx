import { useStr } from '@/core/i18n/useTranslators';
import { AmountField } from '@/features/bots';
import type { SmartRebalanceUserParams } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { amountText } from '@/ui/numbers/amountText';
import { rebalanceIds } from '../testIds';

/** What is wrong with an investment. One that isn't there yet isn't wrong. */
function errorOf({ invest, investState, minInvest, quote }: SmartRebalanceUserParams, $st: Translate) {
  if (!invest || investState.state === 'normal') return undefined;
  if (investState.state === 'large') return $st('trade_error_balance_not_enough');
  return $st('trade_error_low_cost', { cost: `${minInvest} ${quote}` });
}

interface Props {
  params: SmartRebalanceUserParams;
  onChange: (amount: AmountInput) => void;
}

/** How much goes into a portfolio, beside what there is and what its coins take. */
export function Investment({ params, onChange }: Props) {
  const $st = useStr();
  const { invest, investPercent, balance, minInvest, quote } = params;
  return (
    <AmountField
      testID={rebalanceIds.invest}
      label={`${$st('trading_total_investment')} (${quote})`}
      value={invest}
      precision={2}
      error={errorOf(params, $st)}
      share={investPercent}
      facts={[
        { title: $st('grid_form_available'), value: amountText(balance, quote) },
        { title: $st('grid_form_least'), value: amountText(minInvest, quote) },
      ]}
      onChange={onChange}
    />
  );
}
