import { useAnswer } from '@/lib/common/streamHooks';
import { BCBotApi } from './autoBotCalls';

// Another id asks anew: the answer about the one before is never shown for it.

/** The strategy that a copy was made of. */
export const useOriginOrderFromBot = (id: string) =>
  useAnswer(`origin of ${id}`, () => BCBotApi.originOrderFromBot(id));

/** All that it was made of, with figures over all. */
export const useOriginOrdersFromBot = (id: string) =>
  useAnswer(`origins of ${id}`, () => BCBotApi.originOrdersFromBot(id));
