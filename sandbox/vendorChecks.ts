import type { Exchange } from './exchange';
import { randomText } from './signIns';

const admitted = new WeakMap<Exchange, Map<string, () => void>>();

const checksOf = (exchange: Exchange): Map<string, () => void> => {
  const checks = admitted.get(exchange) ?? new Map<string, () => void>();
  admitted.set(exchange, checks);
  return checks;
};

/**
 * Admits a user to a check by the identity vendor, and returns the token for it. `onHandedIn` is called when the user
 * hands in documents or photos with this token.
 */
export function admitToCheck(exchange: Exchange, onHandedIn: () => void): string {
  const token = randomText();
  checksOf(exchange).set(token, onHandedIn);
  return token;
}

/** Hands in documents or photos at the vendor's. Returns whether the token admits anybody. */
export function handIn(exchange: Exchange, token: string): boolean {
  const onHandedIn = checksOf(exchange).get(token);
  onHandedIn?.();
  return onHandedIn !== undefined;
}

export const forgetChecks = (exchange: Exchange): void => checksOf(exchange).clear();
