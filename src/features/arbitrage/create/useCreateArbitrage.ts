import { firstValueFrom, switchMap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { gapLimitError } from '@/lib/bot-trading/arbitrage/gapLimit';
import { verifyOrder } from '@/lib/bot-trading/arbitrage/marketChecks';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { CmFsaRequest, FsaRequest } from '@/lib/trade/wireArbitrage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';

interface NewArbitrage {
  /** Price gap in percent, as typed. */
  limit: string;
  /** Builds the request. If something is wrong with the form, it throws the text that says so. */
  request: () => FsaRequest | CmFsaRequest;
}

const pairOf = (bot: FsaRequest | CmFsaRequest): PairName =>
  'spotBase' in bot ? { base: bot.spotBase, quote: bot.spotQuote } : bot;

/** Starts the bot of a form, once however often the button is pressed. */
export function useCreateArbitrage({ createBot, tradeAPI }: BotCreateFormProps, { limit, request }: NewArbitrage) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();

  function checkedRequest() {
    const bot = request();
    const wrongLimit = gapLimitError(limit, $st);
    if (wrongLimit) throw wrongLimit;
    return bot;
  }

  async function send(bot: FsaRequest | CmFsaRequest): Promise<void> {
    const { base, quote } = pairOf(bot);
    const sending = verifyOrder(tradeAPI, { base, quote }, $st).pipe(
      switchMap(async (check) => {
        // `createBot` tells the user of its failures itself.
        if (check.result) await createBot(bot, bot.type, { baseDisplay: base, quote }).catch(() => {});
        return check;
      }),
    );
    const { result, message } = await firstValueFrom(ProgressHud.during(sending));
    if (!result) toast(message);
  }

  const create = () =>
    run(async () => {
      const [bot, mistake] = answerOrText(checkedRequest);
      if (bot) await send(bot);
      else toast(mistake);
    });
  return { create, isBusy };
}
