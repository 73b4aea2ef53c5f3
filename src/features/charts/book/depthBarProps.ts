export interface DepthBarsProps {
  /** Amount on offer up to each price, as a part of the largest: from 0 to 1, the best price first. */
  shares: readonly number[];
  color: string;
  isBid: boolean;
}

/** Height of a line of the book. */
export const ROW_HEIGHT = 28;

/** How long a bar takes to change its length (ms). */
export const TIME = 500;
