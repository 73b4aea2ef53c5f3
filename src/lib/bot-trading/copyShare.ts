import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

const PLACES = 8;

/** What goes to whoever runs the original when a copy gives out a gain: nothing of a loss. */
export const partOfLeader = (gain: DecimalInput, ratio: DecimalInput): SafeDecimal =>
  SafeDecimal.max(0, new SafeDecimal(gain).mul(ratio)).toDP(PLACES, SafeDecimal.ROUND_DOWN);
