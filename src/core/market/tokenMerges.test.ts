/*
 * Checks how merges add up over time, and which merge is taken as the end of an order.
 */
import { MERGE_BEFORE } from '@/lib/trade/wireLeveragedTokens';
import { mergedSince, mergeThatEnded } from './tokenMerges';

const HOUR = 3_600_000;
const merges = [
  { merge_time: 10 * HOUR, multiplier: 10, type: 'MERGE_AFTER' },
  { merge_time: 20 * HOUR, multiplier: 5, type: 'MERGE_AFTER' },
  { merge_time: 30 * HOUR, multiplier: 10, type: MERGE_BEFORE },
];

// From hour 9 both finished merges count, 10 × 5 = 50. The one at hour 30 is only announced and
// never multiplies.
test.each([
  [9, '50'],
  [11, '5'],
  [21, '1'],
])('of the tokens of hour %s, so many are one now: %s', (hour, merged) => {
  expect(mergedSince(merges, hour * HOUR).toString()).toBe(merged);
});

// Ending 3.6 seconds before the merge is within the minute allowed, while hour 15 is too early for
// the merge at hour 20.
test.each<[string, openedAt: number, endedAt: number | undefined, multiplier: number | undefined]>([
  ['by the first after it was placed', 9, undefined, 10],
  ['a moment before the merge', 11, 20 - 0.001, 5],
  ['by its owner, before', 11, 15, undefined],
  ['by its owner, and none came since', 21, undefined, undefined],
])('an order ended %s', (_, openedAt, endedAt, multiplier) => {
  const times = { openedAt: openedAt * HOUR, endedAt: endedAt && endedAt * HOUR };
  expect(mergeThatEnded(merges, times)?.multiplier).toBe(multiplier);
});
