import type { Observable } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { placeAndFollow } from '@/core/swap/followOrder';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toastError } from '@/ui/overlays/toast';
import type { BuySellScreenName } from './routes';

interface OneStepDeal<T extends { status: string }> {
  /** Page on which the order was placed. Its history shows how the order ends. */
  page: BuySellScreenName;
  place: Observable<string>;
  read: (orderId: string) => Observable<readonly T[]>;
  /** Called when the order has gone through, or failed. */
  onEnd: (order: T) => void;
}

/**
 * Places an order that changes coins in one step, once, and tells the user how it went. Answers whether the question of
 * `confirmMoney` can close. That is also so if nobody knows the outcome, or it takes long: the order must not be placed
 * a second time.
 */
export async function settleOrder<T extends { status: string }>(deal: OneStepDeal<T>): Promise<boolean> {
  const check = {
    text: $st('one_step_history'),
    open: () => navigate(MainRouterName.ConvertHistory, { screen: deal.page }),
  };
  const user = signedInUserId();
  // Somebody else who has signed in since has nothing to do with this order.
  const isOver = () => signedInUserId() !== user;
  try {
    const order = await placeAndFollow(deal.place, deal.read);
    if (isOver()) return true;
    if (order) deal.onEnd(order);
    else tellOutcomeUnknown({ title: $st('one_step_slow_title'), text: $st('one_step_slow'), check });
    return true;
  } catch (error) {
    if (isOver()) return true;
    if (!isOutcomeUnknown(error)) {
      toastError(error);
      return false;
    }
    tellOutcomeUnknown({ title: $st('one_step_unknown_title'), text: $st('one_step_unknown'), check });
    return true;
  }
}
