/*
 * Turns the deal that a form shows into an order. `submit` passes the identity prompt, then
 * refuses a deal that is incomplete or has an error, then runs `order` as one attempt. That waits
 * for the market checks and puts a question to the user, which is built anew from later deals as
 * prices move. The question's button calls `send`, which places the order and follows it until
 * `tellEnd` opens the result page.
 */
import { useEffect } from 'react';
import { useApiKey } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { convertOrdersFailReason, type SwapDeal, swapFacts, swapRequest } from '@/core/swap/swapDeal';
import { useMarketChecks } from '@/features/trading';
import { amountText } from '@/lib/common/figures';
import { useHandedOn } from '@/lib/common/streamHooks';
import type { ConvertOrderRecord } from '@/lib/trade/api/oneStepOrders';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { type ConvertOrderMode, TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conversionDeal } from '../dealCost';
import { screens } from '../lazyScreens';
import { BuySellScreenName } from '../routes';
import { settleOrder } from '../settleOrder';
import { useKycPromptSheet } from '../useKycPromptSheet';

/** Sells or converts what a form shows. All checks come first, then a question, whose button places the order. */
export function useSwapOrder(
  mode: ConvertOrderMode,
  deal: SwapDeal | undefined,
  onDone: () => void,
  onSuccess?: (deal: SwapDeal) => void,
) {
  const $st = useStr();
  const api = useExchangeDataProvider(useApiKey())?.api;
  const { kycPromptProxy } = useKycPromptSheet();
  const isCleared = useMarketChecks();
  const [isBusy, run] = useOneAttempt();
  const live = useHandedOn(deal);
  const isSale = mode === 'sell';
  // Loads the result page ahead of time, because `tellEnd` goes there as soon as an order has
  // ended.
  useEffect(() => screens[MainRouterName.BuyCryptoResult].preload(), []);

  const tellEnd = (order: ConvertOrderRecord, now: SwapDeal) => {
    // The record names amounts by market side, not by who gets them. On BTC/USD a buy brings the
    // base amount in BTC, and a sale brings the quote amount in USD.
    const received = order.side === 'buy' ? order.base_amount : order.quote_amount;
    // An end with another status than SUCCESS is told as a failure: `onSuccess` isn't called, and
    // the page gets a reason and the coin that the user still has.
    const isDone = order.status === TBuyCryptoOrderStatus.SUCCESS;
    if (isDone) onSuccess?.(now);
    navigate(MainRouterName.BuyCryptoResult, {
      fromPage: mode,
      receivedCoin: now.to,
      ...(isDone
        ? { receivedAmount: received, deal: conversionDeal(order, now.spread) }
        : { reason: convertOrdersFailReason($st, order.fail_reason), keptCoin: now.from }),
    });
  };
  const send = async (trade: TradeAPI, now: SwapDeal): Promise<boolean> => {
    // The request is made from the estimate, so without one nothing is placed and the answer is
    // false.
    if (!now.estimate) return false;
    return settleOrder({
      page: isSale ? BuySellScreenName.sell : BuySellScreenName.convert,
      place: trade.createConvertOrder(swapRequest(now, now.estimate, mode)),
      read: (order_id) => trade.queryConvertOrders({ order_id }),
      onEnd: (order) => tellEnd(order, now),
    });
  };
  const question = (trade: TradeAPI, now: SwapDeal): MoneyQuestion => {
    const [from, to] = [now.from, now.to].map(parseBaseDisplay);
    return {
      title: isSale ? $st('sell_confirm', { coin: from }) : $st('convert_confirm', { from, to }),
      leaves: amountText(now.amount, from, { exact: true }),
      facts: swapFacts(now, $st, now.estimate?.paidPrice),
      notes: [$st('convert_confirm_tips')],
      warnings: [now.error],
      action: isSale ? $st('sell_submit', { coin: from }) : $st('convert_submit'),
      isReady: now.estimate !== undefined && !now.error,
      // Sends the same `now` that the title, amount and facts were made from, so the order matches
      // what the user has just read.
      send: () => send(trade, now),
    };
  };

  // Gives the first reason not to go on, from the most basic to the last: no pair, no amount, an
  // error of the deal, no price. Undefined means that the deal can be ordered.
  const wrong = (): string | undefined => {
    if (!deal) return $st('convert_no_pair');
    if (!deal.amount) return $st('convert_enter_amount');
    return deal.error ?? (deal.estimate ? undefined : $st('convert_no_price'));
  };
  const order = async (first: SwapDeal) => {
    if (!api) return toast($st('convert_not_ready'));
    if (!(await isCleared(first.symbol, first.isBuy, first.amount))) return;
    // `first` fills in when the question is asked for without a newer deal. `onDone` runs only if
    // the question ends with a truthy answer, so a cancelled one leaves the form alone.
    if (await confirmMoney((now = first) => question(api, now), live)) onDone();
  };
  const submit = () =>
    kycPromptProxy(() => {
      // Checked inside the prompt's callback, so a user who has yet to verify isn't told about the
      // amount first.
      const text = wrong();
      if (text || !deal) toast(text);
      else run(() => order(deal));
    });
  return { isBusy, submit };
}
