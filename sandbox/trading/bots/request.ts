import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { UnfitField } from '../../fields';
import type { Market } from '../markets';

const PLAIN_NUMBER = /^-?(0|[1-9]\d*)(\.\d+)?$/;

/** Fields of a request about a bot. An empty field counts as missing. */
export type Body = Readonly<Record<string, unknown>>;

/** Reads a number; 0 for a missing field. Half-typed numbers like "67000." are refused. */
export function decimal(body: Body, name: string): SafeDecimal {
  const value = body[name] || 0;
  if (typeof value === 'number') return new SafeDecimal(value);
  if (typeof value !== 'string' || !PLAIN_NUMBER.test(value)) throw new UnfitField(name, 'a plain number');
  return new SafeDecimal(value);
}

/** Reads a price, in price steps; undefined where it is missing, empty or 0. */
export function inSteps(market: Market, body: Body, name: string): number | undefined {
  return decimal(body, name).div(market.tick).toDP(0).toNumber() || undefined;
}

export function text(body: Body, name: string): string {
  const value = body[name];
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** Reads one of several words; any other value counts as `usual`. */
export function oneOf<T extends string>(words: Readonly<Record<string, T>>, value: unknown, usual: T): T {
  return Object.values(words).find((word) => word === value) ?? usual;
}
