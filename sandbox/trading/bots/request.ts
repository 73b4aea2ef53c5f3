import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { UnfitField } from '../../fields';
import type { Market } from '../markets';

const PLAIN_NUMBER = /^-?(0|[1-9]\d*)(\.\d+)?$/;

/** The fields of a request about a bot: an empty or absent one counts as not given. */
export type Body = Readonly<Record<string, unknown>>;

/** What people have half typed ("67000.") is no number. */
export function decimal(body: Body, name: string): SafeDecimal {
  const value = body[name] || 0;
  if (typeof value === 'number') return new SafeDecimal(value);
  if (typeof value !== 'string' || !PLAIN_NUMBER.test(value)) throw new UnfitField(name, 'a plain number');
  return new SafeDecimal(value);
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
