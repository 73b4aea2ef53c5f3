import { useStr } from '@/core/i18n/useTranslators';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';

interface PriceFieldProps {
  testID: string;
  title: MessageKey;
  /** Explanation of the price, for users who ask for it. */
  tip: MessageKey;
  value: string;
  quote: string;
  precision: number;
  error?: string;
  hint?: string;
  onTextChanged: (text: string) => void;
}

/** Field for a price that may stay empty. */
export function OptionalPriceField({ title, tip, quote, ...field }: PriceFieldProps) {
  const $st = useStr();
  return (
    <TradeField
      {...field}
      label={`${$st(title)} (${quote}, ${$st('trade_input_optional')})`}
      tip={{ title: $st(title), content: $st(tip), enter: $st('button_ok') }}
    />
  );
}

export interface StopPrices {
  stopLostPrice: string;
  takeProfitPrice: string;
}

interface Props {
  settings: StopPrices;
  quote: string;
  precision: number;
  /** Whether the bot earns while the price falls. Its take-profit and stop-loss price have then changed places. */
  isShort?: boolean;
  stopLossError?: string;
  takeProfitError?: string;
  /**
   * Text about the result with which the bot would end at the stop-loss price, written by `outcomeText`.
   * `takeProfitHint` tells the same of the take-profit price.
   */
  stopLossHint?: string;
  takeProfitHint?: string;
  onChange: (change: Partial<StopPrices>) => void;
}

/** Fields for the prices at which a bot ends by itself. */
export function StopPriceFields({ settings, quote, precision, isShort = false, onChange, ...notes }: Props) {
  const shared = { quote, precision };
  return (
    <>
      <OptionalPriceField
        {...shared}
        testID={gridIds.stopLoss}
        title="trade_stop_loss"
        tip={isShort ? 'trade_reverse_stop_loss_desc' : 'trade_stop_loss_desc'}
        value={settings.stopLostPrice}
        error={notes.stopLossError}
        hint={notes.stopLossHint}
        onTextChanged={(stopLostPrice) => onChange({ stopLostPrice })}
      />
      <OptionalPriceField
        {...shared}
        testID={gridIds.takeProfit}
        title="trade_take_profit"
        tip={isShort ? 'trade_reverse_take_profit_desc' : 'trade_take_profit_desc'}
        value={settings.takeProfitPrice}
        error={notes.takeProfitError}
        hint={notes.takeProfitHint}
        onTextChanged={(takeProfitPrice) => onChange({ takeProfitPrice })}
      />
    </>
  );
}
