import { useStr } from '@/core/i18n/useTranslators';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TradeField } from '@/ui/inputs/TradeField';
import { conditionalIds } from '../testIds';

interface Props {
  name: string;
  title: string;
  symbol: SymbolRecord;
  value: string;
  /** Current price; empty until it is known. */
  latest: string;
  error?: string;
  hint?: string;
  onChange: (price: string) => void;
}

/** Field for a price of the order. A tag fills in the current price. */
export function PriceField({ name, title, symbol, value, latest, onChange, ...notes }: Props) {
  const $st = useStr();
  return (
    <TradeField
      {...notes}
      testID={conditionalIds.field(name)}
      label={`${title} (${symbol.quoteDisplay})`}
      value={value}
      precision={symbol.precision}
      tag={latest ? [$st('trade_current_price_button')] : undefined}
      onSelectTagIndex={() => onChange(latest)}
      onTextChanged={onChange}
    />
  );
}
