import { from, map, tap } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { placeAndFollow } from '@/core/swap/followOrder';
import type { CardPurpose, CardReceipt } from '@/features/cards';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { BuySellScreenName } from '../routes';
import { type PurchaseState, registerPurchase, seePurchaseThrough } from './registeredPurchase';

/** Two sentences. */
const READING_TIME = 5000;

/**
 * Buys a coin with the dollars of a payment by card. Once the card has paid, nobody is told to pay again. `fee` is the part
 * that the exchange keeps.
 */
export function buyWithCard(api: TradeAPI, coin: string, fee?: number): CardPurpose {
  const read = (orderId: string) => api.getFiatBuyCryptoStatus(orderId).pipe(map((order) => [order]));
  const tellOpen = (title: string, text: string) =>
    tellOutcomeUnknown({
      title,
      text,
      check: {
        text: $st('one_step_history'),
        open: () => navigate(MainRouterName.ConvertHistory, { screen: BuySellScreenName.buy }),
      },
    });
  const fail = () =>
    navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, reason: $st('buy_crypto_card_dollars_stay') });
  const succeed = (receivedAmount: string | undefined, card: CardReceipt) => {
    const { arrived: quoteAmount } = card;
    const cost = { baseAmount: receivedAmount, quoteAmount, feeRate: fee?.toString() };
    const deal = quoteAmount ? { base: coin, quote: 'USD', isBuy: true, ...cost } : undefined;
    navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, receivedAmount, card, deal });
  };
  const endText = (end: PurchaseState | undefined): string => {
    if (!end) return $st('buy_crypto_card_look', { coin });
    if (end.status !== TBuyCryptoOrderStatus.SUCCESS) return $st('buy_crypto_card_not_bought', { coin });
    return $st('buy_crypto_card_bought', { amount: amountText(end.amount, coin, { exact: true }) });
  };
  return {
    coin,
    unknownText: $st('buy_crypto_card_late', { coin }),
    onPaid: (depositId, card) => {
      ProgressHud.during(from(placeAndFollow(registerPurchase(api, depositId, coin), read)))
        .pipe(untilSignOut())
        .subscribe({
          next: (order) => {
            if (!order) tellOpen($st('one_step_slow_title'), $st('one_step_slow'));
            else if (order.status !== TBuyCryptoOrderStatus.SUCCESS) fail();
            else succeed(order.amount, card);
          },
          error: (error) => {
            if (isOutcomeUnknown(error)) tellOpen($st('buy_crypto_card_unknown_title'), $st('buy_crypto_card_unknown'));
            else fail();
          },
        });
    },
    onLeft: (payment, whenPaid) =>
      seePurchaseThrough(api, { ...payment, coin }, whenPaid).pipe(
        untilSignOut(),
        tap((end) => toast(endText(end), READING_TIME)),
      ),
  };
}
