import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { createInfinityGrid } from './createInfinityGrid';

/** Starts the grid of a form, once however often the button is pressed. */
export function useCreateInfinity({ tradeAPI, createBot }: BotCreateFormProps, onDone: () => void) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const create = (params: InfinityUserParams) =>
    run(async () => {
      if (await createInfinityGrid({ params, $st, tradeAPI, createBot })) onDone();
    });
  return { create, isBusy };
}
