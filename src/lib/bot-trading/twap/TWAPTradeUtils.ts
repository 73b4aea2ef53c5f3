import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { ExchangeOrderSide } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';

const { ROUND_CEIL } = SafeDecimal;

/**
 * An order in equal pieces. Sums are in the coin that the order pays with: the quote coin of a buy, the base coin of a
 * sale.
 */
export interface PiecesToCheck {
  side: ExchangeOrderSide;
  times: number;
  totalVolume: DecimalInput;
  /** Smallest sum for one piece. */
  min: DecimalInput;
  available: DecimalInput;
  precision: number;
  /** Name of the coin that the amounts are in: the quote coin for a buy, the base coin for a sale. */
  coin: string;
}

export const TWAPTradeUtils = {
  /** Text of the first error; undefined when there is none. */
  checkLocalError(order: PiecesToCheck, $st: TextLookup): string | undefined {
    const { side, times, precision, coin } = order;
    const total = new SafeDecimal(order.totalVolume);
    if (total.isZero()) return $st('trade_error_input_invest');
    const least = new SafeDecimal(order.min).toDP(precision, ROUND_CEIL);
    const min = least.toString();
    if (NumberCommonUtils.formatterDecimal(total.div(times), precision).lt(least)) {
      if (side !== 'buy') return $st('trading_twap_sell_quantity_low', { min, base: coin });
      const wanted = least.mul(times).toDP(precision, ROUND_CEIL).toString();
      return $st('trading_twap_buy_quantity_low', { min, total: wanted, quote: coin });
    }
    return total.gt(order.available) ? balanceError(order.available, least.mul(times), $st) : undefined;
  },
};
