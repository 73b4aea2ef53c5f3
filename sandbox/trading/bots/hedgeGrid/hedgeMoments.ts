import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Moment } from '../history';
import type { HedgeHalf } from './HedgeHalf';

/** Figures of a bot's halves and their shared margin at the time of a change. */
export interface HedgeMoment {
  readonly at: number;
  readonly extraMargin: SafeDecimal;
  readonly halves: ReadonlyMap<HedgeHalf, HalfFigures>;
}

export type HalfFigures = Omit<Moment, 'at'>;

const NOTHING = new SafeDecimal(0);

/** Sums the past figures of some halves, as if the bot had never had others. */
export const momentsOf = (past: readonly HedgeMoment[], counted: readonly HedgeHalf[]): Moment[] =>
  past.map(({ at, extraMargin, halves }) => {
    const figures = counted.flatMap((half) => halves.get(half) ?? []);
    const sum = (name: Exclude<keyof HalfFigures, 'pairs'>, more = NOTHING) =>
      figures.reduce((total, each) => total.add(each[name]), more);
    return {
      at,
      base: sum('base'),
      quote: sum('quote', extraMargin),
      invested: sum('invested', extraMargin),
      earned: sum('earned'),
      withdrawn: sum('withdrawn'),
      pairs: figures.reduce((count, { pairs }) => count + pairs, 0),
    };
  });
