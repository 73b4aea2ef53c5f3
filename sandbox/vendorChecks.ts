import type { Exchange } from './exchange';
import { perExchange } from './perExchange';
import { randomText } from './signIns';

/** Checks that users were admitted to, by their tokens. */
const checksOf = perExchange(() => new Map<string, () => void>());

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
