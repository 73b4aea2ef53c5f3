/*
 * Checks which deeds `rushOf` counts and where its limits lie, by adding different deeds to four
 * recent investments.
 */
import { HOUR, MINUTE } from '@/lib/common/durations';
import type { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import { rushOf } from './rush';

const NOW = Date.UTC(2026, 0, 2);
const done = (action: OrderFeedAction, ago: number) => ({ action, create_time: NOW - ago });
/**
 * Minutes 1 and 3 are `open`, 2 and 4 are `invest_in`, so both kinds must count to reach five.
 */
const four = [1, 2, 3, 4].map((minute) => done(minute % 2 ? 'open' : 'invest_in', minute * MINUTE));

// A deed of exactly 30 minutes ago still counts. In the last case seven deeds go in and five come
// out: the one of 31 minutes ago and the `close` drop out.
test.each([
  ['somebody who stopped', [done('close', MINUTE)], 0],
  ['somebody who took money out', [done('invest_out', MINUTE)], 0],
  ['a copy of 20 hours ago', [done('open', 20 * HOUR)], 0],
  ['a fifth copy', [done('open', 30 * MINUTE)], 5],
  ['a fifth copy and older news', [done('open', 29 * MINUTE), done('open', 31 * MINUTE), done('close', 0)], 5],
])('four people who put money in and %s', (_, others, count) => {
  expect(rushOf([...others, ...four], NOW)).toHaveLength(count);
});
