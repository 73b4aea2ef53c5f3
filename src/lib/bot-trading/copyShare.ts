import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

const PLACES = 8;

/** Part of a gain that goes to the user who runs the copied bot when the copy pays out; nothing of a loss. */
export const partOfLeader = (gain: DecimalInput, ratio: DecimalInput): SafeDecimal =>
  SafeDecimal.max(0, new SafeDecimal(gain).mul(ratio)).toDP(PLACES, SafeDecimal.ROUND_DOWN);
