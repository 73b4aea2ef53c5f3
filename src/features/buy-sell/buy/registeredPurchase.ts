import { catchError, of, timer } from 'rxjs';
import { stepsOfSignIn } from '@/core/account/signedInUser';
import { type CardPayment, giveUpCoin, type NamedPayment, notePayment, stageOf } from '@/features/cards';
import { MINUTE } from '@/lib/common/durations';
import { isNotSent, isOutcomeUnknown } from '@/lib/common/failure';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { now } from '@/lib/common/serverTime';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { isInTime, purchaseOf } from './registration';

/**
 * How the purchase of a coin has ended. `amount` is what was bought. "unknown": the coin was bought, or its dollars are
 * on the balance.
 */
export interface PurchaseEnd {
  state: 'bought' | 'failed' | 'unknown';
  amount?: string;
}

/** After this time (ms), the outcome of a registration that isn't in the history counts as unknown. */
const ARRIVES_WITHIN = MINUTE;
/**
 * How often a refused registration is sent again: the service can hear of a payment a moment after the card service.
 */
const MOST_REPEATS = 2;

const ASK_EVERY = 2000;
const ASK_LATE_EVERY = 15_000;
const OFTEN = 30;

/**
 * Registers the purchase of a coin that is paid by card, and answers how the purchase ends. Answers nothing if the card
 * doesn't pay, which `card` tells. The service buys the coin when the card pays, whether the app runs then or not. Each
 * further registration may buy the coin once more, so a registration is only repeated if the last one surely bought
 * nothing. `isFound`: an earlier run of the app, or another tab, has begun the payment.
 */
export async function seePurchaseThrough(
  api: TradeAPI,
  payment: NamedPayment,
  card: Promise<unknown>,
  isFound = false,
): Promise<PurchaseEnd | undefined> {
  const step = stepsOfSignIn();
  // What this device knows of the payment. It is kept here, too, since the storage drops old payments.
  let known: CardPayment = payment;
  const note = async (news: Parameters<typeof notePayment>[1]) => {
    known = await step(() => notePayment(known, news));
  };
  const wait = (time: number) => step(() => timer(time));
  /** Looks for the purchase in the history, whoever has registered it. */
  const find = async () => {
    const purchases = await step(() => requestWithRetry(api.getBuyCryptoOrderHistory, { name: 'purchases' }));
    await note((own, all) => ({ purchaseId: own.purchaseId || purchaseOf(own, all, purchases) }));
  };
  /**
   * Answers the coin if its purchase is to be registered now, and notes that the request is being sent. Of several tabs
   * that follow the same payment, only the one that writes this note first sends the request. Another tab may also have
   * given up the coin.
   */
  const takeTurn = async (refusals: number) => {
    const turn: Pick<CardPayment, 'coin'> = {};
    await note((own) => {
      const isAllowed = refusals <= MOST_REPEATS && (!isFound || isInTime(own, now()));
      if (stageOf(own) !== 'open' || !isAllowed) return {};
      turn.coin = own.coin;
      return { sentAt: now() };
    });
    return turn.coin;
  };
  /** Answers why the registration failed, if it did. */
  const register = async (coin: string): Promise<unknown> => {
    let purchaseId: string;
    try {
      purchaseId = await step(() => api.fiatBuyCrypto({ deposit_order_id: payment.id, coin, channel: 'checkout' }));
    } catch (failure) {
      return failure;
    }
    await note({ purchaseId });
    return undefined;
  };

  if (isFound) await find();
  for (let refusals = 0; !known.purchaseId; ) {
    const coin = await takeTurn(refusals);
    if (coin) {
      const failure = await register(coin);
      if (!failure || isOutcomeUnknown(failure)) continue;
      // After this failure it is sure that nothing was bought.
      await note({ sentAt: undefined });
      if (!isNotSent(failure)) {
        if (!(await card)) return undefined;
        refusals += 1;
      }
      await wait(ASK_EVERY);
      await find();
    } else if (stageOf(known) === 'sent') {
      // Nobody knows whether the registration has arrived.
      const { sentAt = payment.since } = known;
      const isLate = now() > sentAt + ARRIVES_WITHIN;
      if (isLate && !(await card)) return undefined;
      await find();
      if (stageOf(known) === 'registered') continue;
      if (isLate) return { state: 'unknown' };
      await wait(ASK_EVERY);
    } else if (stageOf(known) !== 'registered') {
      // The purchase was given up, refused too often or found too late: the dollars stay, unless another tab has
      // registered it meanwhile.
      if (!(await card)) return undefined;
      known = await step(() => giveUpCoin(known));
      if (stageOf(known) === 'dollars') return { state: 'failed' };
    }
  }
  const { purchaseId } = known;

  if (!(await card)) return undefined;
  for (let asked = 0; ; asked += 1) {
    const answer = await step(() => api.getFiatBuyCryptoStatus(purchaseId).pipe(catchError(() => of(undefined))));
    if (answer?.status === TBuyCryptoOrderStatus.SUCCESS) return { state: 'bought', amount: answer.amount };
    if (answer && answer.status !== TBuyCryptoOrderStatus.PENDING) return { state: 'failed' };
    await wait(asked < OFTEN ? ASK_EVERY : ASK_LATE_EVERY);
  }
}
