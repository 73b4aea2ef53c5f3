/*
 * Connects a form to createInfinityGrid: it hands over the price as a stream, guards against
 * repeated presses and calls onDone only when a grid was started.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import type { BotCreateFormProps } from '@/features/bots';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { useHandedOn } from '@/lib/common/streamHooks';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { createInfinityGrid } from './createInfinityGrid';

/** Starts the grid of a form, once however often the button is pressed. */
export function useCreateInfinity({ symbol, tradeAPI, createBot }: BotCreateFormProps, onDone: () => void) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  // A subject instead of a plain number, because the question stays open across renders and has to
  // follow later prices.
  const price = useHandedOn(useTicker(symbol.base, symbol.quote)?.latest);
  const create = (params: InfinityUserParams) =>
    run(async () => {
      if (await createInfinityGrid({ params, price, $st, tradeAPI, createBot })) onDone();
    });
  return { create, isBusy };
}
