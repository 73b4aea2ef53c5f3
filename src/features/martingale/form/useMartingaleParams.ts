import { useSpendable } from '@/core/balances/useSpendable';
import { useTradeConfig } from '@/core/config/configFiles';
import { useTicker } from '@/core/market/tickerHooks';
import {
  MartingaleAppProcessor,
  type MartingaleForm,
  type MartingaleUserParams,
} from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { useTriggerDirection } from '@/lib/bot-trading/useTriggerDirection';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Fields of the form, as the user filled them in. */
export type MartingaleFields = Omit<MartingaleForm, 'symbol' | 'currentPrice' | 'balance' | 'supportBook'>;

/** Fields that two forms share: settings by hand, and orders laid out one by one. */
export type CommonFields = Omit<MartingaleFields, 'priceScaleParams'>;

/** The fields with everything that follows from them, from the market and from the user's balance. */
export function useMartingaleParams(fields: MartingaleFields, symbol: SymbolRecord): MartingaleUserParams {
  const { base, quote } = symbol;
  const latest = useTicker(base, quote)?.latest;
  const currentPrice = latest ? new SafeDecimal(latest).toString() : '';
  const triggerDirection = useTriggerDirection(symbol, fields.triggerPrice, currentPrice);
  const balance = useSpendable(symbol);
  const { martingale_symbol_supported: supportBook } = useTradeConfig();
  return MartingaleAppProcessor({
    ...fields,
    symbol,
    currentPrice,
    triggerDirection,
    balance: balance?.quoteAvailable,
    supportBook,
  });
}
