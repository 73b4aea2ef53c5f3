/*
 * Takes a form from the press of its button to a sent bot in a fixed order: build the request,
 * check the trigger prices, ask the user, check the prices again, send. Each step before the last
 * can end the run. All of it happens within one attempt of useOneAttempt, whose busy flag goes
 * back to the button.
 */
import { useEffect, useRef } from 'react';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { ReportManager } from '@/core/reports/ReportManager';
import { type BotCreateFormProps, sendNewBot } from '@/features/bots';
import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import type { SmartRebalanceUserParams } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { OrderFollowType, SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { passedTrigger } from '../rules/triggerPrices';
import { checkRows, requestOf } from './checkedRequest';
import { SecondCheckSheetShow } from './SecondCheckSheet';

const { double_coins } = SmartRebalanceSubType;

/** Starts the bot of a form, once however often the button is pressed. `indexId`: of a published portfolio taken whole. */
export function useCreateRebalance(
  { createBot, followOrder }: BotCreateFormProps,
  params: SmartRebalanceUserParams,
  indexId?: string,
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  // Only coins with a condition need prices here, so the tickers are asked for only when there is
  // at least one.
  const waiting = params.validCoins.filter(({ condition }) => condition);
  const tickers = useTickerBatch(
    waiting.length > 0,
    waiting.map(({ symbol }) => symbol),
  );
  // A run of `create` outlives the render it started in while it waits for the answer, and its
  // closure would still hold that render's tickers. The ref, renewed after each change, lets the
  // second check read current prices.
  const market = useRef(tickers);
  useEffect(() => {
    market.current = tickers;
  }, [tickers]);
  // Shows the toast itself, so a caller only has to stop on true.
  const isPassed = () => {
    const error = passedTrigger(waiting, ({ symbol }) => market.current?.get(symbol)?.latest, $st);
    if (error) toast(error);
    return error !== undefined;
  };

  const create = () =>
    run(async () => {
      const request = requestOf(params, $st);
      if (!request || isPassed()) return;
      // Of bots of two coins it is counted how many move along with their owner.
      const isMoving = followOrder?.copyType === OrderFollowType.migrate_reopen && request.subType === double_coins;
      if (isMoving) void ReportManager.report('recreate_bot_create_app', { value1: request.subType });
      const rows = checkRows(request, params, $st);
      const isWanted = SecondCheckSheetShow($st('params_confirmation_title'), params.validCoins, rows, $st);
      // A refusal ends the run before the prices are looked at again. The second check is needed
      // because a trigger price can be passed while the sheet is open. firstValueFrom takes the
      // first answer and rejects if the stream ends without one.
      if (!(await firstValueFrom(isWanted)) || isPassed()) return;
      if (isMoving) void ReportManager.report('recreate_bot_ok_app', { value1: request.subType });
      // The id is added after the request is built, and stays undefined unless a published
      // portfolio was taken.
      const bot = { ...request, index_id: indexId };
      await sendNewBot(() => createBot(bot, ExchangeOrderType.SR, { baseDisplay: '', quote: SR_QUOTE }));
    });
  return { create, isBusy };
}
