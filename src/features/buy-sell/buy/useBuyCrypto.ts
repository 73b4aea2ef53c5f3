/*
 * Takes the purchase in the form from a press of the button to its payment. A press reads the
 * latest form from `live`, rejects it with a toast if something is missing, and otherwise runs the
 * market checks and asks the user to confirm. From the balance, the order is placed by the
 * question's own button; a payment by card or bank only begins once the question has been
 * confirmed. The question is rebuilt from `live`, so its figures follow the price, while the way
 * to pay stays fixed.
 */
import { useEffect } from 'react';
import { type BehaviorSubject, firstValueFrom } from 'rxjs';
import { useApiKey } from '@/core/account/useAccount';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { convertOrdersFailReason } from '@/core/swap/swapDeal';
import { bankPaymentProblem, StripeACHPageFromType, useStripeDepositProcess } from '@/features/bank-payments';
import { useCardPayment } from '@/features/cards';
import { useMarketChecks } from '@/features/trading';
import { amountText } from '@/lib/common/figures';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PaymentMethodChannel, TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { purchaseDeal } from '../dealCost';
import { screens } from '../lazyScreens';
import { BuySellScreenName } from '../routes';
import { settleOrder } from '../settleOrder';
import { useKycPromptSheet } from '../useKycPromptSheet';
import { buyWithCard } from './buyWithCard';
import { noteBalancePurchase, PAYMENT_NAMES, type usePaymentMethod } from './payments';
import { balanceBuyCryptoSubmitDataFormat, type Purchase, purchaseFacts } from './purchase';

/** Buys the coin with dollars from the balance, at the figures that are shown. */
async function buyFromBalance(api: TradeAPI, purchase: Purchase, $st: Translate): Promise<boolean> {
  const { estimate, symbol } = purchase;
  // The request needs the quantity and price of the estimate. The question isn't ready without one
  // either.
  if (!estimate) return false;
  // Stays false unless the order ends with SUCCESS, so a placed order without a known end counts
  // as not bought.
  let isBought = false;
  const isPlaced = await settleOrder({
    page: BuySellScreenName.buy,
    place: api.buyCrypto(balanceBuyCryptoSubmitDataFormat(purchase, estimate)),
    read: api.getBuyCryptoOrderStatus,
    onEnd: (order) => {
      isBought = order.status === TBuyCryptoOrderStatus.SUCCESS;
      navigate(MainRouterName.BuyCryptoResult, {
        receivedCoin: symbol.base,
        ...(isBought
          ? { receivedAmount: order.buy_amount, deal: purchaseDeal(order, purchase.fee) }
          : { reason: convertOrdersFailReason($st, order.fail_reason), keptCoin: 'USD' }),
      });
    },
  });
  // An order that wasn't placed spent nothing, so the choice of payment stays as it is. After a
  // placed one, dollars of a card that were paying count as spent if the coin was bought, and
  // otherwise as possibly coming back.
  if (isPlaced) noteBalancePurchase(isBought);
  return isPlaced;
}

