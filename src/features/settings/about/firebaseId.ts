import type { RuntimeState } from '@/core/RuntimeStateManager';
import { RuntimeStateName } from '@/core/RuntimeStateManager';

/** The id under which Firebase knows this installation: the address for its messages begins with it. Nothing before there is one. */
export function firebaseIdOf(states: readonly RuntimeState[]): string | undefined {
  const token = states.find(({ name }) => name === RuntimeStateName.pushToken)?.message;
  return /^([\w-]{22}):/.exec(String(token))?.[1];
}
