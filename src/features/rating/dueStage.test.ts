/*
 * Checks the waiting times between rating questions on both sides of their limits, with a fixed
 * present time.
 */
import { DAY } from '@/lib/common/durations';
import { dueStage, NEVER_ASKED } from './dueStage';

const NOW = 1_800_000_000_000;
const ago = (days: number, time: number) => ({ lastTimestamp: NOW - days * DAY, time });

it.each([
  ['at the first good result', NEVER_ASKED, 2],
  ['not 13 days later', ago(13, 2), undefined],
  ['15 days later', ago(15, 2), 3],
  ['then not for a year', ago(364, 3), undefined],
  ['a year later', ago(366, 3), 2],
  ['at once from a stage that nobody knows', ago(0, 7), 1],
])('people are asked %s', (_, asked, next) => {
  // For undefined the && yields undefined, so those rows expect no record at all.
  expect(dueStage(asked, NOW)).toEqual(next && { lastTimestamp: NOW, time: next });
});
