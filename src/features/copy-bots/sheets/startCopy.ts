import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { existingBotsOf } from '@/features/bots';
import { CreateOrderPrepare, OrderCreator } from '@/features/trading';
import { ErrorGenerate } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import type { CopyWish } from '@/lib/trade/api/copyTerms';
import { NOT_PREPARED, OTHER_ORDER } from '@/lib/trade/api/copyTradeOrders';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { CopyBotTab, OWN_TAB } from '../routes';

/** Why the copy service has prepared nothing that could be sent; nothing for other failures. */
export function notPreparedText(failure: unknown, $st: Translate): string | undefined {
  const { code } = ErrorGenerate.formatterError(failure);
  if (code === OTHER_ORDER) return $st('copy_other_order');
  return code === NOT_PREPARED ? $st('copy_not_prepared') : undefined;
}

interface Payment {
  /** How much is paid, in the coin that the bot invests. */
  amount: string;
  /** "0.3 ETH": the coin that was changed into that. */
  given?: string;
}

/**
 * Starts a copy, once, and leads to it. What was refused has been told. `pay` provides the sum as soon as the user may
 * trade, or nothing: it has told why.
 */
export async function startCopy(
  wish: Omit<CopyWish, 'amount'>,
  pay: () => Promise<Payment | undefined>,
  tradeAPI: TradeAPI,
  $st: Translate,
): Promise<void> {
  const { qv_order_id: qvOrderId, qv_order_type: qvOrderType, params } = wish.bot;
  let paid: Payment | undefined;
  const showCopies = () =>
    navigate(MainRouterName.BotFeedDetail, { qvOrderId, qvOrderType, defaultIndex: CopyBotTab.own, screen: OWN_TAB });
  try {
    const { orderId } = await OrderCreator.createOrder({
      baseDisplay: params?.base ?? '',
      quote: params?.quote ?? '',
      params: { bot: {} },
      orderType: qvOrderType,
      botName: existingBotsOf(qvOrderType)?.name,
      followOrder: { copyType: OrderFollowType.copy_trade, copyFrom: qvOrderId },
      // The copy service prepares the order: it goes out by this one call.
      tradeAPI: { ...tradeAPI, createOrderObservable: () => tradeAPI.openCopy({ ...wish, amount: paid?.amount }) },
      ownErrors: [OTHER_ORDER, NOT_PREPARED],
      successText: $st('copy_started'),
      $st,
      async prepareCreateOrder() {
        if (await firstValueFrom(CreateOrderPrepare())) paid = await pay();
        return paid !== undefined;
      },
      onOutcomeUnknown: () => {
        showCopies();
        const received = amountText(paid?.amount, wish.bot.investment_token);
        const changed = paid?.given && $st('copy_unknown_changed', { given: paid.given, received });
        const text = [$st('copy_unknown'), changed].filter(Boolean).join(' ');
        tellOutcomeUnknown({ title: $st('create_bot_unknown_title'), text });
      },
    });
    showCopies();
    // Others want to know why. Whoever leaves that page sees the new copy.
    navigate(MainRouterName.CopyPostPublishPage, {
      action: OrderFeedAction.open,
      qv_order_id: orderId,
      qv_order_type: qvOrderType,
      copy_from: qvOrderId,
      investment_amount: paid?.amount,
      currency: wish.bot.investment_token,
    });
  } catch (failure) {
    const text = notPreparedText(failure, $st);
    if (text) toast(text);
    throw failure;
  }
}
