import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { WireAmount } from '@/lib/trade/wireRecords';

/** A pair with the grid that the exchange has worked out for it. */
export interface StrategyEntry extends PairName {
  picked: DecimalInput;
  /** Volume of 24 hours, in the quote coin. */
  volume?: WireAmount;
  /** Annualized return, as a fraction. */
  annualized: WireAmount;
}

/** `STARRED` and `ALL`: names of the first two categories. Each quote coin is a category, too. */
export const STARRED = 'star';
export const ALL = 'all';

export const StrategySort = { annualized: 1, volume: 2, name: 3 } as const;
export type StrategySort = (typeof StrategySort)[keyof typeof StrategySort];

/** The categories' names in their order. */
export const categoriesOf = (entries: readonly StrategyEntry[]): string[] => [
  STARRED,
  ALL,
  ...[...new Set(entries.map(({ quote }) => quote))].sort((one, other) => one.localeCompare(other)),
];

const nameOf = ({ base, quote }: PairName): string => `${base}${quote}`;

const highestFirst =
  (figure: (entry: StrategyEntry) => DecimalInput) =>
  (one: StrategyEntry, other: StrategyEntry): number =>
    new SafeDecimal(figure(other)).comparedTo(figure(one));

const ORDERS: Record<StrategySort, (one: StrategyEntry, other: StrategyEntry) => number> = {
  [StrategySort.annualized]: highestFirst(({ annualized }) => annualized),
  // Pairs without a volume come last.
  [StrategySort.volume]: highestFirst(({ volume }) => volume ?? -1),
  [StrategySort.name]: (one, other) => (nameOf(one) < nameOf(other) ? -1 : 1),
};

interface Wish {
  category: string;
  sort: StrategySort;
  search: string;
  isStarred: (pair: PairName) => boolean;
}

/** Pairs that the list shows. Those whose base coin is searched for stand before those with such a quote coin. */
export function shownStrategies(entries: readonly StrategyEntry[], wish: Wish): StrategyEntry[] {
  const { category, sort, isStarred } = wish;
  const isIn = (entry: StrategyEntry) =>
    category === ALL || (category === STARRED ? isStarred(entry) : entry.quote === category);
  const sorted = entries.filter(isIn).sort(ORDERS[sort]);
  const search = wish.search.trim().toLowerCase();
  const has = (coin: string) => coin.toLowerCase().includes(search);
  return [...sorted.filter(({ base }) => has(base)), ...sorted.filter(({ base, quote }) => !has(base) && has(quote))];
}
