/*
 * Connects a bot form to the account and the exchange. The component shows a sign-in prompt, a
 * loading view or the form, and hands the form a `createBot` callback. That callback reports the
 * confirmation of a copied bot, then passes the request to `OrderCreator.createOrder` with
 * handlers for the check before sending, for success and for an unknown outcome. Both of these
 * outcomes open the list of bots, but only success is reported as a creation.
 */
import { useCallback } from 'react';
import { firstValueFrom } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { fastReport } from '@/core/reports/fastReport';
import { ReportManager } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { checkLeveragedOrder, leveragedOrderOf, useLeveragedCheck } from '@/features/leveraged-tokens';
import { SignInPromptView } from '@/features/sign-in';
import { CreateOrderPrepare, type FollowOrder, OrderCreator } from '@/features/trading';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { OrderCreateResult } from '@/lib/trade/api/createOrder';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount, WireBotRecord } from '@/lib/trade/wireRecords';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { LoadingView } from '@/ui/loading/LoadingView';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import type { BotCreateFormProps, BotForm, BotFormOptions } from '../BotKind';
import { useBotView } from '../hooks/useBotView';
import { existingBotsOf } from '../kinds';
import { showBots } from '../openBot';
import { reportConfirmation } from './reportConfirmation';

interface MadeBot {
  quote_total_investment?: WireAmount;
  portfolio?: readonly { base?: string | null }[];
}

function reportBot(
  { copyType }: CreateOrderRequest,
  orderType: ExchangeOrderType,
  { orderData }: OrderCreateResult,
  { submitReport }: BotFormOptions,
): void {
  // The cast below rests on this key, so results without it are not reported. For a portfolio of
  // BTC and ETH without a `base`, the coins become `["BTC","ETH"]`; without a portfolio they
  // become `[]`.
  if (!('qv_order_type' in orderData)) return;
  const { base, quote, qv_order_data: data } = orderData as WireBotRecord<MadeBot>;
  // A basket of coins has no pair.
  const coins = base || JSON.stringify(data?.portfolio?.map((coin) => coin.base) ?? []);
  ReportUtils.reportBotCreateEvent(coins, quote ?? '', orderType, copyType === OrderFollowType.ai);
  fastReport({ key: submitReport?.key, invest: data?.quote_total_investment, symbol: `${base}/${quote}` });
}

interface Props {
  page: string;
  form: BotForm;
  symbol: SymbolRecord;
  options: BotFormOptions;
  followOrder?: FollowOrder;
}

/** Gives a form what it needs to create its bot, and opens the list of bots afterwards. */
export default function PlaceContainer({ page, form: { Form }, symbol, options, followOrder }: Props) {
  const $st = useStr();
  const { userId, apiKey, passLCExam: passedQuiz } = useAccountInfo();
  const tradeAPI = useExchangeDataProvider(apiKey)?.api;
  const { baseDisplay, quote, isLeverage } = symbol;
  useLeveragedCheck(isLeverage);
  // Loads the bot's card while the user fills in the form: the card has the button that stops the bot.
  useBotView(page);

  // Check that runs when the form passes none of its own. A refusal in the leveraged check answers
  // false before `CreateOrderPrepare` is called; otherwise the first value of that stream is the
  // answer.
  const usualCheck = useCallback(
    async (request: CreateOrderRequest): Promise<boolean> => {
      const leveraged = leveragedOrderOf(request);
      if (leveraged) {
        // Hides the progress sign, which would cover the questions of the check.
        ProgressHud.dismiss();
        if (!(await checkLeveragedOrder({ ...leveraged, passedQuiz, $st }))) return false;
        ProgressHud.show();
      }
      return firstValueFrom(CreateOrderPrepare());
    },
    [passedQuiz, $st],
  );

  const createBot: BotCreateFormProps['createBot'] = useCallback(
    (bot, orderType, { ignore_state, check = usualCheck, ...origin } = {}) => {
      // The form is rendered only once `tradeAPI` exists, so this guards the callback against use
      // in another state. The callback isn't async: it throws at once and doesn't return a
      // rejected promise.
      if (!tradeAPI) throw new Error('There is no form without a user');
      // `origin` comes last, so a pair that the form passes replaces the one of the page. In the
      // same way, its `followOrder` goes before the one from the props.
      const pair = { baseDisplay, quote, ...origin };
      const followed = origin.followOrder ?? followOrder;
      // With `ignore_state` the user repeats a refused request, and has confirmed the bot before.
      if (followed && !ignore_state) reportConfirmation(followed, orderType, bot);
      return OrderCreator.createOrder({
        ...pair,
        followOrder: followed,
        params: { bot, ignore_state },
        orderType,
        botName: existingBotsOf(orderType)?.name,
        tradeAPI,
        $st,
        // The submit is reported before the check runs, so an attempt that the check refuses
        // counts as well. Nothing waits for the report.
        prepareCreateOrder: (request, type) => {
          void ReportManager.report('trading_bot_submit', {
            order_type: orderType,
            symbol: `${pair.baseDisplay}/${pair.quote}`,
          });
          return check(request, type);
        },
        onCreateOrderSuccess: (sent, _, result) => {
          reportBot(sent, orderType, result, options);
          showBots();
        },
        // There is no result to report here. The list opens so that the user can look for the bot
        // before trying again.
        onOutcomeUnknown: () => {
          showBots();
          tellOutcomeUnknown({ title: $st('create_bot_unknown_title'), text: $st('create_bot_unknown') });
        },
      });
    },
    [tradeAPI, baseDisplay, quote, $st, options, followOrder, usualCheck],
  );

  // The order matters: without a user, the prompt must come before the loading view, which would
  // otherwise stay. The form has to wait for `tradeAPI`, because `createBot` throws without it.
  if (!userId) return <SignInPromptView />;
  if (!tradeAPI) return <LoadingView />;
  return <Form {...{ page, symbol, options, followOrder, tradeAPI, createBot }} />;
}
