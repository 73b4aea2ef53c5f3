import { DateFormatter } from '@/core/i18n/DateFormatter';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { MINUTE_IN_SECONDS } from '@/lib/common/durations';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';

export type TwapOrder = OrderOf<'twap'>;

/** Progress of an order in pieces. `given` and `got` are amounts of different coins. */
export function progressOf({ exchangeTWAPOrder: record, baseDisplay, quote }: TwapOrder) {
  const { investment: given, traded: got, totalTimes, totalVolume, traded_count: done } = record;
  const isBuy = record.side === ExchangeOrderSide.buy;
  const [bought, paid] = isBuy ? [got, given] : [given, got];
  return {
    isBuy,
    given,
    got,
    givenCoin: isBuy ? quote : baseDisplay,
    gotCoin: isBuy ? baseDisplay : quote,
    done,
    pieces: totalTimes,
    /** Size of each piece, in the coin that is given. */
    piece: totalTimes ? new SafeDecimal(totalVolume).div(totalTimes).toNumber() : undefined,
    completion: percentText(SafeDecimal.mul(done, 100).div(totalTimes || 1)),
    averagePrice: bought > 0 && paid > 0 ? new SafeDecimal(paid).div(bought).toNumber() : undefined,
  };
}

/** Text for the time between two pieces: "30 s" or "5 min". */
export const intervalText = (seconds: number, $st: TextLookup): string =>
  seconds < MINUTE_IN_SECONDS || seconds % MINUTE_IN_SECONDS
    ? $st('twap_seconds', { count: seconds })
    : $st('twap_minutes', { count: seconds / MINUTE_IN_SECONDS });

/** Time until the next piece: "00:00:09". */
export function countdownOf(bot: TwapOrder): string {
  const time = now();
  const next = nextTradeOf(bot, time);
  return next === undefined ? UNKNOWN_FIGURE : DateFormatter.getCountdown(next - time);
}
