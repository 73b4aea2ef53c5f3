import { useStr } from '@/core/i18n/useTranslators';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';

interface PriceFieldProps {
  testID: string;
  title: MessageKey;
  /** Explains the price when people ask. */
  tip: MessageKey;
  value: string;
  quote: string;
  precision: number;
  error?: string;
  hint?: string;
  onTextChanged: (text: string) => void;
}

/** A price that may stay empty. */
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
  /** The bot earns while the price falls: the prices at which it ends have changed places. */
  isShort?: boolean;
  stopLossError?: string;
  takeProfitError?: string;
  /** With what the bot ends there: `outcomeText`. */
  stopLossHint?: string;
  takeProfitHint?: string;
  onChange: (change: Partial<StopPrices>) => void;
}

/** At which prices a bot ends by itself. */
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
