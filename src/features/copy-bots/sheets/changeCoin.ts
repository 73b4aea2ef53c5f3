import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { placeAndFollow } from '@/core/swap/followOrder';
import { convertOrdersFailReason, type SwapDeal, swapRequest } from '@/core/swap/swapDeal';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { signInNumber } from '@/lib/common/signIn';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast, toastError } from '@/ui/overlays/toast';

/**
 * How long the result of the order is awaited (ms): longer than such an order takes, and than a user looks at a sheet.
 */
const LONGEST_WAIT = 180_000;

export type ChangedCoin =
  | { state: 'done'; received: string }
  /** The user still has their coin, or has signed out meanwhile. */
  | { state: 'refused' }
  /** It isn't known yet whether the coin was changed, so the order isn't sent again. */
  | { state: 'open' };

/**
 * Changes the coin that pays for a copy into the coin that the bot invests. The order is sent once. After a failure,
 * the user has been told already.
 */
export async function changeCoin(
  deal: SwapDeal,
  { createConvertOrder, queryConvertOrders }: Pick<TradeAPI, 'createConvertOrder' | 'queryConvertOrders'>,
): Promise<ChangedCoin> {
  if (!deal.estimate) return { state: 'refused' };
  const signIn = signInNumber();
  const tellOpen = (): ChangedCoin => {
    tellOutcomeUnknown({
      title: $st('copy_change_open_title', { coin: deal.from }),
      text: $st('copy_change_open', { coin: deal.to }),
      check: {
        text: $st('copy_change_history'),
        open: () => navigate(MainRouterName.ConvertHistory, { screen: 'Convert' }),
      },
    });
    return { state: 'open' };
  };
  try {
    const order = await placeAndFollow(
      createConvertOrder(swapRequest(deal, deal.estimate, 'convert')),
      (order_id) => queryConvertOrders({ order_id }),
      LONGEST_WAIT,
    );
    if (signInNumber() !== signIn) return { state: 'refused' };
    if (!order) return tellOpen();
    // A sale brings the quote coin, a purchase the base coin.
    const received = SafeDecimal.known(order.side === 'buy' ? order.base_amount : order.quote_amount);
    if (order.status === TBuyCryptoOrderStatus.SUCCESS) {
      // The order went through, even if the amount is missing. If the question came again, the user would change more
      // coins.
      if (!received) return tellOpen();
      if (received.gt(0)) return { state: 'done', received: received.toString() };
    }
    toast(convertOrdersFailReason($st, order.fail_reason));
  } catch (failure) {
    if (isOutcomeUnknown(failure)) return tellOpen();
    toastError(failure);
  }
  return { state: 'refused' };
}
