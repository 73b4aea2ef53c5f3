import { DAY } from '@/lib/common/durations';
import { number, type ReadBy, recordOf } from '@/lib/common/readers';

/** Time before the user is asked again, for each stage, and the stage that follows. */
const STAGES: Record<number, { wait: number; next: number }> = {
  1: { wait: 7 * DAY, next: 2 },
  2: { wait: 14 * DAY, next: 3 },
  3: { wait: 365 * DAY, next: 2 },
};

/** When the user was last asked for a rating. `time` is the stage. */
export const readAsked = recordOf({ lastTimestamp: number, time: number }, 'lastTimestamp', 'time');
export type Asked = ReadBy<typeof readAsked>;

export const NEVER_ASKED: Asked = { lastTimestamp: 0, time: 1 };

/** Record to store if the user is to be asked now; undefined when it is too early. */
export function dueStage({ lastTimestamp, time }: Asked, now: number): Asked | undefined {
  const { wait, next } = STAGES[time] ?? { wait: Number.NEGATIVE_INFINITY, next: 1 };
  return now > lastTimestamp + wait ? { lastTimestamp: now, time: next } : undefined;
}
