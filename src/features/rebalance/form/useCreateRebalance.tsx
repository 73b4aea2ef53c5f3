/*
 * Takes a form from the press of its button to a created bot, by way of a confirmation that is
 * worked out from prices. The request is built once, at the press, and stays the same; the facts,
 * the warning and the readiness are derived from the tickers handed to the callback of confirmBot.
 * The run is one attempt of useOneAttempt, which also supplies the busy flag.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { type BotCreateFormProps, confirmBot } from '@/features/bots';
import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import type { SmartRebalanceUserParams } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { amountText } from '@/lib/common/figures';
import { useHandedOn } from '@/lib/common/streamHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { PortfolioCoins } from '../coins/PortfolioCoins';
import { passedTrigger } from '../rules/triggerPrices';
import { factsOf, requestOf } from './checkedRequest';

/**
 * Starts the bot of a form, once however often the button is pressed. `indexId` names the published portfolio that the
 * user takes as a whole.
 */
export function useCreateRebalance(
  { createBot }: BotCreateFormProps,
  params: SmartRebalanceUserParams,
  indexId?: string,
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const waiting = params.validCoins.filter(({ condition }) => condition);
  const tickers = useTickerBatch(
    waiting.length > 0,
    waiting.map(({ symbol }) => symbol),
  );
  const market = useHandedOn(tickers);
  // Takes the tickers as an argument because it serves two moments: the press uses those of the
  // render, the confirmation those it is given.
  const passedBy = (now: typeof tickers) => passedTrigger(waiting, ({ symbol }) => now?.get(symbol)?.latest, $st);

  const create = () =>
    run(async () => {
      const request = requestOf(params, $st);
      if (!request) return;
      // A trigger price that has already been passed ends the run with a toast, before the user is
      // asked anything.
      const passed = passedBy(tickers);
      if (passed) return toast(passed);
      await confirmBot((now) => {
        // Checked again for the tickers at hand, so a price passed after the press puts its text
        // among the warnings and turns `isReady` false.
        const passed = passedBy(now);
        return {
          leaves: amountText(request.investment, SR_QUOTE, { exact: true }),
          facts: factsOf(request, params, now, $st),
          children: <PortfolioCoins coins={params.validCoins} />,
          notes: [$st('sr_confirm_risk')],
          warnings: [passed],
          isReady: !passed,
          type: ExchangeOrderType.SR,
          // Sends the same request that the amount and the rule above were read from, so the user
          // confirms what is sent. Only the index id is added.
          create: () =>
            createBot({ ...request, index_id: indexId }, ExchangeOrderType.SR, { baseDisplay: '', quote: SR_QUOTE }),
        };
      }, market);
    });
  return { create, isBusy };
}
