import { defaultIfEmpty, filter, from, map, type Observable, switchMap, takeUntil, tap, timer } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type CardPurpose, type CardReceipt, type NamedPayment, notePayment, tellPayment } from '@/features/cards';
import { amountText } from '@/lib/common/figures';
import { once } from '@/lib/common/request';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { BuySellScreenName } from '../routes';
import { keepDollars } from './payments';
import { type PurchaseEnd, seePurchaseThrough } from './registeredPurchase';

/** Nobody waits longer in front of a purchase. It goes on, and people hear how it ends. */
const PATIENCE = 10_000;

/**
 * Buys a coin with the dollars of a payment by card. Once the card has paid, nobody is told to pay again. `fee` is the part
 * that the exchange keeps.
 */
export function buyWithCard(api: TradeAPI, coin: string, fee?: number): CardPurpose {
  const name = parseBaseDisplay(coin);
  const tellOpen = (isRegistered: boolean) =>
    tellOutcomeUnknown({
      title: $st(isRegistered ? 'one_step_slow_title' : 'buy_crypto_card_unknown_title'),
      text: isRegistered ? $st('one_step_slow') : $st('buy_crypto_card_unknown', { coin: name }),
      check: {
        text: $st('one_step_history'),
        open: () => navigate(MainRouterName.ConvertHistory, { screen: BuySellScreenName.buy }),
      },
    });
  const endText = ({ status, amount }: PurchaseEnd, { arrived }: CardReceipt): string => {
    if (status === TBuyCryptoOrderStatus.SUCCESS) {
      return $st('buy_crypto_card_bought', { amount: amountText(amount, name, { exact: true }) });
    }
    if (!arrived) return $st('buy_crypto_card_not_bought_some', { coin: name });
    return $st('buy_crypto_card_not_bought', { dollars: amountText(arrived, 'USD', { exact: true }), coin: name });
  };
  const showEnd = ({ status, amount }: PurchaseEnd, card: CardReceipt) => {
    if (status !== TBuyCryptoOrderStatus.SUCCESS) {
      navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, reason: $st('buy_crypto_card_dollars_stay') });
      return;
    }
    const { arrived: quoteAmount } = card;
    const cost = { baseAmount: amount, quoteAmount, feeRate: fee?.toString() };
    const deal = quoteAmount ? { base: coin, quote: 'USD', isBuy: true, ...cost } : undefined;
    navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, receivedAmount: amount, card, deal });
  };
  const follow = (payment: NamedPayment, whenPaid: Observable<unknown>) =>
    seePurchaseThrough(api, payment, whenPaid).pipe(
      untilSignOut(),
      tap(({ status }) => status !== TBuyCryptoOrderStatus.SUCCESS && keepDollars()),
    );
  return {
    coin,
    onKept: keepDollars,
    unknownText: $st('buy_crypto_card_late', { coin: name }),
    onPaid: (payment, card) => {
      const purchase = follow(payment, from([card])).pipe(once());
      const wait = purchase.pipe(takeUntil(timer(PATIENCE)), defaultIfEmpty(undefined));
      return ProgressHud.during(wait).pipe(
        untilSignOut(),
        switchMap((end): Observable<unknown> => {
          if (end) {
            showEnd(end, card);
            return from([end]);
          }
          void notePayment(payment).then(({ purchaseId }) => tellOpen(purchaseId !== undefined));
          return purchase.pipe(
            switchMap((late) => tellPayment(endText(late, card))),
            filter(Boolean),
          );
        }),
      );
    },
    onLeft: (payment, whenPaid) => {
      let card: CardReceipt = { paid: payment.amount };
      const arrival = whenPaid.pipe(tap((receipt) => (card = receipt)));
      return follow(payment, arrival).pipe(map((end) => endText(end, card)));
    },
  };
}
