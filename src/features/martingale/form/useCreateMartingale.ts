/*
 * Turns a press on the create button into a bot. The parameters are checked first, and a mistake
 * ends the attempt with a toast. Otherwise the user gets a question that is rebuilt from the price
 * handed to it, and createBot runs from there. The whole course lies inside one attempt, so isBusy
 * covers the time that the question is open.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, confirmBot } from '@/features/bots';
import type { MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import {
  MartingaleAppRequestProcessor,
  type MartingaleCreateRequest,
} from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import { useHandedOn } from '@/lib/common/streamHooks';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { martingaleQuestion } from './martingaleQuestion';

/** The request for the new bot, or the text of an error. */
function checkedRequest(params: MartingaleUserParams, $st: TextLookup): [MartingaleCreateRequest?, string?] {
  // Only the first empty field is named, even if several are missing.
  const [missing] = params.emptyErrors;
  if (missing) return [undefined, $st('trade_input_param_please', { param: $st(missing) })];
  return answerOrText(() => MartingaleAppRequestProcessor(params, $st));
}

interface Options {
  /** The trade service has proposed the parameters. */
  isFromAI?: boolean;
  /** Called once the bot exists. */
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
  const price = useHandedOn(params.currentPrice);
  const create = () =>
    run(async () => {
      const [first, mistake] = checkedRequest(params, $st);
      if (!first) return toast(mistake);
      // The origin goes along with createBot and is not part of the request.
      const origin = isFromAI ? { followOrder: { copyType: OrderFollowType.ai, copyFrom: OrderFollowType.ai } } : {};
      const isCreated = await confirmBot((now) => {
        // An empty price keeps the one from the time of the press.
        const current = { ...params, currentPrice: now || params.currentPrice };
        // If the new price makes the request fail, the first one still fills the question, but the
        // warning is shown and isReady turns false.
        const [request = first, warning] = checkedRequest(current, $st);
        return {
          ...martingaleQuestion(request, current, $st),
          warnings: [warning],
          isReady: !warning,
          create: () => createBot(request, ExchangeOrderType.martingale, origin),
        };
      }, price);
      if (isCreated) onCreated?.();
    });
  return { create, isBusy };
}
