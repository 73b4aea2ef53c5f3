import type { RuntimeState } from '@/core/RuntimeStateManager';
import { RuntimeStateName } from '@/core/RuntimeStateManager';

/**
 * Firebase's id for this installation, with which the address for its push messages begins. Undefined before there is
 * such an address.
 */
export function firebaseIdOf(states: readonly RuntimeState[]): string | undefined {
  const token = states.find(({ name }) => name === RuntimeStateName.pushToken)?.message;
  return /^([\w-]{22}):/.exec(String(token))?.[1];
}
