/*
 * Checks requests for orders traded in equal parts and creates the `TwapOrder`. The checks must
 * come first, because its constructor already sets the coins aside and starts the timer.
 */
import { HOUR_IN_SECONDS } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { UnfitField, wholeNumber } from '../../../fields';
import type { BotKind } from '../BotKind';
import { refuseMaintenance, refuseTooLittle } from '../newBot';
import { decimal } from '../request';
import { TwapOrder } from './TwapOrder';

const PIECES = 20;

export const twapKind: BotKind = {
  types: [ExchangeOrderType.twap],
  services: [],
  create(desk, origin, request) {
    const market = desk.marketOf(request);
    refuseMaintenance(market, request);
    const { side } = request;
    if (side !== 'buy' && side !== 'sell') throw new UnfitField('side', '"buy" or "sell"');
    const [pieces, interval] = [wholeNumber(request, 'total_times', 1), wholeNumber(request, 'interval', 1)];
    const total = decimal(request, 'total_volume');
    // In the coin that is spent, like `total`: quote coins for a buy, base coins for a sale.
    const least = side === 'buy' ? new SafeDecimal(market.minCost) : market.lot;
    // With a least cost of 5 and 5 parts, a total of 20 gives 4 each and is refused, naming 25;
    // exactly 25 passes.
    if (total.div(pieces).lt(least)) refuseTooLittle(least.mul(pieces).toString());
    return new TwapOrder(desk, origin, market, { side, total, pieces, interval });
  },
  example(trading, pair) {
    const { base, quote, minCost } = trading.marketOf(pair);
    // Ten times the least cost for each part, so the example passes the check in `create`.
    const total = new SafeDecimal(minCost).mul(10 * PIECES).toString();
    const plan = { side: 'buy', total_volume: total, total_times: PIECES, interval: HOUR_IN_SECONDS };
    return {
      request: { base: base.code, quote: quote.code, ignore_state: true, ...plan },
      coins: { [quote.code]: total },
    };
  },
};