/** Buys what the form shows. All checks come first, then a question, whose button places the order. */
export function useBuyCrypto(
  live: BehaviorSubject<Purchase | undefined>,
  { isPending, available, card: chosenCard }: ReturnType<typeof usePaymentMethod>,
  onDone: () => void,
) {
  const $st = useStr();
  const api = useExchangeDataProvider(useApiKey())?.api;
  const { kycPromptProxy } = useKycPromptSheet();
  const isCleared = useMarketChecks();
  const [isChecking, run] = useOneAttempt();
  const { isBusy: isPaying, pay } = useStripeDepositProcess((amount) => {
    onDone();
    navigate(MainRouterName.StripeBuyResult, { amount, fromType: StripeACHPageFromType.buyCrypto });
  }, onDone);

  const byCard = useCardPayment(chosenCard !== undefined);
  // Loads the result screen ahead, since a purchase from the balance opens it as soon as the order
  // ends.
  useEffect(() => screens[MainRouterName.BuyCryptoResult].preload(), []);

  /** Texts for payments that only begin in the app, and end at a bank or with a card. */
  const outsideTexts = ({ channel, card, symbol }: Purchase) => {
    const coin = parseBaseDisplay(symbol.base);
    if (channel === PaymentMethodChannel.BALANCE_ACH_STRIPE) {
      return {
        from: $st('buy_crypto_confirm_from_bank'),
        notes: [$st('buy_crypto_confirm_bank_account_tips', { coin }), $st('buy_crypto_confirm_bank_account_warning')],
        action: $st('buy_crypto_go_to_bank'),
      };
    }
    if (channel !== PaymentMethodChannel.BALANCE_CARD_CHECKOUT) return undefined;
    return {
      from: $st('buy_crypto_confirm_from_card', { card: card?.name ?? '' }),
      notes: [$st('buy_crypto_confirm_card_tips', { coin }), $st('buy_crypto_confirm_card_warning')],
      action: $st('buy_crypto_go_to_card'),
    };
  };

  // Built anew for each state of the form. It passes `paidPrice` to the rows, where the form shows
  // `price`; if `paidPrice` is undefined, the default parameter of `purchaseFacts` falls back to
  // `price`. The button is ready only with a channel, an estimate and no error, so an amount that
  // stops fitting the limits while the question is open blocks it.
  const question = (now: Purchase, send: MoneyQuestion['send']): MoneyQuestion => {
    const coin = parseBaseDisplay(now.symbol.base);
    const outside = outsideTexts(now);
    return {
      title: $st('buy_crypto_confirm', { coin }),
      leaves: amountText(now.amount, 'USD', { exact: true }),
      from: outside?.from,
      facts: [
        ...purchaseFacts(now, now.estimate?.paidPrice),
        {
          name: 'payment',
          title: $st('buy_crypto_payment_method_label'),
          value: now.channel ? $st(PAYMENT_NAMES[now.channel]) : '--',
        },
      ],
      notes: outside?.notes ?? [$st('buy_crypto_confirm_tips')],
      warnings: [now.error],
      action: outside?.action ?? $st('buy_crypto_submit', { coin }),
      isReady: now.channel !== undefined && now.estimate !== undefined && !now.error,
      send,
    };
  };

  const buy = async (first: Purchase) => {
    // The question keeps naming the way to pay with which it has begun, even if the form changes to another way
    // meanwhile.
    const paidAs = (now = first): Purchase => ({ ...now, channel: first.channel, card: first.card });
    // Nothing is created, and nobody pays, for an account that can't buy.
    if (!api) return toast($st('buy_crypto_no_key'));
    if (!(await isCleared(first.symbol, true, first.amount))) return;
    if (first.channel === PaymentMethodChannel.BALANCE) {
      // The order is sent from within the question, with the purchase that the question shows at
      // that moment rather than `first`. The form is done only if the order was placed.
      if (await confirmMoney((now) => question(paidAs(now), () => buyFromBalance(api, paidAs(now), $st)), live))
        onDone();
      return;
    }
    // Here the button merely confirms: `send` answers true at once, and the payment starts below.
    if (!(await confirmMoney((now) => question(paidAs(now), async () => true), live))) return;
    const { amount, symbol, card } = first;
    // A card purchase without a card never gets here, because `wrong` has stopped it.
    if (card) {
      byCard.pay({
        account: card,
        amount,
        feeRate: first.cardFee,
        purpose: buyWithCard(api, symbol.base, first.fee),
        onGone: onDone,
      });
      return;
    }
    pay({
      kind: 'BUYCRYPTO',
      amount,
      // Ties the coin to the deposit by its id. No quantity or price is sent, since the coin is
      // bought later, at the price of that moment.
      prepare: (id) => firstValueFrom(api.fiatBuyCrypto({ deposit_order_id: id, coin: symbol.base })),
    });
  };
  // Answers the first obstacle as a text, or undefined if the purchase can go on. The way to pay
  // comes before the amount, and a missing price comes last.
  const wrong = (now: Purchase | undefined): string | undefined => {
    // For a card, the channel alone isn't enough: the card itself must be chosen too.
    const isPayable = now?.channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT ? now.card : now?.channel;
    if (!now || !isPayable) {
      // A user who sees their balance can choose how to pay, even before that is decided for them.
      return $st(isPending && available === undefined ? 'convert_not_ready' : 'buy_crypto_no_payment');
    }
    const cannotPay = now.channel === PaymentMethodChannel.BALANCE_ACH_STRIPE && bankPaymentProblem();
    if (cannotPay) return cannotPay;
    // An empty amount has to be caught here, because `purchaseError` doesn't count it as an error.
    if (!now.amount) return $st('buy_crypto_enter_amount');
    return now.error ?? (now.estimate ? undefined : $st('buy_crypto_no_price'));
  };
  const submit = () =>
    kycPromptProxy(() => {
      // Read inside the callback, so that the purchase is the one in the form when the callback
      // runs, not when the button was pressed.
      const now = live.value;
      const text = wrong(now);
      // `wrong` answers a text whenever there is no purchase, so the toast has one in both cases;
      // `!now` also narrows the type for `buy`.
      if (text || !now) toast(text);
      else run(() => buy(now));
    });
  // Busy covers the checks and the question as well as a payment by bank or card, which goes on
  // after `buy` has returned.
  return { isBusy: isChecking || isPaying || byCard.isBusy, submit, view: byCard.view };
}
