import { EMPTY } from 'rxjs';
import { useAnswer } from '@/lib/common/streamHooks';
import { BCBotApi } from './autoBotCalls';

// Another id asks anew: the answer about the one before is never shown for it. Without an id nothing is asked.

/** The strategy that a copy was made of. */
export const useOriginOrderFromBot = (id: string | undefined) =>
  useAnswer(`origin of ${id}`, () => (id ? BCBotApi.originOrderFromBot(id) : EMPTY));

/** All that it was made of, with figures over all. */
export const useOriginOrdersFromBot = (id: string | undefined) =>
  useAnswer(`origins of ${id}`, () => (id ? BCBotApi.originOrdersFromBot(id) : EMPTY));
