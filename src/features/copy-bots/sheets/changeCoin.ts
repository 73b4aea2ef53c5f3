import { map } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { placeAndFollow } from '@/core/swap/followOrder';
import type { SwapDeal } from '@/core/swap/swapDeal';
import { ActiveTabIndex } from '@/features/bots';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { signInNumber } from '@/lib/common/signIn';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { isOrderOpen } from '@/lib/trade/orderStates';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireSpotOrder } from '@/lib/trade/wireRecords';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast, toastError } from '@/ui/overlays/toast';

/**
 * How long the result of the order is awaited (ms): longer than such an order takes, and than a user looks at a sheet.
 */
const LONGEST_WAIT = 180_000;

export type ChangedCoin =
  /** `given` is what the order took: the market may have had too little for all of it. */
  | { state: 'done'; given: number; received: string }
  /** The user still has their coin, or has signed out meanwhile. */
  | { state: 'refused' }
  /** It isn't known yet whether the coin was changed, so the order isn't sent again. */
  | { state: 'open' };

/**
 * Changes the coin that pays for a copy into the coin that the bot invests, by a market order. The order is sent once.
 * After a failure, the user has been told already.
 */
export async function changeCoin(
  { from, to, symbol, isBuy, amount }: SwapDeal,
  { createOrderObservable, getSpotOrder }: Pick<TradeAPI, 'createOrderObservable' | 'getSpotOrder'>,
): Promise<ChangedCoin> {
  const { base, quote } = symbol;
  const sum = isBuy ? { side: ExchangeOrderSide.buy, spending: amount } : { side: ExchangeOrderSide.sell, amount };
  const signIn = signInNumber();
  const tellOpen = (): ChangedCoin => {
    tellOutcomeUnknown({
      title: $st('copy_change_open_title', { coin: from }),
      text: $st('copy_change_open', { coin: to }),
      check: {
        text: $st('copy_change_history'),
        open: () => navigate(MainRouterName.HistoryOrder, { position: ActiveTabIndex.manual }),
      },
    });
    return { state: 'open' };
  };
  const { PENDING, SUCCESS } = TBuyCryptoOrderStatus;
  try {
    const order = await placeAndFollow(
      createOrderObservable({ marketParam: { base, quote, type: ExchangeOrderType.market, ...sum } }).pipe(
        map(({ orderId }) => orderId),
      ),
      (id) =>
        getSpotOrder(`${base}/${quote}`, id).pipe(
          map((found) => {
            const { status } = (found?.originOrderData ?? {}) as Partial<WireSpotOrder>;
            return found ? [{ ...found, status: isOrderOpen(status) ? PENDING : SUCCESS }] : [];
          }),
        ),
      LONGEST_WAIT,
    );
    if (signInNumber() !== signIn) return { state: 'refused' };
    if (!order) return tellOpen();
    const { filled_amount, filled_value, fee, feeCoin } = order.exchangeCustomOrder;
    const [given, brought] = isBuy ? [filled_value, filled_amount] : [filled_amount, filled_value];
    const received = new SafeDecimal(brought).sub(feeCoin === to ? fee : 0);
    if (received.gt(0)) return { state: 'done', given, received: received.toString() };
    // The order went through, even if an amount is missing. If the question came again, the user would change more
    // coins.
    if (given > 0 || order.state === ExchangeOrderStatus.filled) return tellOpen();
    toast($st('convert_order_failed'));
  } catch (failure) {
    if (isOutcomeUnknown(failure)) return tellOpen();
    toastError(failure);
  }
  return { state: 'refused' };
}
