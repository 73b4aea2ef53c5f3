import type { TradingToken } from './dependency';

const TOKENS = ['awsToken', 'tradingToken', 'swapToken', 'traderToken'] as const;
type TokenField = (typeof TOKENS)[number];

let current = 0;
const handedOut = new Map<string, TokenField>();

/**
 * Number of sign-ins and sign-outs on this device so far. An answer or token from under another number belongs to
 * another user, or to a sign-in that has ended.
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

/**
 * Kind of token that a text is; nothing for a text that was no token in this sign-in. Tokens that were renewed since
 * are known as well.
 */
export const tokenFieldOf = (text: string): TokenField | undefined => handedOut.get(text);
