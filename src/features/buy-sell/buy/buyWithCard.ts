/*
 * Turns a card payment into a coin purchase and tells the user how it ended. Both entries, onPaid
 * for a payment just made and onLeft for one picked up later, run the purchase through follow.
 * onPaid waits a limited time and shows the result page if the end comes within it. Otherwise it
 * says that the purchase is still open, and the end is told later as a notice.
 */
import { defaultIfEmpty, from, takeUntil, timer } from 'rxjs';
import { stepsOfSignIn } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type CardPurpose, type CardReceipt, type Notice, notePayment, tellPayment } from '@/features/cards';
import { amountText } from '@/lib/common/figures';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { BuySellScreenName } from '../routes';
import { keepDollars } from './payments';
import { type PurchaseEnd, seePurchaseThrough } from './registeredPurchase';

/**
 * Longest time for which a purchase keeps the user waiting (ms). The purchase then continues, and they are told how it
 * ends.
 */
const PATIENCE = 10_000;

/**
 * Buys a coin with the dollars of a payment by card. Once the card has paid, nobody is told to pay again. `fee` is the part
 * that the exchange keeps.
 */
export function buyWithCard(api: TradeAPI, coin: string, fee?: number): CardPurpose {
  const name = parseBaseDisplay(coin);
  // For purchases whose end isn't known: the message carries a button to the history, where the
  // user can look for themselves.
  const tellOpen = (title: string, text: string) =>
    tellOutcomeUnknown({
      title,
      text,
      check: {
        text: $st('one_step_history'),
        open: () => navigate(MainRouterName.ConvertHistory, { screen: BuySellScreenName.buy }),
      },
    });
  const tellUnknown = () =>
    tellOpen($st('buy_crypto_card_unknown_title'), $st('buy_crypto_card_unknown', { coin: name }));
  // Puts an end into a form that can be told later: a text for a known end, or a function that
  // opens the alert for an unknown one. Without an arrived amount, the text for a failed purchase
  // names no sum.
  const noticeOf = (end: PurchaseEnd, { arrived }: CardReceipt): Notice => {
    if (end.state === 'unknown') return tellUnknown;
    if (end.state === 'bought') {
      return $st('buy_crypto_card_bought', { amount: amountText(end.amount, name, { exact: true }) });
    }
    if (!arrived) return $st('buy_crypto_card_not_bought_some', { coin: name });
    return $st('buy_crypto_card_not_bought', { dollars: amountText(arrived, 'USD', { exact: true }), coin: name });
  };
  // Shows the end at once, for a user who is still waiting. A failure opens the result page too,
  // with the reason that the dollars stay.
  const showEnd = (end: PurchaseEnd, card: CardReceipt) => {
    if (end.state === 'unknown') return tellUnknown();
    if (end.state === 'failed') {
      return navigate(MainRouterName.BuyCryptoResult, {
        receivedCoin: coin,
        reason: $st('buy_crypto_card_dollars_stay'),
      });
    }
    const { arrived: quoteAmount } = card;
    const cost = { baseAmount: end.amount, quoteAmount, feeRate: fee?.toString() };
    // Without the sum that arrived there's no cost to show, so the page gets no deal, only the
    // coin and its amount.
    const deal = quoteAmount ? { base: coin, quote: 'USD', isBuy: true, ...cost } : undefined;
    navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, receivedAmount: end.amount, card, deal });
  };
  const follow = async (...payment: Parameters<CardPurpose['onLeft']>) => {
    const end = await seePurchaseThrough(api, ...payment);
    // If the coin wasn't bought, or that isn't certain, keepDollars is called. When there is no
    // end at all, nothing is done.
    if (end && end.state !== 'bought') keepDollars();
    return end;
  };
  return {
    coin,
    onKept: keepDollars,
    unknownText: (isGivenUp) => $st(isGivenUp ? 'buy_crypto_card_late' : 'buy_crypto_card_late_bought', { coin: name }),
    onPaid: async (payment, card) => {
      const step = stepsOfSignIn();
      // Started outside step and held as a promise, because it's awaited twice: first for a
      // limited time, then to its end.
      const purchase = follow(payment, Promise.resolve(card), false);
      // The timer ends only the waiting, not the purchase. If it fires first, the stream would be
      // empty, and defaultIfEmpty turns that into undefined.
      const soon = from(purchase).pipe(takeUntil(timer(PATIENCE)), defaultIfEmpty(undefined));
      const end = await step(() => ProgressHud.during(soon));
      if (end) {
        showEnd(end, card);
        return true;
      }
      // A noted purchaseId means that the purchase was registered, so it's called slow. Without
      // one, the text says that it's still being looked for.
      const { purchaseId } = await step(() => notePayment(payment));
      if (purchaseId) tellOpen($st('one_step_slow_title'), $st('one_step_slow'));
      else tellOpen($st('buy_crypto_card_unknown_title'), $st('buy_crypto_card_looking', { coin: name }));
      // The same purchase as above, not a second one. Its end is now told as a notice, as the user
      // may be on another page.
      const late = await purchase;
      return late !== undefined && tellPayment(noticeOf(late, card));
    },
    // Opens no page and shows no progress: the notice is handed back to the caller. Without an end
    // or a receipt there is nothing to tell, and the result is falsy.
    onLeft: async (payment, card, isFound) => {
      const end = await follow(payment, card, isFound);
      const receipt = await card;
      return end && receipt && noticeOf(end, receipt);
    },
  };
}
