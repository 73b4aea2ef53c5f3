import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

const PLACES = 8;

/** What goes to whoever runs the original when a copy gives out a gain: nothing of a loss. */
export const partOfLeader = (gain: DecimalInput, ratio: DecimalInput): SafeDecimal =>
  SafeDecimal.max(0, new SafeDecimal(gain).mul(ratio)).toDP(PLACES, SafeDecimal.ROUND_DOWN);

interface Ending {
  /** What the copy holds, in the coin that it invests. */
  worth: DecimalInput;
  investment: DecimalInput;
  /** The leader's part of gains, as a fraction. */
  ratio: DecimalInput;
}

/** What its holder gets when a copy ends: all that it holds, less the leader's part of what that is above the investment. */
export const worthToHolder = ({ worth, investment, ratio }: Ending): SafeDecimal =>
  new SafeDecimal(worth).sub(partOfLeader(new SafeDecimal(worth).sub(investment), ratio));
