import type { TradingToken } from './dependency';

const TOKENS = ['awsToken', 'tradingToken', 'swapToken', 'traderToken'] as const;
type TokenField = (typeof TOKENS)[number];

let current = 0;
const handedOut = new Map<string, TokenField>();

/**
 * Counts the sign-ins and sign-outs on this device. What began under another number, an answer on its way as well as a
 * token, belongs to somebody else, or to a sign-in that has ended.
 */
export const signInNumber = (): number => current;

export function signInChanged(): void {
  current += 1;
  handedOut.clear();
}

export function noteTokens(tokens: Partial<TradingToken>): void {
  for (const field of TOKENS) {
    const token = tokens[field];
    if (token) handedOut.set(token, field);
  }
}

/** Which token of this sign-in a text is, or was before it was renewed. */
export const tokenFieldOf = (text: string): TokenField | undefined => handedOut.get(text);
