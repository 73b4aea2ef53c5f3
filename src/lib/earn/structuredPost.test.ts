/*
 * Sends one investment through writing and reading, then damages its terms to see that the reader
 * answers undefined and doesn't throw. Both tests start from the same posted value.
 */
import { getContentPostStructuredOrderParams, readPostedStructured } from './structuredPost';
import { DualCoinType, DualInvestTag } from './wireDual';

/**
 * The quote and the currency differ, so a mix-up of the two would show. The expiry lies decades
 * ahead, which keeps hasEnded false.
 */
const ORDER = {
  client_dual_id: 'dual7',
  base: 'BTC',
  quote: 'USD',
  currency: 'USDT',
  expire_time: 4_000_000_000_000,
  strike: '95000',
  invest_tag: DualInvestTag.takeProfit,
  dual_type: DualCoinType.base,
};
const posted = getContentPostStructuredOrderParams(ORDER);

it('a post leads to the very product of its investment', () => {
  expect(posted.pairs).toEqual([{ base: 'BTC', quote: 'USDT' }]);
  expect(readPostedStructured(posted)).toMatchObject({
    invest_tag: DualInvestTag.takeProfit,
    hasEnded: false,
    query: {
      ...{ base: 'BTC', quote: 'USD', currency: 'USDT', dual_type: DualCoinType.base },
      ...{ start_time: ORDER.expire_time - 1, timespan: 2, min_strike: '95000', max_strike: '95000' },
    },
  });
});

// dual_quote is added in the last case because ORDER calls it quote; without it, the terms would
// lack a required field and the unknown side wouldn't be what is tested.
it.each([
  ['no terms', undefined],
  ['no JSON', '{'],
  ['an unknown side', JSON.stringify({ ...ORDER, dual_quote: 'USD', dual_type: 'DUAL_OTHER' })],
])('what others wrote is read with care: %s', (_, extra_params) => {
  expect(readPostedStructured({ ...posted, extra_params })).toBeUndefined();
});
