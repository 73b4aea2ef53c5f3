import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireGridPreset } from '@/lib/trade/wireCopyTrade';

/** The largest grid that an amount is enough for; nothing if it is too little for any. */
export const tierOf = (presets: readonly WireGridPreset[], amount: DecimalInput): WireGridPreset | undefined =>
  presets.findLast(({ min_quote_total_investment }) => new SafeDecimal(min_quote_total_investment).lte(amount));
