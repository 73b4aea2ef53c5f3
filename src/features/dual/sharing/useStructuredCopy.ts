/*
 * Leads from an order attached to a post to the page of its product. Checks that need no request
 * come first: an attachment that can't be read, an investment that has ended and a user who isn't
 * signed in each stop here. Only then are the products queried, and the first one is opened.
 */
import { catchError, EMPTY } from 'rxjs';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { AppState } from '@/core/store/AppState';
import { ErrorGenerate } from '@/lib/common/failure';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { readPostedStructured } from '@/lib/earn/structuredPost';
import { DUAL_REFUSALS } from '@/lib/earn/wireDual';
import type { PostOrderParams } from '@/lib/trade/wireExperts';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { unreadText } from '../invest/investErrors';

/** Opens the product of an investment that is attached to a post, as long as it is offered. */
export function useStructuredCopy(): (attached: PostOrderParams) => void {
  const $st = useStr();
  return (attached) => {
    const posted = readPostedStructured(attached);
    if (!posted) return toast($st('dcfm_follow_order_none_product'));
    if (posted.hasEnded) return toast($st('copy_kol_dual_order_expired'));
    // Read from the store at the moment of the press, so a sign-in after the last render counts.
    if (!AppState.getState().accountInfo.userId) {
      return gotoSignInOrSignUp(undefined, { params: { lastScreen: 'home_copy_trade_bot' } });
    }
    const { query } = posted;
    const products = requestWithRetry(
      () =>
        DCMV2.queryProductsV2(query).pipe(
          // A refusal would be the same a second later, so the request isn't repeated.
          catchError((failure) => {
            const { code } = ErrorGenerate.formatterError(failure);
            if (code === DUAL_REFUSALS.maintenance) toast($st('dual_fm_maintenance_desc'));
            else if (code === DUAL_REFUSALS.noProduct) toast($st('dcfm_follow_order_none_product'));
            else throw failure;
            // EMPTY completes without a value, so neither handler below runs and the user sees
            // just the one toast. Other failures are thrown on to requestWithRetry.
            return EMPTY;
          }),
        ),
      { name: 'queryProductsV2', maxRetryCount: 3 },
    );
    ProgressHud.during(products).subscribe({
      // An empty list leaves the product undefined, which gets the same text as a refusal for want
      // of a product.
      next([product]) {
        if (product) navigate('dual_investment', product);
        else toast($st('dcfm_follow_order_none_product'));
      },
      error: (failure) => toast(unreadText(failure, $st)),
    });
  };
}
