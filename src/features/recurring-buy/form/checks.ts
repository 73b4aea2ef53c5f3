import { balanceError } from '@/lib/bot-trading/balanceError';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

interface Funds {
  /** Least amount of a buy; absent while it isn't known. */
  min?: string;
  available?: string;
}

/** Text that says what is wrong with the amount of a buy. An empty field isn't wrong yet. */
export function amountError(amount: string, { min, available }: Funds, $st: TextLookup): string | undefined {
  if (amount === '') return undefined;
  const sum = new SafeDecimal(amount);
  if (min !== undefined && sum.lt(min)) return $st('aip_per_volume_small_than_min_cost');
  return available !== undefined && sum.gt(available) ? balanceError(available, min, $st) : undefined;
}

/** Usual range of a price limit, as parts of the current price. A limit outside is probably a slip. */
const [LOWEST, HIGHEST] = [0.5, 1.5];

export function convertLimitPriceToInvalidTips(
  limit: DecimalInput,
  latest: DecimalInput,
  $st: TextLookup,
): string | undefined {
  const price = new SafeDecimal(limit);
  const isNear = price.gte(SafeDecimal.mul(latest, LOWEST)) && price.lte(SafeDecimal.mul(latest, HIGHEST));
  return isNear ? undefined : $st('dca_enhance_aip_create_over_price_50_percents');
}
