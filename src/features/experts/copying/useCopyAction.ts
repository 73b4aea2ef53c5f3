import { firstValueFrom, map } from 'rxjs';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { AppState } from '@/core/store/AppState';
import { canBeStarted, TradeOrderEvent } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { followExpert } from '../following/follow';
import { findFollower } from './similarBot';

export interface ShownBot {
  id: string;
  type: string;
}

interface CopyOptions {
  bot: ShownBot;
  /** Author of the post with the bot. A user who copies the bot follows them from then on. Absent on signals. */
  author?: TradePublisher;
  /** The post or signal says that the bot has stopped, so the user may want to stop their own. */
  isEnd?: boolean;
}

interface Question {
  title: string;
  text: string;
}

/**
 * Copies an expert's bot, or stops the user's own after the expert's has stopped. The bot is read at the press, so that
 * its current state counts.
 */
export function useCopyAction() {
  const $st = useStr();
  const api = useTradeAPI();
  const goToSignIn = useGotoSignInOrSignUp();
  const [isBusy, run] = useOneAttempt();

  /** Asks before a bot is copied. "Don't ask again" counts only if the user continues. */
  const confirm = ({ title, text }: Question, canBeSkipped: boolean) =>
    new Promise<boolean>((resolve) => {
      let isTicked = false;
      commonAlertShow({
        title,
        content: text,
        cancelTitle: $st('button_not_now'),
        confirmTitle: $st('expert_follow_order_create_button_text'),
        ...(canBeSkipped && {
          checkBoxText: $st('expert_follow_order_button_save'),
          onCheckStateChanged: (ticked: boolean) => {
            isTicked = ticked;
          },
        }),
        cancelAction: () => resolve(false),
        confirmActon: () => {
          if (isTicked) void LocalStorageManager.set(LocalStorageKey.KEY_USER_COPY_TRADE_CREATE, 'true');
          resolve(true);
        },
      });
    });

  const isAgreed = async (author: TradePublisher | undefined) => {
    const { accountInfo, tradeFollow } = AppState.getState();
    const isOwn = author?.user_id === accountInfo.userId;
    const follows = author !== undefined && !isOwn && !tradeFollow.followedList.includes(author.user_id);
    const text = $st('expert_follow_order_create_content');
    if (follows) {
      const title = $st('expert_copy_and_follow', { name: author.display_name ?? '' });
      return (await confirm({ title, text }, false)) && followExpert(author, $st);
    }
    const skipped = await firstValueFrom(LocalStorageManager.get(LocalStorageKey.KEY_USER_COPY_TRADE_CREATE));
    return skipped === 'true' || confirm({ title: $st('expert_follow_order_create_title'), text }, true);
  };

  const copy = async ({ bot: { id, type }, author, isEnd }: CopyOptions) => {
    const orderType = type as ExchangeOrderType;
    const reading = api.getQueryGridBasicInfoObservable(id, orderType).pipe(map(({ gridOrder }) => gridOrder));
    const order = (await firstValueFrom(ProgressHud.during(reading))) as BotOrder;
    if (isEnd) {
      const running = await firstValueFrom(ProgressHud.during(api.queryRunningBots({ orderTypes: [orderType] })));
      const similar = findFollower(running as BotOrder[], order);
      const value = { order: similar ?? order, isSimilarOrder: similar !== undefined };
      navigate(MainRouterName.CreateBotDetails, { params: { type: TradeOrderEvent.closeOrder, value } });
      return;
    }
    // A bot that is about to stop can't be copied either.
    if (order.externalStatus !== OrderExternalStatus.open) toast($st('expert_follow_order_had_closed_tip'));
    else if (!canBeStarted(order)) toast($st('expert_copy_not_offered'));
    else if (await isAgreed(author)) {
      const value = { order, copyType: OrderFollowType.follow, copyFrom: order.id };
      navigate(MainRouterName.CreateBotDetails, { params: { type: TradeOrderEvent.createOrder, value } });
    }
  };

  return {
    isBusy,
    copy: (options: CopyOptions) => {
      if (!AppState.getState().accountInfo.userId) goToSignIn({ params: { lastScreen: 'home_copy_trade_bot' } });
      else run(() => copy(options).catch(toastError));
    },
  };
}
