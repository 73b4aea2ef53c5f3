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
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { CopyBotTab, OWN_TAB } from '../routes';

/** Text that says why the copy service couldn't prepare the order; nothing for other failures. */
export function notPreparedText(failure: unknown, $st: Translate): string | undefined {
  const { code } = ErrorGenerate.formatterError(failure);
  if (code === OTHER_ORDER) return $st('copy_other_order');
  return code === NOT_PREPARED ? $st('copy_not_prepared') : undefined;
}

interface Payment {
  /** Investment, in the coin that the bot invests. */
  amount: string;
  /** Amount that was changed into the bot's coin, such as "0.3 ETH". */
  given?: string;
}

/**
 * Starts a copy, once, and opens its page. After a refusal, the user has been told already. `pay` provides the money
 * once it is clear that the user may trade. If it provides nothing, it has told the user why.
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
    const { orderId, orderData } = await OrderCreator.createOrder({
      baseDisplay: params?.base ?? '',
      quote: params?.quote ?? '',
      params: { bot: {} },
      orderType: qvOrderType,
      botName: existingBotsOf(qvOrderType)?.name,
      followOrder: { copyType: OrderFollowType.copy_trade, copyFrom: qvOrderId },
      // This call makes the copy service prepare the order and send it.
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
    // Nothing can be written about a copy that the exchange hasn't named.
    if (!orderId) return;
    // Asks the user to write why they copied the bot. Behind that page is the new copy.
    navigate(MainRouterName.CopyPostPublishPage, {
      action: OrderFeedAction.open,
      action_id: (orderData as WireBotRecord).action_id,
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
