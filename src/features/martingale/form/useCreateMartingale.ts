import { useEffect, useRef } from 'react';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, sendNewBot } from '@/features/bots';
import type { MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import {
  MartingaleAppRequestProcessor,
  type MartingaleCreateRequest,
} from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { confirmationOf } from './confirmation';
import { MartingaleConfirmShow } from './MartingaleConfirm';

/** The request, or nothing once the user knows what is wrong. */
function requestOf(params: MartingaleUserParams, $st: Translate): MartingaleCreateRequest | undefined {
  const [missing] = params.emptyErrors;
  if (missing) {
    toast($st('trade_input_param_please', { param: $st(missing) }));
    return undefined;
  }
  try {
    return MartingaleAppRequestProcessor(params, $st);
  } catch (text) {
    toast(String(text));
    return undefined;
  }
}

interface Options {
  /** The trade service has proposed the parameters. */
  isFromAI?: boolean;
  /** There is a bot now. */
  onCreated?: () => void;
}

/** Starts the bot of a form, once however often the button is pressed. */
export function useCreateMartingale(
  { createBot }: BotCreateFormProps,
  params: MartingaleUserParams,
  { isFromAI = false, onCreated }: Options = {},
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const price = useRef('');
  useEffect(() => {
    price.current = params.currentPrice;
  }, [params.currentPrice]);

  const create = () =>
    run(async () => {
      const request = requestOf(params, $st);
      if (!request) return;
      if (!(await firstValueFrom(MartingaleConfirmShow(confirmationOf(request, params, $st), $st)))) return;
      // The same bot, at the price of now: the direction to a trigger follows from it.
      const martingale = requestOf({ ...params, currentPrice: price.current || params.currentPrice }, $st);
      if (!martingale) return;
      const origin = isFromAI ? { followOrder: { copyType: OrderFollowType.ai, copyFrom: OrderFollowType.ai } } : {};
      if (await sendNewBot(() => createBot(martingale, ExchangeOrderType.martingale, origin))) onCreated?.();
    });
  return { create, isBusy };
}
