import { from, map } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { placeAndFollow } from '@/core/swap/followOrder';
import type { CardPurpose } from '@/features/cards';
import { isOutcomeUnknown } from '@/lib/common/failure';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { BuySellScreenName } from '../routes';

/** Buys a coin with the dollars of a payment by card. Once the card has paid, nobody is told to pay again. */
export function buyWithCard(api: TradeAPI, coin: string): CardPurpose {
  const register = (deposit_order_id: string) => api.fiatBuyCrypto({ deposit_order_id, coin, channel: 'checkout' });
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
  return {
    onPaid: (id) => {
      ProgressHud.during(from(placeAndFollow(register(id), read))).subscribe({
        next: (order) => {
          if (!order) tellOpen($st('one_step_slow_title'), $st('one_step_slow'));
          else if (order.status !== TBuyCryptoOrderStatus.SUCCESS) fail();
          else navigate(MainRouterName.BuyCryptoResult, { receivedCoin: coin, receivedAmount: order.amount });
        },
        error: (error) => {
          if (isOutcomeUnknown(error)) tellOpen($st('buy_crypto_card_unknown_title'), $st('buy_crypto_card_unknown'));
          else fail();
        },
      });
    },
    // The purchase stands in the history all the same, and is made if the dollars come later.
    onLeft: (id) => void register(id).subscribe({ error: () => {} }),
  };
}
