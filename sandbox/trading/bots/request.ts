import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';

/** The fields of a request about a bot: an empty or absent one counts as not given. */
export type Body = Readonly<Record<string, unknown>>;

export function decimal(body: Body, name: string): SafeDecimal {
  const value = body[name];
  return new SafeDecimal(typeof value === 'string' || typeof value === 'number' ? value : 0);
}

/** A price of the request in price steps; nothing when it is absent, empty or zero. */
export function inSteps(market: Market, body: Body, name: string): number | undefined {
  return decimal(body, name).div(market.tick).toDP(0).toNumber() || undefined;
}

export function text(body: Body, name: string): string {
  const value = body[name];
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** The word when it is one of the list, else the usual one. */
export function oneOf<T extends string>(words: Readonly<Record<string, T>>, value: unknown, usual: T): T {
  return Object.values(words).find((word) => word === value) ?? usual;
}
