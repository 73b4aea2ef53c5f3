export interface DepthBarsProps {
  /** How much is on offer up to each price, from 0 to 1; the best price first. */
  shares: readonly number[];
  color: string;
  isBid: boolean;
}

/** Of a line of the book. */
export const ROW_HEIGHT = 28;

/** Milliseconds to each new length. */
export const TIME = 500;
