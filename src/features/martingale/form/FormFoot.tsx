/*
 * Holds the lower parts that the martingale forms share: the investment, the folded settings, and
 * the foot with the plan and the button that creates the bot. They read the params that the form
 * has worked out and send edits back as partial changes, so the entered values live in the form's
 * fields. The only state kept here is whether the advanced settings are unfolded.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { AdvancedSettingRow, AmountField, shortfallOf, TradeButton, useEarlierAmount } from '@/features/bots';
import { leastText, type MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { Notes } from '@/ui/text/Notes';
import { martingaleIds } from '../testIds';
import { MartingaleAdvancedCell } from './MartingaleAdvancedCell';
import { roundPlan } from './roundPlan';
import type { CommonFields } from './useMartingaleParams';

interface InvestmentProps {
  params: MartingaleUserParams;
  /** Investment as the user entered it. */
  amount: AmountInput;
  /**
   * Text of the error to show at the field; undefined if the amount has none.
   */
  error?: string;
  /**
   * Narrowed to the amount, so each form can pass its own handler for a wider set of fields.
   */
  onChange: (change: Pick<CommonFields, 'amount'>) => void;
}

/** Field for the investment, with the available balance and the least that the bot needs. */
export function Investment({ params, amount, error, onChange }: InvestmentProps) {
  const $st = useStr();
  // The field shows invest from the params, not the raw entry. maxLimit may be absent, and the
  // fact about the highest amount is then left out.
  const { invest, investPercent, precision, availableBalance, minInvestDisplay, maxLimit } = params;
  const { quote } = params.symbol;
  const bounds = { least: minInvestDisplay, available: availableBalance, places: precision };
  // Gets the raw entry along with the bounds, and a callback through which it can replace the
  // amount with a fitting one. That goes through the same onChange as typing does. If it returns a
  // text, this stands below the field.
  const missing = useEarlierAmount(amount, bounds, quote, (fitting) => onChange({ amount: fitting }));
  return (
    <View>
      <AmountField
        testID={martingaleIds.field('invest')}
        label={`${$st('trading_total_investment')} (${quote})`}
        value={invest}
        precision={precision}
        error={error}
        share={investPercent}
        facts={[
          { title: $st('grid_form_available'), value: amountText(availableBalance, quote) },
          {
            title: $st('grid_form_least'),
            value: leastText(minInvestDisplay, quote),
          },
          ...(maxLimit ? [{ title: $st('martingale_most'), value: amountText(maxLimit, quote) }] : []),
        ]}
        shortfall={shortfallOf(quote, availableBalance, invest, minInvestDisplay)}
        onChange={(entered) => onChange({ amount: entered })}
      />
      {missing && <Notes lines={[missing]} />}
    </View>
  );
}

interface FootProps {
  params: MartingaleUserParams;
  /**
   * Passed to the button while a creation is under way.
   */
  isBusy: boolean;
  onCreate: () => void;
}

/** Tells what the bot will do, above the button that starts it. */
export function CreateFoot({ params, isBusy, onCreate }: FootProps) {
  const $st = useStr();
  // The plan is a list of lines. If it is empty no notes are drawn, and the button stands alone.
  const plan = roundPlan(params, $st);
  return (
    <>
      {plan.length > 0 && <Notes testID={martingaleIds.plan} lines={plan} />}
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={onCreate} />
    </>
  );
}

interface AdvancedProps {
  params: MartingaleUserParams;
  /**
   * Wider than the handler of Investment, because the settings inside change different fields,
   * some of them two at a time.
   */
  onChange: (change: Partial<CommonFields>) => void;
}

/** Settings that most users leave as they are, folded away. */
export function Advanced(props: AdvancedProps) {
  // The settings are unmounted while folded. Nothing entered is lost by that, since their values
  // live in the form's fields.
  const [isUnfolded, setUnfolded] = useState(false);
  return (
    <>
      <AdvancedSettingRow
        testID={martingaleIds.advanced}
        localStorageKey={LocalStorageKey.MARTINGALE_ADVANCED_SETTING}
        isAdvanced={isUnfolded}
        onIsAdvancedChanged={setUnfolded}
      />
      {isUnfolded && <MartingaleAdvancedCell {...props} />}
    </>
  );
}
