import { EMPTY } from 'rxjs';
import { useAnswer } from '@/lib/common/streamHooks';
import { BCBotApi } from './autoBotCalls';

// The hooks of this file ask again for each new id: the answer for an earlier id is never shown for it. Without an id
// they ask nothing.

/** Strategy that a copy was made of. */
export const useOriginOrderFromBot = (id: string | undefined) =>
  useAnswer(`origin of ${id}`, () => (id ? BCBotApi.originOrderFromBot(id) : EMPTY));

/** All strategies that a copy was made of, with figures over all of them. */
export const useOriginOrdersFromBot = (id: string | undefined) =>
  useAnswer(`origins of ${id}`, () => (id ? BCBotApi.originOrdersFromBot(id) : EMPTY));
